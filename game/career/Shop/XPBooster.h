#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Ref.h"

namespace kickvane {

// Multiplies the experience of the next matches.
class XPBooster : public engine::Trackable {
public:
    // Matches of x1.5, x2 and x4: the names are older than these.
    static constexpr int DURATION_BOOSTERXP_X2 = 10;
    static constexpr int DURATION_BOOSTERXP_X4 = 10;
    static constexpr int DURATION_BOOSTERXP_X8 = 10;

    explicit XPBooster(std::string name);

    std::string NameBooster;
    float IncrementXP;
    int TotalMatchDuration;
    int CurrentMatchDuration;  // matches left
    bool IsEquipped = false;

    void UpdateXPBoosterDuration() { --CurrentMatchDuration; }

    static bool IsKind(const std::string& name);
    static float GetBoosterXPIncrement(const std::string& name);
    static int GetBoosterXPMatchDuration(const std::string& name);
    static std::string FromItemIDSToNameSprite(const std::string& name);  // empty for other names
    static std::string FromItemIDSToKLabel(const std::string& name);      // "x1.5", or "x1,5" where numbers have commas

    using List = std::vector<std::shared_ptr<XPBooster>>;
    static void SaveData(const List& boosters);
    static List LoadData(int profile);
};

}  // namespace kickvane
