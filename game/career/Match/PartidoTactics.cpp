#include <algorithm>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/tasks/Waits.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Tactics/BoostersMNG.h"

// The cards that the user drags onto the pitch.
namespace kickvane {

using engine::Random;

// One of the plays that belong to it.
static std::string PlayOf(Boosters::Type tactic) {
    const auto numbered = [](const char* family, int count) {
        return engine::format("{}/{}", family, Random::Int(1, count + 1));
    };
    switch (tactic) {
        case Boosters::Type::Corner:
            return Random::Int(0, 15) < 8 ? numbered("JugadaCorner_1", 8) : numbered("JugadaCorner_2", 7);
        case Boosters::Type::GoalChance:
            return numbered("JugadaTL_1", 7);
        case Boosters::Type::PenaltyChance:
            return "JugadaPenalti/1";
        default:
            return numbered("JugadaPase_0", 8);
    }
}

void PartidoMNG::BoosterStartDrag() {
    m_boosterDragged = true;
    OnBoosterStartDragCallback();
}

void PartidoMNG::BoosterEndDrag(engine::SceneObject* card) {
    m_boosterDragged = false;
    OnBoosterEndDragCallback(card);
}

void PartidoMNG::BoosterUsed(float delaySeconds) {
    m_boosterDragged = true;
    OnBoosterUsedCallback();
    After(delaySeconds, &PartidoMNG::DisableBoosterDragged);
}

void PartidoMNG::TellStrength() {
    const int strength = BoostersMNG::Required().StrengthOf(Boosters::Effect::Uplift);
    if (strength > 0) OnStrengthRaisedCallback(static_cast<float>(strength) * 0.1F);
}

// The clock goes on once it was seen.
engine::Task<> PartidoMNG::ShowTactic(const Boosters& tactic, const char* key) {
    constexpr float Seconds = 2;
    BoosterUsed(Seconds);
    Commentary.AgregarJugada(key, MiEquipo, Comment::Plain, &tactic);
    co_await engine::Seconds(Seconds);
}

engine::Task<> PartidoMNG::IncreaseStats(Boosters tactic) {
    constexpr int EffectMinutes = 30;
    BoostersMNG& tactics = BoostersMNG::Required();
    tactics.SetScheduledEnd(tactic, Clock.getMatchMinute() + EffectMinutes);
    TellStrength();
    co_await ShowTactic(tactic);
    const auto [home, away] = AverageSkills();
    const auto lift = static_cast<float>(tactics.StrengthOf(Boosters::Effect::Uplift) * 10);
    if (iMinutePlayerOn < 0 || (MiEquipoLocal() ? home : away) + lift < (MiEquipoLocal() ? away : home)) co_return;
    // In one of the next minutes that he plays.
    const int minute = Clock.getMatchMinute(), from = std::max(minute, iMinutePlayerOn);
    Schedule.AddOportunity(from, std::min(from + EffectMinutes, minute < 90 ? 90 : ChanceSchedule::Minutes));
}

engine::Task<> PartidoMNG::SolidDefense(Boosters tactic) {
    BoostersMNG::Required().SetScheduledEnd(tactic, Clock.getMatchMinute() + 15 * tactic.Strength());
    co_await ShowTactic(tactic);
}

engine::Task<> PartidoMNG::InsertPlay(Boosters tactic) {
    co_await ShowTactic(tactic, "K_MatchTactic_Used");
    // What is being told or played goes to its end first, and no minute passes in between.
    while (m_playRuns || !m_chance.IsStandby()) co_await engine::PhysicsStep();
    PredefinedChanceForPlayer(PlayOf(tactic.BoosterType));
}

// While he sits on the bench, cards that need him on the pitch are of no use.
void PartidoMNG::LockPlayCards(bool locked) {
    BoostersMNG& tactics = BoostersMNG::Required();
    for (const auto& [socket, tactic] : tactics.Slots) {
        const auto effect = Boosters::EffectOf(tactic);
        if (effect == Boosters::Effect::ExtraPlay || effect == Boosters::Effect::Aim)
            tactics.SlotsLockedMatch[socket] = locked;
    }
    tactics.OnSlotsUpdatedCallback();
}

}  // namespace kickvane
