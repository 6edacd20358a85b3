// Experience boosters, the shop's lists, and timers.
#include <set>

#include "game/career/Shop/Comprable.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Shop/XPBooster.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Basics/JsonLists.h"

namespace kickvane {

using namespace engine;

Json JsonSerializer::SerializeXPBooster(const XPBooster::List& boosters) {
    Json list = Json::List();
    for (const auto& booster : boosters)
        list.Add(Json::Object()
                     .Set("NameBooster", booster->NameBooster)
                     .Set("CurrentMatchDuration", booster->CurrentMatchDuration)
                     .Set("IsEquipped", booster->IsEquipped));
    return list;
}

XPBooster::List JsonSerializer::DeserializeXPBooster(const Json& node) {
    XPBooster::List boosters;
    for (const Json& element : node.Items()) {
        boosters.push_back(std::make_shared<XPBooster>(element["NameBooster"].Text()));
        boosters.back()->CurrentMatchDuration = element["CurrentMatchDuration"].Int();
        boosters.back()->IsEquipped = element["IsEquipped"].Flag();
    }
    return boosters;
}

Json JsonSerializer::SerializeEnergyBuff(const DrinksManager& drinks) {
    return Json::Object()
        .Set("EnergyEffectEnd", drinks.EnergyBuffEnd().Text(true))
        .Set("LastTimeChecked", drinks.LastTimeChecked.Text(true));
}

void JsonSerializer::DeserializeEnergyBuff(const Json& node) {
    auto& drinks = DrinksManager::Required();
    if (node.Has("EnergyEffectEnd")) drinks.SetEnergyBuffEnd(DateOf(node["EnergyEffectEnd"]));
    if (node.Has("LastTimeChecked")) drinks.LastTimeChecked = DateOf(node["LastTimeChecked"]);
}

Json JsonSerializer::SerializeUnlockedProducts(const std::vector<UnlockedItem>& items) {
    Json list = Json::List();
    for (const UnlockedItem& item : items)
        list.Add(Json::Object()
                     .Set("CurrentCondition", item.CurrentCondition)
                     .Set("ItemID", item.ItemId)
                     .Set("ExpireTime", item.ExpireTime.Text(true))
                     .Set("CurrentStock", item.CurrentStock));
    return list;
}

void JsonSerializer::DeserializeUnlockedItems(const Json& node) {
    std::vector<UnlockedItem> items;
    std::set<std::string_view> known;  // each becomes a card in the shop
    for (const Json& element : node.Items()) {
        if (!known.insert(element["ItemID"].Text()).second) continue;
        items.push_back({.CurrentCondition = element["CurrentCondition"].Int(),
                         .CurrentStock = element["CurrentStock"].Int(),
                         .ExpireTime = DateOf(element["ExpireTime"]),
                         .ItemId = element["ItemID"].Text()});
    }
    ShopMNG::Required().SetUnlockedProductList(std::move(items));
}

Json JsonSerializer::SerializeDailyPurchasedProducts(const OrderedMap<std::string, int>& purchases) {
    Json list = Json::List();
    for (const auto& [name, count] : purchases)
        list.Add(Json::Object().Set("ItemID", name).Set("PurchaseCount", count));
    return Json::Object()
        .Set("LastPurchaseDate", ShopMNG::Required().LastTimeChecked().Text(true))
        .Set("PurchasedProducts", std::move(list));
}

void JsonSerializer::DeserializePurchasedItems(const Json& node) {
    ShopMNG& shop = ShopMNG::Required();
    shop.SetLastTimeChecked(DateOf(node["LastPurchaseDate"]));
    OrderedMap<std::string, int> purchases;
    for (const Json& element : node["PurchasedProducts"].Items()) {
        const std::string& name = element["ItemID"].Text();
        Comprable* item = shop.FindComprable(name);
        if (!item || item->IsStaticPrice()) continue;
        if (purchases.Has(name)) throw Repeated(element["ItemID"]);
        purchases[name] = element["PurchaseCount"].Int();
        item->SetCurrentPurchases(purchases[name]);
    }
    shop.SetPurchasedProducts(std::move(purchases));
}

Json JsonSerializer::SerializeEnergyRecovery(const std::string& time) { return Json::Object().Set("Time", time); }
std::string JsonSerializer::DeserializeEnergyRecovery(const Json& node) { return node["Time"].Text(); }

Json JsonSerializer::SerializeRewards(const std::array<std::string, 2>& texts) {
    return Json::Object().Set("Quick", texts[0]).Set("Slow", texts[1]);
}

std::array<std::string, 2> JsonSerializer::DeserializeRewards(const Json& node) {
    return {node["Quick"].Text(), node["Slow"].Text()};
}

}  // namespace kickvane
