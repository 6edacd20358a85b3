/*
 * Answers what the plays ask about the match, the player and the settings. Part of the answers
 * come from one shared set of values, which can be changed through the reference that Alone
 * returns; the rest are fixed or come from OvValues. Notes about passes and goals have no effect
 * here.
 */
#include "game/Plays/Surroundings.h"

#include "engine/core/Random.h"
#include "engine/scene/Runtime.h"
#include "game/World/OvValues.h"

namespace kickvane {

Surroundings::Values& Surroundings::Alone() {
    static Values values;
    // Being static, this registers the reset on the first call only. The reset puts the defaults
    // back, so values set in one run do not reach the next.
    [[maybe_unused]] static const bool resets = engine::Runtime::AddResetWork([] { values = {}; });
    return values;
}

bool Surroundings::IsMatch() { return Alone().match; }
bool Surroundings::IsTraining() { return Alone().training; }
float Surroundings::Power() { return Alone().power; }
float Surroundings::Technique() { return Alone().technique; }
float Surroundings::Vision() { return Alone().vision; }
int Surroundings::Level() { return Alone().level; }
int Surroundings::ShirtNumber() { return Alone().shirtNumber; }
float Surroundings::WinProbability() { return Alone().winProbability; }
bool Surroundings::HardMode() { return Alone().hardMode; }
MiniGameType Surroundings::LastDrill() { return Alone().lastDrill; }

// The team does not matter: each number gets the strength of the rivals.
float Surroundings::StrengthOf(int) { return Alone().rivalStrength; }
float Surroundings::StrengthOfOwnSide() { return Alone().ownStrength; }
float Surroundings::StrengthOfRivals() { return Alone().rivalStrength; }
bool Surroundings::IsNewCareer() { return false; }
std::pair<int, int> Surroundings::NextTeams() { return {0, 0}; }
int Surroundings::NextPlay(int count, const std::string&) {
    // A number other than 0 is taken as it is, without a look at the count. With 0 the play is
    // drawn: a count of 3 gives 1, 2 or 3.
    return Alone().nextPlay ? Alone().nextPlay : engine::Random::Int(1, count + 1);
}
// Ends at once and leaves the object as it is, so a caller can await it as usual.
engine::Task<> Surroundings::DressPlayer(engine::SceneObject*) { co_return; }

bool Surroundings::FocusActive() { return false; }
bool Surroundings::TimeWarpActive() { return false; }
bool Surroundings::IsSliderTaught() { return true; }
// Nothing to keep, since IsSliderTaught answers true in any case.
void Surroundings::SetSliderTaught() {}

bool Surroundings::InTutorial() { return false; }
bool Surroundings::InTutorialMatch() { return false; }
bool Surroundings::MayTurnCamera() { return true; }

bool Surroundings::ShowsMetres() { return true; }
// Looks at the match flag on each call, so a change of the flag counts from the next question on.
float Surroundings::TimeOutSeconds() { return IsMatch() ? OvValues::BALL_TIME_OUT : OvValues::BALL_TIME_OUT_TRAINING; }
float Surroundings::BallTurnsDegreesPerSecond() { return OvValues::BALL_ROTATION_SPEED; }
float Surroundings::MaxShootDistance() { return OvValues::AI_MAX_SHOOT_DISTANCE; }

void Surroundings::NotePass(float) {}
void Surroundings::NoteGoal(float) {}
void Surroundings::GoalScored() {}

}  // namespace kickvane
