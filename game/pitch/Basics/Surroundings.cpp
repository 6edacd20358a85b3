#include "game/pitch/Basics/Surroundings.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/scene/Runtime.h"
#include "engine/storage/Settings.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Tunables/MatchValues.h"
#include "game/system/Basics/Director.h"
#include "game/system/Saving/GuideKeys.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/system/Saving/Switches.h"

namespace kickvane {

namespace {

engine::Ref<PartidoMNG> g_match;

// The manager's answer, or the value for plays that run alone.
template <typename Manager, typename Value, typename Ask>
Value AskOr(Value alone, Ask ask) {
    return Surroundings::IsAlone() ? alone : static_cast<Value>(ask(Manager::Required()));
}

}  // namespace

Surroundings::Values& Surroundings::Alone() {
    static Values values;
    [[maybe_unused]] static const bool resets = engine::Runtime::AddResetWork([] { values = {}; });
    return values;
}
bool Surroundings::IsAlone() { return !Director::Instance(); }
PartidoMNG* Surroundings::Match() { return g_match; }
void Surroundings::SetMatch(PartidoMNG* match) { g_match = match; }

bool Surroundings::IsMatch() {
    return AskOr<Director>(Alone().match, [](const auto& director) { return director.IsMatch(); });
}
bool Surroundings::IsTraining() {
    return AskOr<Director>(Alone().training, [](const auto& director) { return director.IsTraining(); });
}
float Surroundings::Power() {
    return AskOr<HabilidadesMNG>(Alone().power, [](const auto& skills) { return skills.GetPower(); });
}
float Surroundings::Technique() {
    return AskOr<HabilidadesMNG>(Alone().technique, [](const auto& skills) { return skills.GetTechnique(); });
}
float Surroundings::Freekicks() {
    return AskOr<HabilidadesMNG>(Alone().freekicks, [](const auto& skills) { return skills.GetFreekicks(); });
}
float Surroundings::Vision() {
    return AskOr<HabilidadesMNG>(Alone().vision, [](const auto& skills) { return skills.GetVision(); });
}
int Surroundings::Level() {
    return AskOr<PlayerMNG>(Alone().level, [](const auto& player) { return player.Level(); });
}
int Surroundings::ShirtNumber() {
    return AskOr<PlayerMNG>(Alone().shirtNumber, [](const auto& player) { return player.TShirtNumber(); });
}
float Surroundings::WinProbability() {
    return g_match ? DifficultyMNG::Required().PlayerWinProbability : Alone().winProbability;
}
bool Surroundings::HardMode() {
    return AskOr<PartidoMNG>(Alone().hardMode, [](const auto& match) { return match.HardMode; });
}

// --- the fixture

float Surroundings::StrengthOf(int team) {
    return AskOr<DataManager>(Alone().rivalStrength, [team](const auto& world) {
        const EquipoBase* found = world.FindEquipo(team);
        return found ? found->Fuerza() : 0;
    });
}
std::pair<int, int> Surroundings::NextTeams() {
    return g_match ? std::pair(g_match->EquipoOfensivo, g_match->EquipoDefensivo()) : std::pair(0, 0);
}
bool Surroundings::IsAtHome() { return !g_match || g_match->MiEquipoLocal(); }
float Surroundings::StrengthOfOwnSide() { return g_match ? StrengthOf(g_match->EquipoOfensivo) : Alone().ownStrength; }
float Surroundings::StrengthOfRivals() {
    return g_match ? StrengthOf(g_match->EquipoDefensivo()) : Alone().rivalStrength;
}

bool Surroundings::IsNewCareer() {
    constexpr int FirstMatches = 11;
    return AskOr<CompetitionManager>(false, [](const auto& season) {
        return season.TemporadaActual() && season.TemporadaActual()->PartidosAcumulados() < FirstMatches;
    });
}

int Surroundings::NextPlay(int count, const std::string& family) {
    if (g_match) return g_match->PlaysSeen.CheckJugadaRepetida(count, family);
    return Alone().nextPlay ? Alone().nextPlay : engine::Random::Int(1, count + 1);
}

// --- the slider of teammates' shots

bool Surroundings::FocusActive() {
    return AskOr<BoostersMNG>(false, [](const auto& boosters) { return boosters.FocusActive(); });
}
bool Surroundings::TimeWarpActive() {
    return AskOr<BoostersMNG>(false, [](const auto& boosters) { return boosters.TimewarpActive(); });
}
bool Surroundings::IsSliderTaught() {
    return engine::Settings::GetInt(PlayerPrefKeys::TUTORIAL_SHOOT_SLIDER(), -1) == 1;
}
void Surroundings::SetSliderTaught() { engine::Settings::SetInt(PlayerPrefKeys::TUTORIAL_SHOOT_SLIDER(), 1); }

// --- the tutorial

bool Surroundings::InTutorial() {
    return AskOr<GuideProgress>(false, [](const auto& tutorial) { return tutorial.PlayingTutorial(); });
}
bool Surroundings::InTutorialMatch() {
    return AskOr<GuideProgress>(false, [](const auto& tutorial) { return tutorial.OnTutorialMatch(); });
}

// --- values

bool Surroundings::ShowsMetres() { return IsSwitchedOn(PlayerPrefKeys::SETTINGS_MEASUREMENT_UNIT()); }
int Surroundings::ShownDistance(float metres) {
    constexpr float YardsOfAMetre = 1.09361F;
    return engine::RoundToEven(ShowsMetres() ? metres : metres * YardsOfAMetre);
}
std::string Surroundings::DistanceText(float metres) {
    return engine::format("{} {}", ShownDistance(metres), ShowsMetres() ? "m" : "yd");
}
bool Surroundings::ShowsPlayNames() { return g_match && g_match->bShowPlaysName; }

float Surroundings::TimeOutSeconds() { return IsMatch() ? OvValues::BALL_TIME_OUT : OvValues::BALL_TIME_OUT_TRAINING; }
float Surroundings::BallTurnsDegreesPerSecond() { return OvValues::BALL_ROTATION_SPEED; }
float Surroundings::MaxShootDistance() { return OvValues::AI_MAX_SHOOT_DISTANCE; }

// --- what the match hears

void Surroundings::NoteLength(float CountedFigures::* longest, float metres) {
    if (!g_match || g_match->Clock.PlayingPenalties()) return;  // they decide the match, but are no goals of it
    g_match->Figures.*longest = std::max(g_match->Figures.*longest, metres);
}
void Surroundings::GoalScored() {
    if (!g_match) return;
    g_match->OnBallIsInCallback();
    if (!g_match->Clock.PlayingPenalties()) g_match->OnGoalScoredCallback();
}

}  // namespace kickvane
