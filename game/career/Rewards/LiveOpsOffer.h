#pragma once

#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/storage/Json.h"
#include "game/career/Rewards/PackContent.h"

namespace kickvane {

// One bundle of such an offer.
struct LiveOpsBundle {
    std::string ID, OldPriceID, PurchaseID;
    int Discount = 0;  // percent
    std::vector<PackContent> Content;

    LiveOpsBundle() = default;
    explicit LiveOpsBundle(const engine::Json& source);
};

// Bundles that a server offers for a while.
struct LiveOpsOffer {
    std::string Title, Description, Theme;
    int MinVersion = 0;
    engine::DateTime StartDate, EndDate;  // UTC
    std::vector<LiveOpsBundle> Bundles;

    LiveOpsOffer() = default;
    explicit LiveOpsOffer(const engine::Json& source);
};

}  // namespace kickvane
