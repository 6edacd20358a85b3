#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/storage/Json.h"

namespace services {

// An invented player of the ranking. Who he is follows from his number, and what he has done from the weeks that he has
// played: Rankings works them out again whenever somebody asks, so that nobody has to keep them.
struct RankedPlayer {
    int number = 0;
    int careers = 0, firstWeek = 0;  // when one is over he begins another, under a new name and in the lowest league
    int league = 0;
    int weekGoals = 0;  // of this week, as far as it has come
    // Of his career, this week included.
    int goals = 0, matches = 0;
    int bestGoals = 0, bestLeague = 0;
    int bestPlace = 0;  // now or at the end of a week, in whatever league; none before his first goal
    int likes = 0, views = 0;

    std::string Id() const;  // another one in each career, like his name

    // Each as he looks on his photo, "/pictures/face_01.png" and on.
    struct Face {
        const char *hair, *hairColour, *beard, *skin;
    };
    static constexpr std::array Faces{
        Face{"Pelo01", "color5", " ", "color1"},       Face{"Pelo02", "color1", " ", "color2"},
        Face{"Pelo03", "color6", "Barba01", "color5"}, Face{"Pelo04", "color6", " ", "color4"},
        Face{"Pelo05", "color3", " ", "color2"},       Face{"Pelo06", "color4", "Barba02", "color1"},
        Face{"Pelo01", "color6", " ", "color6"},       Face{"Pelo02", "color5", "Bigote01", "color3"},
        Face{"Pelo03", "color2", " ", "color1"},       Face{"Pelo04", "color4", "Barba01", "color2"},
        Face{"Pelo05", "color6", "Barba02", "color5"}, Face{"Pelo06", "color6", " ", "color3"},
    };

    std::string Name() const;  // no two have the same at a time
    int Nation() const;
    std::string Photo() const;  // where it can be had; some have put up none

    struct Match {
        int hour, goals;  // hour of the week
    };
    std::vector<Match> MatchesOf(int week) const;
    bool HasEnded(int week) const;  // his career, by then
    // What others see of him, by the names of the game's public profile.
    engine::Json Profile() const;

private:
    int FaceNumber() const { return number % static_cast<int>(Faces.size()); }
    int Level() const;
    void AddHonours(engine::Json& profile) const;
    // Always the same number for the same question, from 0 to below the limit.
    int Draw(std::uint32_t question, int limit) const;
};

}  // namespace services
