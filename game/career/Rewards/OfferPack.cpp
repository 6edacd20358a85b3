#include "game/career/Rewards/OfferPack.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/LimitWait.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/ui/Localization.h"
#include "game/career/Rewards/PackPrices.h"
#include "game/career/Rewards/PriceTextFormatter.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/LujoMNG.h"

namespace kickvane {

using engine::DateTime;

std::optional<OfferPack> OfferPack::Read(const engine::Json& row) {
    const auto refuse = [](const std::string& pack, const char* fault) -> std::optional<OfferPack> {
        engine::LogError("The pack '{}' {}", pack, fault);
        return std::nullopt;
    };
    OfferPack pack{.Id = row["Id"].Text(),
                   .Premium = row["Premium"].Flag(),
                   .Level = row["Level"].Int(),
                   .Duration = row["Duration"].Int(),
                   .StoreID = row["StoreId"].Text(),
                   .IosId = row["IosId"].Text(),
                   .OldPriceItemID = row["OldPriceItemID"].Text(),
                   .TitleKey = row["TitleKey"].Text(),
                   .Percent = row["Percent"].Text().empty() ? "80" : row["Percent"].Text()};
    if (pack.Id.empty()) return refuse(pack.Id, "has no id");
    if (!row["Start"].Text().empty()) {
        const auto start = DateTime::Parse(row["Start"].Text()), end = DateTime::Parse(row["End"].Text());
        if (!start || !end) return refuse(pack.Id, "has no readable dates");
        pack.Start = *start;
        pack.ExpirationDate = *end;
        pack.Initialized = true;
    }
    if (!row["Content"].IsNone() && !row["Content"].IsList()) return refuse(pack.Id, "has no list of contents");
    for (const engine::Json& content : row["Content"].Items())
        pack.Content.push_back({content["ItemType"].Text(), content["ItemValue"].Text()});
    pack.LocalizedPrice = PackPriceOf(pack.StoreID);
    return pack;
}

bool OfferPack::HasOwnedGoods() const {
    return std::ranges::any_of(Content, [](const PackContent& content) {
        const ComprableItemLuxury* good = LujoMNG::Required().Find(content.ItemValue);
        return good && good->DurRest() > 0;
    });
}

std::string OfferPack::LocalizedName() const {
    if (!TitleKey.empty()) return engine::Localized(TitleKey);
    return Premium ? engine::Localized("K_SpecialOffer")
                   : engine::format("{} {}", engine::Localized("K_LevelPack"), Level);
}

std::string OfferPack::LocalizedOldPrice() const {
    return PriceTextFormatter::DeriveOriginalPriceFromDiscount(LocalizedPrice, Percent);
}

// The dearest first for who never bought one, else those for buyers, from the smallest on.
int OfferPack::CompareTo(const OfferPack& other, bool premiumUser) const {
    if (Premium != other.Premium) return Premium == premiumUser ? -1 : 1;
    return premiumUser ? Level - other.Level : other.Level - Level;
}

void OfferPack::Initialize() {
    Start = engine::Clock::UtcNow();
    ExpirationDate = Start + engine::TimeSpan::Hours(Duration);
    Initialized = true;
}

bool OfferPack::CheckExpiration() {
    if (Duration > 0) engine::LimitWait(ExpirationDate, engine::TimeSpan::Hours(Duration));
    if (Initialized) Expired = engine::Clock::UtcNow() > ExpirationDate;
    return Expired;
}

std::string OfferPack::ToString() const {
    const auto flag = [](bool value) { return value ? "True" : "False"; };
    return engine::format("Pack ID: {} - Expired: {} - Initialized: {} LocalizedPrice: {}", Id, flag(Expired),
                          flag(Initialized), LocalizedPrice);
}

}  // namespace kickvane
