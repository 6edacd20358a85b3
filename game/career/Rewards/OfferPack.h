#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/storage/Json.h"
#include "game/career/Rewards/PackContent.h"

namespace kickvane {

// A bundle of things that is offered for a while, for real money.
struct OfferPack {
    std::string Id, OnlineId;
    bool Premium = false;                    // only for players who bought something
    int Level = 0;                           // from which it is offered
    int Duration = 0;                        // hours
    engine::DateTime Start, ExpirationDate;  // UTC
    std::string StoreID, IosId, OldPriceItemID, TitleKey;
    std::string Percent;
    std::string LocalizedPrice;  // empty when the store doesn't sell it
    std::vector<PackContent> Content;
    bool Expired = false, Owned = false;
    bool Initialized = false;  // its time runs, or did

    // A row of the table; none, and the reason is logged, when it can't be read.
    static std::optional<OfferPack> Read(const engine::Json& row);

    bool IsStarter() const { return Id.contains("STARTER_PACK"); }
    bool HasOwnedGoods() const;  // that still last: the shop repairs them for less
    std::string LocalizedName() const;
    std::string LocalizedOldPrice() const;

    // Below 0 when it is offered before the other.
    int CompareTo(const OfferPack& other, bool premiumUser) const;

    void Initialize();       // its time runs from now on
    bool CheckExpiration();  // and remembers it
    std::string ToString() const;
};

}  // namespace kickvane
