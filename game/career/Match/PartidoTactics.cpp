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

static constexpr double EffectSeconds = 2;

void PartidoMNG::BoosterStartDrag() {
    m_boosterDragged = true;
    OnBoosterStartDragCallback();
}

void PartidoMNG::BoosterEndDrag(engine::SceneObject* card) {
    m_boosterDragged = false;
    OnBoosterEndDragCallback(card);
}

// The clock goes on once its effect was seen.
void PartidoMNG::BoosterUsed(float delaySeconds) {
    m_boosterDragged = true;
    OnBoosterUsedCallback();
    After(delaySeconds, &PartidoMNG::DisableBoosterDragged);
}

static void FreeSlots() {
    BoostersMNG::Required().LastBoosterUsed.reset();
    BoostersMNG::Required().SlotsLocked = false;
}

void PartidoMNG::TellStrength() {
    const int strength = BoostersMNG::Required().StrengthOf(Boosters::Effect::Uplift);
    if (strength > 0) OnStrengthRaisedCallback(static_cast<float>(strength) * 0.1F);
}

engine::Task<> PartidoMNG::IncreaseStats() {
    TellTactics();
    BoostersMNG& tactics = BoostersMNG::Required();
    const auto [home, away] = AverageSkills();
    constexpr int EffectMinutes = 30;
    if (const auto used = tactics.LastBoosterUsed) tactics.SetScheduledEnd(*used, iMatchMinute + EffectMinutes);
    const int strength = tactics.StrengthOf(Boosters::Effect::Uplift);
    TellStrength();
    co_await engine::Seconds(EffectSeconds);
    if ((m_playerIsLocal ? home : away) + static_cast<float>(strength * 10) >= (m_playerIsLocal ? away : home))
        AddOportunity();
    FreeSlots();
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

engine::Task<> PartidoMNG::SolidDefense() {
    TellTactics();
    BoostersMNG& tactics = BoostersMNG::Required();
    if (const auto used = tactics.LastBoosterUsed) tactics.SetScheduledEnd(*used, iMatchMinute + 15 * used->Strength());
    co_await engine::Seconds(EffectSeconds);
    FreeSlots();
}

engine::Task<> PartidoMNG::InsertPlay() {
    TellTactics();
    co_await engine::Seconds(EffectSeconds);
    const auto numbered = [](const std::string& family, int count) {
        return family + "/" + std::to_string(Random::Int(1, count + 1));
    };
    const auto tactic = BoostersMNG::Required().LastBoosterUsed.value_or(Boosters(Boosters::Type::AssistChance));
    std::string play;
    switch (tactic.BoosterType) {
        case Boosters::Type::Corner:
            play = Random::Int(0, 15) < 8 ? numbered("JugadaCorner_1", 8) : numbered("JugadaCorner_2", 7);
            break;
        case Boosters::Type::GoalChance:
            play = numbered("JugadaTL_1", 7);
            break;
        case Boosters::Type::PenaltyChance:
            play = "JugadaPenalti/1";
            break;
        default:
            play = numbered("JugadaPase_0", 8);
    }
    // What is being told or played goes to its end first, and no minute passes in between.
    while (m_playRuns || m_chance != ChanceType::standby) co_await engine::PhysicsStep();
    FreeSlots();  // he may play another card in it
    PredefinedChanceForPlayer(play);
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
