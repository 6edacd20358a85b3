#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/Session.h"
#include "tools/plays/Swiper.h"

// A scene in which plays can run. A host must be there, for the fingers.
std::unique_ptr<Session> OpenPlays();

// Plays whose name begins as wanted; all of the matches without one.
std::vector<std::string> NamesOf(const std::string& wanted);

// Tries every play whose name begins as wanted, on all processors, and prints how the tries ended.
int TryPlays(const std::string& wanted, int tries);

// Whether a good player who got as far as a drill can pass it.
int CheckDrills(int tries);

// Whether swipes still end the plays of each family as PlayOdds.h says.
int CheckOdds(const std::string& wanted, int tries);

// How often good swipes score in each corner of the goal, by levels.
int TryCorners(const std::string& wanted, int tries);
// How often a perfect shot of a teammate goes in.
int TryPerfect(const std::string& wanted, int tries);

// How often footballers go through one another.
int TryBodies(const std::string& wanted, int tries);

constexpr const char* NameOf(Skill skill) {
    return skill == Skill::Good ? "good" : skill == Skill::Fair ? "fair" : "bad";
}

constexpr const char* NameOf(int result) {
    constexpr const char* Names[] = {"pending",  "goal",           "assist", "pass",      "long pass", "target",
                                     "opponent", "pass, opponent", "out",    "pass, out", "keeper",    "pass, keeper",
                                     "offside",  "timeout",        "drill",  "none"};
    return Names[result];
}
