#pragma once

#include <map>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/OrderedMap.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/career/Tactics/Boosters.h"

namespace kickvane {

// The tactics that the player owns, the slots he put them into, and what is used up in the running match.
class BoostersMNG : public engine::Component, public engine::Single<BoostersMNG> {
public:
    static constexpr int LEVEL_SLOT_UNLOCK_LEVEL = 5;
    static constexpr int LEVEL_SLOT_PRICE = 100;  // gems
    static constexpr int PAID_SLOT_PRICE = 500;   // gems

    engine::Event<> OnSlotsUpdatedCallback;
    engine::Event<> OnBoostersDataLoadedCallback;
    engine::Event<> OnBoostersUpdatedCallback;
    engine::Event<> OnSliderStartDragCallback, OnSliderEndDragCallback;
    engine::Event<> OnMatchBoosterUsedCallback;

    engine::OrderedMap<Boosters::Type, Boosters> OwnedBoosters;
    std::map<BoosterSlot::Sockets, Boosters::Type> Slots;
    std::map<BoosterSlot::Sockets, BoosterSlot::Type> SlotsState;

    // --- of the running match
    std::map<BoosterSlot::Sockets, bool> SlotsLockedMatch;
    struct Use {
        Boosters booster;
        int endMinute = -1;  // set for what lasts a while
    };
    std::vector<Use> BoostersUsedInMatch;
    bool BoosterDragged = false;
    bool SlotsLocked() const { return m_awaitsKickOff || m_atWork != Boosters::Type::Empty; }
    bool DragLocked() const { return SlotsLocked() || BoosterDragged; }
    bool FocusActive() const { return m_atWork == Boosters::Type::Focus; }
    bool TimewarpActive() const { return m_atWork == Boosters::Type::TimeWarp; }

    void AddBooster(Boosters::Type type, int amount);
    int GetBoosterAmount(Boosters::Type type) const;
    bool IsBoosterEquiped(const Boosters& booster) const;
    bool IsReady(Boosters::Type type) const;  // in a slot that isn't locked in this match
    bool HasOneForThePitch() const;           // that he may drag there now
    void Equip(const Boosters& booster, BoosterSlot::Sockets socket);
    void FollowMatch();  // from the start on
    void UseBooster(const Boosters& booster);
    void ConsumeBooster(Boosters::Type type, int amount);
    // The match minute at which the latest use of this booster ends.
    void SetScheduledEnd(const Boosters& booster, int minute);
    bool SolidDefenseEnabled() const { return StrengthOf(Boosters::Effect::Defence) > 0; }
    bool UpliftActive() const { return StrengthOf(Boosters::Effect::Uplift) > 0; }
    int StrengthOf(Boosters::Effect effect) const;  // of all that run now

    void LockSlotsActions() { m_awaitsKickOff = true; }
    void UnlockSlotActions();
    void OnPlayEnd() { m_atWork = Boosters::Type::Empty; }
    void UnlockLevelSlot();
    void UnlockLockedSlot();
    void TryToUnlockLevelSlot();
    void DragStarted() { BoosterDragged = true; }
    void DragEnded() { BoosterDragged = false; }

    void LoadData();
    void SaveData();

    void OnCreated() override;
    void OnStart() override;

private:
    void ResetToNewCareer();
    engine::Task<> TakeEffect(engine::Task<> effect);

    bool m_awaitsKickOff = false;
    Boosters::Type m_atWork = Boosters::Type::Empty;  // until it has begun, or the play that it helps has ended
};

}  // namespace kickvane
