#pragma once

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

    std::string Name() const;
    int Nation() const;
    // Up to this part of the week, from 0 to 1.
    int Goals(int week, double part) const;
    // What others see of him, by the names of the game's public profile.
    engine::Json Profile(int week) const;

private:
    // Always the same number for the same question, from 0 to below the limit.
    int Draw(std::uint32_t question, int limit) const;
};

}  // namespace services
