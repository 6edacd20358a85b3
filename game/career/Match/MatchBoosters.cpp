#include "game/career/Match/PartidoMNG.h"
#include "game/career/Match/Stakes.h"
#include "game/career/Tactics/BoostersMNG.h"

// What tactics do in the running match.
namespace kickvane {

void BoostersMNG::FollowMatch() {
    PartidoMNG& match = PartidoMNG::Required();
    for (engine::Event<>* event :
         {&match.OnInitMatchCallback, &match.OnMatchEndCallback, &match.OnExtraTimeEndCallback})
        event->AddOnce(this, &BoostersMNG::UnlockSlotActions);
    match.OnMiniGameEndCallback.AddOnce(this, &BoostersMNG::OnPlayEnd);
}

void BoostersMNG::UseBooster(const Boosters& booster) {
    if (SlotsLocked) return;
    LastBoosterUsed = booster;
    SlotsLocked = true;
    PartidoMNG& match = PartidoMNG::Required();
    BoostersUsedInMatch.push_back({booster});
    switch (Boosters::EffectOf(booster.BoosterType)) {
        case Boosters::Effect::Uplift:
            Routine(match.IncreaseStats());
            break;
        case Boosters::Effect::Defence:
            Routine(match.SolidDefense());
            break;
        case Boosters::Effect::ExtraPlay:
            Routine(match.InsertPlay());
            break;
        case Boosters::Effect::Aim:
            (booster.BoosterType == Boosters::Type::Focus ? FocusActive : TimewarpActive) = true;
            match.DisableBoosterDragged();
            BoosterDragged = false;
            OnMatchBoosterUsedCallback();
    }
    for (const auto& [socket, type] : Slots)
        if (type == booster.BoosterType) SlotsLockedMatch[socket] = true;
    if (GetBoosterAmount(booster.BoosterType) > 0) Stakes::PutTactic(Boosters::NameOf(booster.BoosterType));
    ConsumeBooster(booster.BoosterType, 1);
}

int BoostersMNG::StrengthOf(Boosters::Effect effect) const {
    int strength = 0;
    for (const Use& use : BoostersUsedInMatch)
        if (Boosters::EffectOf(use.booster.BoosterType) == effect &&
            use.endMinute > PartidoMNG::Required().iMatchMinute)
            strength += use.booster.Strength();
    return strength;
}

}  // namespace kickvane
