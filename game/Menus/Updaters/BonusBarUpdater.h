#pragma once

#include "game/Menus/Updaters/ProgressBarUpdater.h"

namespace kickvane {

// What boots or goods add to a skill or a relation, on a bar beside the skill's own. Training and behaviour reach only
// part of the scale, and the bonus fills the rest, so a bonus of that rest is a full bar.
class BonusBarUpdater : public ProgressBarUpdater {
public:
    using Bonus = int (*)();
    BonusBarUpdater(UpdaterKind kind, const char* key, const char* bar, int reachedWithout, Bonus bonus)
        : ProgressBarUpdater(kind, key), m_bar(bar), m_reachedWithout(reachedWithout), m_bonus(bonus) {}

    void SetReferences() override;
    int GetValue() const override;
    void UpdateNotification() override {}

protected:
    engine::SceneObject& BarObject() const override;

private:
    const char* m_bar;
    int m_reachedWithout;
    Bonus m_bonus;
};

struct ItemBonusPowerUpdater : BonusBarUpdater {
    ItemBonusPowerUpdater();
};
struct ItemBonusTechniqueUpdater : BonusBarUpdater {
    ItemBonusTechniqueUpdater();
};
struct ItemBonusFreeKicksUpdater : BonusBarUpdater {
    ItemBonusFreeKicksUpdater();
};
struct ItemBonusVisionUpdater : BonusBarUpdater {
    ItemBonusVisionUpdater();
};

// The badge is that of the relation's own bar, which lies on the same object.
struct LuxuryBonusGenericUpdater : BonusBarUpdater {
    LuxuryBonusGenericUpdater(const char* key, Bonus bonus);
    void UpdateNotification() override;
};
struct LuxuryBonusCoachUpdater : LuxuryBonusGenericUpdater {
    LuxuryBonusCoachUpdater();
};
struct LuxuryBonusTeamUpdater : LuxuryBonusGenericUpdater {
    LuxuryBonusTeamUpdater();
};
struct LuxuryBonusFansUpdater : LuxuryBonusGenericUpdater {
    LuxuryBonusFansUpdater();
};

// The lifestyle of his luxury goods, in percent.
class LuxuryAverageProgressBarUpdater : public CircleProgressBarUpdater {
public:
    LuxuryAverageProgressBarUpdater() : CircleProgressBarUpdater(UpdaterKind::Luxury, "LuxuryAverage") {}
    void SetReferences() override;
    int GetValue() const override;
};

}  // namespace kickvane
