// Things of the catalogue that the player holds.
#include "engine/core/Text.h"
#include "game/career/Shop/BebidasMNG.h"
#include "game/career/Shop/ComprableDrink.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Shop/WearTable.h"
#include "game/career/World/JsonSerializer.h"

namespace kickvane {

using engine::Json;

Json JsonSerializer::SerializeBotas(const ItemsMNG& items) {
    return WriteTable(items.getItems(), "Boots", items.getBotasUsingSlot());
}
void JsonSerializer::DeserializeBoots(const Json& node) {
    auto& items = ItemsMNG::Required();
    items.setBootsDictionaryAndCurrentBoots(ReadTable(node, items.getItems(), "Boots"));
}

Json JsonSerializer::SerializeLujos(const LujoMNG& lujo) {
    Json list = Json::List();
    for (int place = 0; const auto& [name, item] : lujo.getLuxuryItems()) {
        Json element = Json::Object()
                           .Set(engine::format("Name{}", place), name)
                           .Set(engine::format("durRest{}", place), item->DurRest());
        if (lujo.IsOwned(item)) element.Set("Owned", "true");
        list.Add(std::move(element));
        ++place;
    }
    return list;
}
void JsonSerializer::DeserializeLujo(const Json& node) {
    auto& luxury = LujoMNG::Required();
    for (int place = 0; const Json& element : node.Items()) {
        if (auto* item = luxury.getLuxuryItems().Get(element[engine::format("Name{}", place)].Text())) {
            item->SetDurRest(std::clamp(element[engine::format("durRest{}", place)].Int(), 0, item->DurMax()));
            if (item->DurRest() > 0 || element.Has("Owned")) luxury.AddOwnedLuxury(item, false);
        }
        ++place;
    }
}

Json JsonSerializer::SerializeDrinks(const BebidasMNG& bebidas) {
    Json list = Json::List();
    for (int place = 0; const auto& [name, drink] : bebidas.getBebidas()) {
        list.Add(Json::Object()
                     .Set(engine::format("Bebidas{}", place), name)
                     .Set(engine::format("Cantidad{}", place), drink->Amount()));
        ++place;
    }
    return Json::Object()
        .Set("DrinkList", std::move(list))
        .Set("TotalBought", bebidas.TotalBought())
        .Set("TotalDrunk", bebidas.TotalDrunk());
}
void JsonSerializer::DeserializeDrinks(const Json& node) {
    auto& drinks = BebidasMNG::Required();
    for (int place = 0; const Json& element : node["DrinkList"].Items()) {
        if (auto* drink = drinks.getBebidas().Get(element[engine::format("Bebidas{}", place)].Text()))
            drink->SetAmount(std::max(0, element[engine::format("Cantidad{}", place)].Int()));
        ++place;
    }
    drinks.SetTotals(node["TotalBought"].Int(), node["TotalDrunk"].Int());
}

}  // namespace kickvane
