#pragma once

#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "game/career/Rewards/OfferPack.h"

namespace kickvane {

// Packs that a server would offer together. Nobody sends any.
struct OnlinePack {
    std::string Title, Description, Theme;
    int MinVersion = 0;
    engine::DateTime StartDate, EndDate;  // UTC
    std::vector<OfferPack> Packs;

    static bool IsActive() { return false; }
    static bool IsInLessThan24h() { return false; }
    static bool AllOwned() { return true; }
    static bool VersionCheck() { return false; }
};

}  // namespace kickvane
