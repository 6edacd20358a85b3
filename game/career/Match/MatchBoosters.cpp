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

engine::Task<> BoostersMNG::TakeEffect(engine::Task<> effect) {
    co_await effect;
    m_atWork = Boosters::Type::Empty;
}

void BoostersMNG::UseBooster(const Boosters& booster) {
    if (SlotsLocked()) return;
    m_atWork = booster.BoosterType;
    PartidoMNG& match = PartidoMNG::Required();
    BoostersUsedInMatch.push_back({booster});
    switch (Boosters::EffectOf(booster.BoosterType)) {
        case Boosters::Effect::Uplift:
            Routine(TakeEffect(match.IncreaseStats(booster)));
            break;
        case Boosters::Effect::Defence:
            Routine(TakeEffect(match.SolidDefense(booster)));
            break;
        case Boosters::Effect::ExtraPlay:
            Routine(TakeEffect(match.InsertPlay(booster)));
            break;
        case Boosters::Effect::Aim:  // until the play ends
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
            use.endMinute > PartidoMNG::Required().Clock.getMatchMinute())
            strength += use.booster.Strength();
    return strength;
}

}  // namespace kickvane
