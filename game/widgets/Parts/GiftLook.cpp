#include "game/widgets/Parts/GiftLook.h"

#include <algorithm>
#include <array>

#include "engine/core/Text.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/XPBooster.h"
#include "game/career/Tactics/Boosters.h"

namespace kickvane {

using engine::Localized;

namespace {

struct Rarity {
    const char *key, *paint;
};
constexpr std::array<Rarity, 3> Rarities{{{"K_Common", "blue"}, {"K_Special", "orange"}, {"K_Epic", "purple"}}};

GiftLook WithRarity(GiftLook look, int rarity) {
    if (rarity < 0 || rarity >= static_cast<int>(Rarities.size())) return look;
    const Rarity& shown = Rarities[static_cast<std::size_t>(rarity)];
    look.tag = Localized(shown.key);
    look.paint = shown.paint;
    look.rarity = rarity;
    return look;
}

// "1 gem", "1,500–2,500 coins"
std::string AmountText(const Gift& gift, const char* unit) {
    const std::string most = gift.most > 0 ? "–" + engine::LocalizedNumber(gift.most) : "";
    return engine::format("{}{} {}", engine::LocalizedNumber(gift.amount), most, Localized(unit));
}

// The larger the amount, the larger the heap.
std::string Heap(int amount, const std::array<std::pair<int, const char*>, 4>& heaps) {
    std::string sprite;
    for (const auto& [least, name] : heaps)
        if (amount >= least) sprite = name;
    return sprite;
}

GiftLook Coins(const Gift& gift) {
    return {
        .sprite = Heap(std::max(gift.amount, gift.most),
                       {{{0, "Item_Coin_03"}, {400, "Item_Coin_04"}, {1500, "Item_Coin_06"}, {4000, "Item_Coin_07"}}}),
        .name = AmountText(gift, "K_Coins"),
        .paint = "yellow"};
}
GiftLook Gems(const Gift& gift) {
    const int most = std::max(gift.amount, gift.most);
    return {.sprite = Heap(most, {{{0, "Item_Gem_01"}, {2, "Item_Gem_02"}, {10, "Item_Gem_03"}, {40, "Item_Gem_04"}}}),
            .name = AmountText(gift, most == 1 ? "K_Gem" : "K_Gems")};
}
GiftLook EnergyPieces(const Gift& gift) {
    return {
        .sprite = "Item_Energy", .name = engine::format("{} {}", gift.amount, Localized("K_Energy")), .paint = "green"};
}
GiftLook EndlessEnergy(const Gift& gift) {
    return {
        .sprite = "Item_Energy_24",
        .name = engine::format("{} ({})", Localized("K_Energy_24"), engine::TimeSpan::Minutes(gift.amount).ClockText()),
        .paint = "green"};
}
GiftLook Tactic(const Gift& gift) {
    const auto type = Boosters::FromName(gift.name);
    if (!type) return {};
    return WithRarity({.sprite = Boosters::GetBoosterSpriteName(*type), .name = Localized("K_" + gift.name)},
                      static_cast<int>(Boosters::GetBoosterRarity(*type)));
}
GiftLook Experience(const Gift& gift) {
    return {.sprite = XPBooster::FromItemIDSToNameSprite(gift.name),
            .name = engine::format("{} {}", Localized("K_XPBoosts"), XPBooster::FromItemIDSToKLabel(gift.name)),
            .tag = Localized("K_XPBoostsInfo"),
            .paint = "green"};
}

int StarsOf(const std::string& helper) { return helper.ends_with("Exp") ? 3 : helper.ends_with("Pro") ? 2 : 1; }

// Of the shop's catalogue.
GiftLook Thing(const Gift& gift) {
    const Comprable* thing = gift.Thing();
    if (!thing) return {};
    const bool isLook = gift.kind == Gift::Kind::Appearance;
    GiftLook look{.sprite = (isLook ? "Item_C_" : "") + thing->SpriteName(), .name = thing->ItemLocalization()};
    if (gift.kind == Gift::Kind::Agent || gift.kind == Gift::Kind::Trainer) look.stars = StarsOf(gift.name);
    if (gift.kind == Gift::Kind::Luxury) look.paint = "yellow";
    const auto* boots = dynamic_cast<const ComprableItemWearable*>(thing);
    return boots ? WithRarity(look, boots->Category() - 1) : look;
}

}  // namespace

GiftLook GiftLook::Of(const Gift& gift) {
    switch (gift.kind) {
        case Gift::Kind::Coins:
            return Coins(gift);
        case Gift::Kind::Gems:
            return Gems(gift);
        case Gift::Kind::Energypieces:
            return EnergyPieces(gift);
        case Gift::Kind::Energy24:
            return EndlessEnergy(gift);
        case Gift::Kind::Tacticbooster:
            return Tactic(gift);
        case Gift::Kind::Boosterxp:
            return Experience(gift);
        default:
            return Thing(gift);
    }
}

GiftLook GiftLook::Offered(const Gift& gift) {
    const Gift now = CrateLocalRewardFlow::Exchanged(gift).front();
    GiftLook look = Of(now);
    if (now.wasHis && now.kind == Gift::Kind::Appearance) look.name = Localized("K_Offer_Owned");
    return look;
}

}  // namespace kickvane
