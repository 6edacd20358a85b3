/*
 * Feeds the bars that show what equipment and luxury goods add. Each constructor passes a kind, a
 * key, the name of the bar, the part of the scale reached without the bonus, and a function that
 * fetches it; GetValue stretches the result to the bar. The lifestyle circle stands apart and
 * shows its sum as it is.
 */
#include "game/Menus/Updaters/BonusBarUpdater.h"

#include "game/Menus/Updaters/BaseLerper.h"
#include "game/MiniGames/LujoMNG.h"
#include "game/Shop/ItemsMNG.h"
#include "game/World/OvValues.h"

namespace kickvane {

ENGINE_COMPONENT(ItemBonusPowerUpdater);
ENGINE_COMPONENT(ItemBonusTechniqueUpdater);
ENGINE_COMPONENT(ItemBonusFreeKicksUpdater);
ENGINE_COMPONENT(ItemBonusVisionUpdater);
ENGINE_COMPONENT(LuxuryBonusCoachUpdater);
ENGINE_COMPONENT(LuxuryBonusTeamUpdater);
ENGINE_COMPONENT(LuxuryBonusFansUpdater);
ENGINE_COMPONENT(LuxuryAverageProgressBarUpdater);

namespace {

// Makes a plain function of a manager's getter, since Bonus is a function pointer and can't carry
// an object. The manager is looked up at each call, not when the updater is built.
template <typename Manager, int (Manager::*Get)() const>
int Of() {
    return (Manager::Required().*Get)();
}

constexpr const char *BootsBar = "Progress_Bar_Boots", *LuxuryBar = "Progress_Bar_Luxury";

}  // namespace

// An object without a child of that name serves as the bar itself.
engine::SceneObject& BonusBarUpdater::BarObject() const {
    engine::SceneObject* bar = ChildOptional(m_bar);
    return bar ? *bar : Object();
}

void BonusBarUpdater::SetReferences() {
    ProgressBarUpdater::SetReferences();
    if (m_labelLerper) m_labelLerper->SetPrefix("+");
}

// With 70 reached without it, the bonus has 30 to fill: 10 gives 33, cut off from 33.3, and 30
// gives 100. The part reached without must stay below 100, or there is nothing to divide by.
int BonusBarUpdater::GetValue() const {
    return static_cast<int>(static_cast<float>(m_bonus()) * (100 / static_cast<float>(100 - m_reachedWithout)));
}

ItemBonusPowerUpdater::ItemBonusPowerUpdater()
    : BonusBarUpdater(UpdaterKind::Equipment, "ItemBonusPower", BootsBar, OvValues::MAX_BASE_SKILL,
                      Of<ItemsMNG, &ItemsMNG::GetItemsPower>) {}
ItemBonusTechniqueUpdater::ItemBonusTechniqueUpdater()
    : BonusBarUpdater(UpdaterKind::Equipment, "ItemBonusTechnique", BootsBar, OvValues::MAX_BASE_SKILL,
                      Of<ItemsMNG, &ItemsMNG::GetItemsTechnique>) {}
ItemBonusFreeKicksUpdater::ItemBonusFreeKicksUpdater()
    : BonusBarUpdater(UpdaterKind::Equipment, "ItemBonusFreeKicks", BootsBar, OvValues::MAX_BASE_SKILL,
                      Of<ItemsMNG, &ItemsMNG::GetItemsFreekicks>) {}
ItemBonusVisionUpdater::ItemBonusVisionUpdater()
    : BonusBarUpdater(UpdaterKind::Equipment, "ItemBonusVision", BootsBar, OvValues::MAX_BASE_SKILL,
                      Of<ItemsMNG, &ItemsMNG::GetItemsVision>) {}

LuxuryBonusGenericUpdater::LuxuryBonusGenericUpdater(const char* key, Bonus bonus)
    : BonusBarUpdater(UpdaterKind::Luxury, key, LuxuryBar, OvValues::MAX_BASE_RELATION, bonus) {}

// Passes the call on to the relation's bar, undoing the empty version in BonusBarUpdater. If the
// lookup finds this very updater, the check stops it from calling itself without end.
void LuxuryBonusGenericUpdater::UpdateNotification() {
    if (auto* relation = Get<ProgressBarUpdater>(); relation != this) relation->UpdateNotification();
}

LuxuryBonusCoachUpdater::LuxuryBonusCoachUpdater()
    : LuxuryBonusGenericUpdater("LuxuryBonusCoach", Of<LujoMNG, &LujoMNG::GetCoachBonus>) {}
LuxuryBonusTeamUpdater::LuxuryBonusTeamUpdater()
    : LuxuryBonusGenericUpdater("LuxuryBonusTeam", Of<LujoMNG, &LujoMNG::GetTeamBonus>) {}
LuxuryBonusFansUpdater::LuxuryBonusFansUpdater()
    : LuxuryBonusGenericUpdater("LuxuryBonusFans", Of<LujoMNG, &LujoMNG::GetFansBonus>) {}

void LuxuryAverageProgressBarUpdater::SetReferences() {
    // The base call has to come first, as the label's lerper is used right after it.
    CircleProgressBarUpdater::SetReferences();
    m_labelProgressLerper->ShowPercent();
}
int LuxuryAverageProgressBarUpdater::GetValue() const { return Of<LujoMNG, &LujoMNG::getSumaLujoComprados>(); }

}  // namespace kickvane
