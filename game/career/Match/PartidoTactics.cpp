#include <algorithm>
#include <vector>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/tasks/Waits.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Tactics/BoostersMNG.h"

// The cards that the user drags onto the pitch.
namespace kickvane {

using engine::Random;

static constexpr const char* TacticBegins = "K_MatchTactic_Begins";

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

void PartidoMNG::TellTactic(const char* key, const Boosters& tactic) {
    AgregarJugada(key, MiEquipo, Comment::Plain, &tactic);
}

// The clock goes on once it was seen.
engine::Task<> PartidoMNG::ShowTactic(const char* key, const Boosters& tactic) {
    constexpr float Seconds = 2;
    BoosterUsed(Seconds);
    TellTactic(key, tactic);
    co_await engine::Seconds(Seconds);
}

engine::Task<> PartidoMNG::IncreaseStats(Boosters tactic) {
    constexpr int EffectMinutes = 30;
    BoostersMNG& tactics = BoostersMNG::Required();
    tactics.SetScheduledEnd(tactic, iMatchMinute + EffectMinutes);
    TellStrength();
    co_await ShowTactic(TacticBegins, tactic);
    const auto [home, away] = AverageSkills();
    const auto lift = static_cast<float>(tactics.StrengthOf(Boosters::Effect::Uplift) * 10);
    if ((m_playerIsLocal ? home : away) + lift >= (m_playerIsLocal ? away : home)) AddOportunity();
}

// In one of the next 30 minutes that he plays, beside what these hold already.
void PartidoMNG::AddOportunity() {
    constexpr int WithinMinutes = 30, FullTime = 90;
    if (iMinutePlayerOn < 0) return;
    const int from = std::max(iMatchMinute, iMinutePlayerOn),
              end = std::min(from + WithinMinutes, iMatchMinute < FullTime ? FullTime : ChanceSchedule::Minutes);
    std::vector<int> free;
    for (int place = from; place < end; ++place)
        if (m_schedule.At(place) == ChanceSchedule::Nothing) free.push_back(place);
    if (!free.empty()) m_schedule.Set(Random::Pick(free), ChanceSchedule::Sure);
}

engine::Task<> PartidoMNG::SolidDefense(Boosters tactic) {
    BoostersMNG::Required().SetScheduledEnd(tactic, iMatchMinute + 15 * tactic.Strength());
    co_await ShowTactic(TacticBegins, tactic);
}

engine::Task<> PartidoMNG::InsertPlay(Boosters tactic) {
    co_await ShowTactic("K_MatchTactic_Used", tactic);
    // What is being told or played goes to its end first, and no minute passes in between.
    while (m_playRuns || m_chance != ChanceType::standby) co_await engine::PhysicsStep();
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
