#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>

#include "engine/storage/Json.h"

namespace services {

// An invented player of the ranking. All that is known of him follows from where and when he first appeared, so that
// nobody has to keep it: name, looks, and how many goals he scores in any week.
struct RankedPlayer {
    int league = 0, place = 0, firstWeek = 0;

    // "2-17-104530"
    std::string Id() const;
    static std::optional<RankedPlayer> Find(const std::string& id);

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

    std::string Name() const;
    int Nation() const;
    std::string Photo() const;  // where it can be had; some have put up none
    // Up to this part of the week, from 0 to 1.
    int Goals(int week, double part) const;
    // What others see of him, by the names of the game's public profile.
    engine::Json Profile(int week) const;

private:
    int FaceNumber() const;
    // Always the same number for the same question, from 0 to below the limit.
    int Draw(std::uint32_t question, int limit) const;
};

}  // namespace services
