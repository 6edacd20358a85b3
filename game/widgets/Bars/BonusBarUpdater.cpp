#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/widgets/Bars/BaseLerper.h"
#include "game/widgets/Bars/ProgressBarUpdater.h"

namespace kickvane {

namespace {
template <typename Manager, int (Manager::*Get)() const>
int Of() {
    return (Manager::Required().*Get)();
}
}  // namespace

// What boots or goods add to a skill or a relation, on a bar beside the skill's own. Training and behaviour reach only
// part of the scale, and the bonus fills the rest, so a bonus of that rest is a full bar.
class BonusBarUpdater : public ProgressBarUpdater {
public:
    using Bonus = int (*)();
    using Points = float (*)(int bonus);
    BonusBarUpdater(UpdaterKind kind, const char* key, const char* bar, Points points, Bonus bonus)
        : ProgressBarUpdater(kind, key), m_bar(bar), m_points(points), m_bonus(bonus) {}

    void SetReferences() override {
        ProgressBarUpdater::SetReferences();
        if (m_labelLerper) m_labelLerper->SetPrefix("+");
    }
    int GetValue() const override { return static_cast<int>(m_points(m_bonus())); }
    void UpdateNotification() override {}

protected:
    engine::SceneObject& BarObject() const override {
        engine::SceneObject* bar = ChildOptional(m_bar);
        return bar ? *bar : Object();
    }

private:
    const char* m_bar;
    Points m_points;
    Bonus m_bonus;
};

struct ItemBonusUpdater : BonusBarUpdater {
    ItemBonusUpdater(const char* key, Bonus bonus)
        : BonusBarUpdater(UpdaterKind::Equipment, key, "Progress_Bar_Boots", ComprableItemWearable::SkillPoints,
                          bonus) {}
};
struct ItemBonusPowerUpdater : ItemBonusUpdater {
    ItemBonusPowerUpdater() : ItemBonusUpdater("ItemBonusPower", Of<ItemsMNG, &ItemsMNG::GetItemsPower>) {}
};
struct ItemBonusTechniqueUpdater : ItemBonusUpdater {
    ItemBonusTechniqueUpdater() : ItemBonusUpdater("ItemBonusTechnique", Of<ItemsMNG, &ItemsMNG::GetItemsTechnique>) {}
};
struct ItemBonusFreeKicksUpdater : ItemBonusUpdater {
    ItemBonusFreeKicksUpdater() : ItemBonusUpdater("ItemBonusFreeKicks", Of<ItemsMNG, &ItemsMNG::GetItemsFreekicks>) {}
};
struct ItemBonusVisionUpdater : ItemBonusUpdater {
    ItemBonusVisionUpdater() : ItemBonusUpdater("ItemBonusVision", Of<ItemsMNG, &ItemsMNG::GetItemsVision>) {}
};

// The badge is that of the relation's own bar, which lies on the same object.
struct LuxuryBonusGenericUpdater : BonusBarUpdater {
    LuxuryBonusGenericUpdater(const char* key, Bonus bonus)
        : BonusBarUpdater(UpdaterKind::Luxury, key, "Progress_Bar_Luxury", ComprableItemLuxury::SocialPoints, bonus) {}
    void UpdateNotification() override {
        if (auto* relation = Get<ProgressBarUpdater>(); relation != this) relation->UpdateNotification();
    }
};
struct LuxuryBonusCoachUpdater : LuxuryBonusGenericUpdater {
    LuxuryBonusCoachUpdater() : LuxuryBonusGenericUpdater("LuxuryBonusCoach", Of<LujoMNG, &LujoMNG::GetCoachBonus>) {}
};
struct LuxuryBonusTeamUpdater : LuxuryBonusGenericUpdater {
    LuxuryBonusTeamUpdater() : LuxuryBonusGenericUpdater("LuxuryBonusTeam", Of<LujoMNG, &LujoMNG::GetTeamBonus>) {}
};
struct LuxuryBonusFansUpdater : LuxuryBonusGenericUpdater {
    LuxuryBonusFansUpdater() : LuxuryBonusGenericUpdater("LuxuryBonusFans", Of<LujoMNG, &LujoMNG::GetFansBonus>) {}
};

// The lifestyle of his luxury goods, in percent.
class LuxuryAverageProgressBarUpdater : public CircleProgressBarUpdater {
public:
    LuxuryAverageProgressBarUpdater() : CircleProgressBarUpdater(UpdaterKind::Luxury, "LuxuryAverage") {}
    void SetReferences() override {
        CircleProgressBarUpdater::SetReferences();
        m_labelProgressLerper->ShowPercent();
    }
    int GetValue() const override { return Of<LujoMNG, &LujoMNG::getSumaLujoComprados>(); }
};

ENGINE_COMPONENT(ItemBonusPowerUpdater);
ENGINE_COMPONENT(ItemBonusTechniqueUpdater);
ENGINE_COMPONENT(ItemBonusFreeKicksUpdater);
ENGINE_COMPONENT(ItemBonusVisionUpdater);
ENGINE_COMPONENT(LuxuryBonusCoachUpdater);
ENGINE_COMPONENT(LuxuryBonusTeamUpdater);
ENGINE_COMPONENT(LuxuryBonusFansUpdater);
ENGINE_COMPONENT(LuxuryAverageProgressBarUpdater);

}  // namespace kickvane
