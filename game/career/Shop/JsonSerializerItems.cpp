// Things of the catalogue that the player holds. Every element names its item and count under names that end with its
// position, and the reader writes the counts into the shop's own records.
#include "engine/core/Text.h"
#include "engine/storage/Settings.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Shop/BebidasMNG.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/World/JsonSerializer.h"

namespace kickvane {

using engine::Json;

namespace {

template <typename Item>
Json WriteTable(const ComprableTable<Item>& table, const char* nameKey, const std::string& current) {
    Json list = Json::List();
    for (int place = 0; const auto& [name, item] : table) {
        Json element = Json::Object()
                           .Set(engine::format("{}{}", nameKey, place), name)
                           .Set(engine::format("durRest{}", place), item->DurRest());
        if (!current.empty() && name == current) element.Set("Equipped", current);
        list.Add(std::move(element));
        ++place;
    }
    return list;
}

// Gives the name of the one in use; empty when it is worn out.
template <typename Item>
std::string ReadTable(const Json& list, const ComprableTable<Item>& table, const char* nameKey) {
    std::string current;
    for (int place = 0; const Json& element : list.Items()) {
        const int left = element[engine::format("durRest{}", place)].Int();
        if (Item* item = table.Get(element[engine::format("{}{}", nameKey, place)].Text())) {
            item->SetDurRest(std::max(0, left));
            // One that the tables lacked when he took another is marked too, behind it.
            if (element.Has("Equipped") && left >= 1 && current.empty()) current = element["Equipped"].Text();
        }
        ++place;
    }
    return current;
}

}  // namespace

Json JsonSerializer::SerializeAgentes(const AgentePersonalMNG& agentes) {
    return WriteTable(agentes.getAgente(), "Agent", agentes.getCurrentAgente());
}
void JsonSerializer::DeserializeAgente(const Json& node) {
    auto& agents = AgentePersonalMNG::Required();
    agents.setAgentesDictionaryAndCurrentAgente(ReadTable(node, agents.getAgente(), "Agent"));
}

Json JsonSerializer::SerializeEntrenadores(const EntrenadorPersonalMNG& entrenadores) {
    return WriteTable(entrenadores.getEntrenador(), "Trainer", entrenadores.getCurrentTrainer());
}
void JsonSerializer::DeserializeEntrenador(const Json& node) {
    auto& trainers = EntrenadorPersonalMNG::Required();
    trainers.setEntrenadoresDictionaryAndCurrentEntrenador(ReadTable(node, trainers.getEntrenador(), "Trainer"));
}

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
