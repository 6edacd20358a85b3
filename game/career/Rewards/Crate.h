#pragma once

#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "game/career/Rewards/Gift.h"

namespace kickvane {

// A crate of the shop: three gifts, drawn by weight. Its gifts are named by one word each ("500Coins", "UpliftI").
class Crate {
public:
    enum class Type { BIG, ELITE, CHAMPION, ONLINE };
    // Names of the gifts by their kind, each once, in the order of the table.
    using Content = engine::OrderedMap<std::string, std::vector<std::string>>;

    Crate() = default;
    explicit Crate(Type type, int price = 0) : CrateType(type), Price(price) {}
    // Kind and name of the gift that a crate's bubble shows. Nothing fills it yet.
    static inline std::map<Type, std::pair<std::string, std::string>> CrateTypeAndHighlightContents;

    Type CrateType = Type::BIG;
    int Price = 0;  // gems

    std::string GetIdItemCrate() const { return IdOf(CrateType); }  // "BigCrate": also the name of its table
    static std::string IdOf(Type type);
    static std::optional<Type> FromIDCrateToTypeCrate(const std::string& id);
    static int GuaranteedTacticBoosters(const std::string& id);

    Content& CrateContent() const;
    std::optional<std::pair<std::string, std::string>> HighlightContent() const;
    void AddItemToCrateContent(const std::string& item, const std::string& kind);
    void AddItemToCrate(const std::string& item) { AddItemToCrateContent(item, GetRewardTypeKeyFromItemName(item)); }
    static void ClearAllCrateDisplayContent();

    // "Coins", "Luxury", "Tacticbooster" ...: the words of the reward code.
    static std::string GetRewardTypeKeyFromItemName(const std::string& item);
    static std::string GetTypeItemByNameItem(const std::string& item) { return GetRewardTypeKeyFromItemName(item); }
    static bool IsTacticBoosterItemName(const std::string& item);
    // The value in the reward code; a range of coins or gems stays one: "100-300".
    static std::string GetRealGifValueFromCrateItemValue(const std::string& kind, const std::string& item);
    static Gift GiftOf(const std::string& item);
    // Of drawn gifts.
    static std::string MakeRewardCode(const std::vector<std::pair<std::string, std::string>>& gifts);
};

}  // namespace kickvane
