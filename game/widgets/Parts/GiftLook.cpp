#include "game/widgets/Parts/GiftLook.h"

#include <array>
#include <functional>
#include <unordered_map>

#include "engine/core/Text.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Shop/Comprable.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ShopMNG.h"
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

int UpperEnd(const std::string& amount) { return engine::ToInt(engine::Split(amount, '-').back()); }

// "1 gem", "1,500–2,500 coins"
std::string AmountText(const std::string& amount, const char* unit) {
    std::string text;
    for (const std::string& end : engine::Split(amount, '-'))
        text += (text.empty() ? "" : "–") + engine::LocalizedNumber(engine::ToInt(end));
    return engine::format("{} {}", text, Localized(unit));
}

// The larger the amount, the larger the heap.
std::string Heap(int amount, const std::array<std::pair<int, const char*>, 4>& heaps) {
    std::string sprite;
    for (const auto& [least, name] : heaps)
        if (amount >= least) sprite = name;
    return sprite;
}

GiftLook Coins(const std::string& value) {
    const int amount = UpperEnd(value);
    return {.sprite = Heap(
                amount, {{{0, "Item_Coin_03"}, {400, "Item_Coin_04"}, {1500, "Item_Coin_06"}, {4000, "Item_Coin_07"}}}),
            .name = AmountText(value, "K_Coins"),
            .paint = "yellow"};
}
GiftLook Gems(const std::string& value) {
    const int amount = UpperEnd(value);
    return {
        .sprite = Heap(amount, {{{0, "Item_Gem_01"}, {2, "Item_Gem_02"}, {10, "Item_Gem_03"}, {40, "Item_Gem_04"}}}),
        .name = AmountText(value, amount == 1 ? "K_Gem" : "K_Gems")};
}
GiftLook EnergyPieces(const std::string& value) {
    return {.sprite = "Item_Energy",
            .name = engine::format("{} {}", engine::ToInt(value), Localized("K_Energy")),
            .paint = "green"};
}
GiftLook EndlessEnergy(const std::string& minutes) {
    return {.sprite = "Item_Energy_24",
            .name = engine::format("{} ({})", Localized("K_Energy_24"),
                                   engine::TimeSpan::Minutes(engine::ToInt(minutes)).ClockText()),
            .paint = "green"};
}
GiftLook Tactic(const std::string& name) {
    const auto type = Boosters::FromName(name);
    if (!type) return {};
    return WithRarity({.sprite = Boosters::GetBoosterSpriteName(*type), .name = Localized("K_" + name)},
                      static_cast<int>(Boosters::GetBoosterRarity(*type)));
}
GiftLook Experience(const std::string& name) {
    return {.sprite = XPBooster::FromItemIDSToNameSprite(name),
            .name = engine::format("{} {}", Localized("K_XPBoosts"), XPBooster::FromItemIDSToKLabel(name)),
            .tag = Localized("K_XPBoostsInfo"),
            .paint = "green"};
}

int StarsOf(const std::string& helper) { return helper.ends_with("Exp") ? 3 : helper.ends_with("Pro") ? 2 : 1; }

// Of the shop's catalogue.
GiftLook Thing(const std::string& kind, const std::string& name) {
    const bool isLook = kind == "Appearance";
    const Comprable* thing =
        ShopMNG::Required().FindComprable(isLook ? CrateLocalRewardFlow::AppearanceKey(name) : name);
    if (!thing) return {};
    GiftLook look{.sprite = (isLook ? "Item_C_" : "") + thing->SpriteName(), .name = thing->ItemLocalization()};
    if (kind == "Agent" || kind == "Trainer") look.stars = StarsOf(name);
    if (kind == "Luxury") look.paint = "yellow";
    const auto* boots = dynamic_cast<const ComprableItemWearable*>(thing);
    return boots ? WithRarity(look, boots->Category() - 1) : look;
}

using Describe = std::function<GiftLook(const std::string&)>;
const std::unordered_map<std::string, Describe>& Kinds() {
    static const std::unordered_map<std::string, Describe> kinds{{"Coins", Coins},
                                                                 {"Gems", Gems},
                                                                 {"Energypieces", EnergyPieces},
                                                                 {"EnergyPieces", EnergyPieces},
                                                                 {"Energy24", EndlessEnergy},
                                                                 {"Tacticbooster", Tactic},
                                                                 {"Boosterxp", Experience},
                                                                 {"Xpbooster", Experience}};
    return kinds;
}

}  // namespace

GiftLook GiftLook::Of(const std::string& kind, const std::string& value) {
    const auto described = Kinds().find(kind);
    return described == Kinds().end() ? Thing(kind, value) : described->second(value);
}
GiftLook GiftLook::Of(const std::string& entry) {
    const auto parts = engine::Split(entry + ",", ',');
    return Of(parts[0], parts[1]);
}
GiftLook GiftLook::Offered(const std::string& entry) {
    GiftLook look = Of(CrateLocalRewardFlow::Exchanged(entry));
    const auto parts = engine::Split(entry + ",", ',');
    if (parts[0] == "Appearance" && CrateLocalRewardFlow::HasAppearance(parts[1]))
        look.name = Localized("K_Offer_Owned");
    return look;
}

}  // namespace kickvane
