#include "game/career/Tactics/BoostersMNG.h"

#include <algorithm>

#include "engine/storage/Json.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Shop/Purse.h"
#include "game/career/World/JsonSerializer.h"

namespace kickvane {

namespace {
const CareerFile BoostersFile("Boosters");
}

void BoostersMNG::OnCreated() { ResetToNewCareer(); }

void BoostersMNG::OnStart() {
    Purse& purse = Purse::Required();
    purse.OnUserProfileDataLoadedCallback.AddOnce(this, &BoostersMNG::LoadData);
    purse.OnUserProfileDataLoadedCallback.AddOnce(this, &BoostersMNG::TryToUnlockLevelSlot);
    purse.OnLevelUpdatedCallback.AddOnce(this, &BoostersMNG::TryToUnlockLevelSlot);
    OnSlotsUpdatedCallback.AddOnce(this, &BoostersMNG::SaveData);
    OnSliderStartDragCallback.AddOnce(this, &BoostersMNG::DragStarted);
    OnSliderEndDragCallback.AddOnce(this, &BoostersMNG::DragEnded);
    FollowMatch();
}

void BoostersMNG::ResetToNewCareer() {
    OwnedBoosters.Clear();
    for (const auto socket :
         {BoosterSlot::Sockets::Socket1, BoosterSlot::Sockets::Socket2, BoosterSlot::Sockets::Socket3}) {
        Slots[socket] = Boosters::Type::Empty;
        SlotsLockedMatch[socket] = false;
    }
    SlotsState = {{BoosterSlot::Sockets::Socket1, BoosterSlot::Type::Unlocked},
                  {BoosterSlot::Sockets::Socket2, BoosterSlot::Type::LockedLevel},
                  {BoosterSlot::Sockets::Socket3, BoosterSlot::Type::Locked}};
}

// --- what he has

void BoostersMNG::AddBooster(Boosters::Type type, int amount) {
    Boosters& owned = OwnedBoosters[type];
    owned.BoosterType = type;
    owned.Amount += amount;
    OnBoostersUpdatedCallback();
    SaveData();
}

int BoostersMNG::GetBoosterAmount(Boosters::Type type) const {
    const Boosters* owned = OwnedBoosters.Find(type);
    return owned ? owned->Amount : 0;
}

bool BoostersMNG::IsBoosterEquiped(const Boosters& booster) const {
    return std::ranges::any_of(Slots, [&](const auto& slot) { return slot.second == booster.BoosterType; });
}

bool BoostersMNG::IsReady(Boosters::Type type) const {
    return GetBoosterAmount(type) > 0 && std::ranges::any_of(Slots, [&](const auto& slot) {
               return slot.second == type && !SlotsLockedMatch.at(slot.first);
           });
}

bool BoostersMNG::HasOneForThePitch() const {
    return std::ranges::any_of(Slots, [this](const auto& slot) {
        return IsReady(slot.second) && Boosters::EffectOf(slot.second) != Boosters::Effect::Aim;
    });
}

void BoostersMNG::Equip(const Boosters& booster, BoosterSlot::Sockets socket) {
    Slots[socket] = booster.BoosterType;
    OnSlotsUpdatedCallback();
}

void BoostersMNG::ConsumeBooster(Boosters::Type type, int amount) {
    if (Boosters* owned = OwnedBoosters.Find(type)) owned->Amount = std::max(0, owned->Amount - amount);
    OnSlotsUpdatedCallback();
}

// --- in a match: see also MatchBoosters.cpp

void BoostersMNG::SetScheduledEnd(const Boosters& booster, int minute) {
    for (Use& use : BoostersUsedInMatch)
        if (use.booster.BoosterType == booster.BoosterType && use.endMinute < 0) {
            use.endMinute = minute;
            return;
        }
}

void BoostersMNG::UnlockSlotActions() {
    m_awaitsKickOff = false;
    m_atWork = Boosters::Type::Empty;
    for (auto& [socket, locked] : SlotsLockedMatch) locked = false;
    BoostersUsedInMatch.clear();
    OnSlotsUpdatedCallback();
}

// --- slots

void BoostersMNG::UnlockLevelSlot() {
    SlotsState[BoosterSlot::Sockets::Socket2] = BoosterSlot::Type::Unlocked;
    OnSlotsUpdatedCallback();
}

void BoostersMNG::UnlockLockedSlot() {
    SlotsState[BoosterSlot::Sockets::Socket3] = BoosterSlot::Type::Unlocked;
    OnSlotsUpdatedCallback();
}

void BoostersMNG::TryToUnlockLevelSlot() {
    if (Purse::Required().Level() >= LEVEL_SLOT_UNLOCK_LEVEL) UnlockLevelSlot();
}

// --- file

void BoostersMNG::LoadData() {
    ResetToNewCareer();
    BoostersFile.Load(CareerFile::Profile(), [this](const engine::Json& record) {
        auto owned = JsonSerializer::DeserializeBoosters(record["Boosters"]);
        auto slots = JsonSerializer::DeserializeSlots(record["Slots"]);
        auto states = JsonSerializer::DeserializeSlotsState(record["SlotsState"]);
        slots.merge(Slots);  // a socket that the file doesn't name stays as in a new career
        states.merge(SlotsState);
        OwnedBoosters = std::move(owned);
        Slots = std::move(slots);
        SlotsState = std::move(states);
    });
    OnBoostersDataLoadedCallback();
    OnSlotsUpdatedCallback();
}

void BoostersMNG::SaveData() { BoostersFile.Save(JsonSerializer::SerializeBoosters(*this)); }

ENGINE_LASTING(BoostersMNG);

}  // namespace kickvane
