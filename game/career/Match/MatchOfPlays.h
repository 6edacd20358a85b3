#pragma once

#include <string>
#include <utility>

#include "engine/core/Ref.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"
#include "game/career/Competitions/Statistics.h"

namespace kickvane {

// What the plays of a running match ask its manager and tell him. He hands himself over with Surroundings::SetMatch.
class MatchOfPlays : public engine::Trackable {
public:
    // Attackers and defenders.
    virtual std::pair<int, int> Teams() const = 0;
    virtual bool IsAtHome() const = 0;
    virtual float PlayerWinProbability() const = 0;  // percent
    // 1 to count, not one of the family's last plays.
    virtual int CheckJugadaRepetida(int count, const std::string& family) = 0;
    virtual engine::Task<> SetupMainPlayerAsync(engine::SceneObject* figure) = 0;
    virtual void NoteLength(float CountedFigures::* longest, float metres) = 0;
    virtual void GoalScored() = 0;
    virtual bool ShowsPlayNames() const = 0;  // for developers
};

}  // namespace kickvane
