#include "engine/core/EnumNames.h"
#include "engine/core/Text.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Basics/JsonLists.h"

namespace kickvane {

using namespace engine;

// By name, or by number as a text.
template <typename Enum>
static Enum Named(const Json& text) {
    if (const auto member = EnumNamed<Enum>(text.Text())) return *member;
    const auto number = static_cast<Enum>(ToInt(text.Text(), -1));
    if (!EnumName(number).empty()) return number;
    throw JsonError(format("'{}' is none of the names that can stand here", text.Text()));
}

Json JsonSerializer::SerializeBoosters(const BoostersMNG& boosters) {
    Json owned = Json::List(), slots = Json::List(), states = Json::List();
    for (const auto& [type, booster] : boosters.OwnedBoosters) {
        Json element = Json::Object().Set("Booster", EnumName(type)).Set("Amount", booster.Amount);
        if (booster.IsTimeBooster)
            element.Set("TimeBuy", booster.TimeBuy.Text()).Set("MaxTime", booster.MaxTime.Text());
        owned.Add(std::move(element));
    }
    for (const auto& [socket, type] : boosters.Slots)
        slots.Add(Json::Object().Set("Slot", EnumName(socket)).Set("Booster", EnumName(type)));
    for (const auto& [socket, state] : boosters.SlotsState)
        states.Add(Json::Object().Set("Slot", EnumName(socket)).Set("State", EnumName(state)));
    return Json::Object()
        .Set("Boosters", std::move(owned))
        .Set("Slots", std::move(slots))
        .Set("SlotsState", std::move(states));
}

OrderedMap<Boosters::Type, Boosters> JsonSerializer::DeserializeBoosters(const Json& list) {
    OrderedMap<Boosters::Type, Boosters> owned;
    for (const Json& element : list.Items()) {
        const int amount = ToInt(element["Amount"].Text(), -1);
        if (amount < 0) throw JsonError("A tactic has no amount");
        Boosters booster(Named<Boosters::Type>(element["Booster"]), amount);
        if (element.Has("TimeBuy")) {
            booster.IsTimeBooster = true;
            booster.TimeBuy = DateOf(element["TimeBuy"]);
            booster.MaxTime = DateOf(element["MaxTime"]);
        }
        if (owned.Has(booster.BoosterType)) throw Repeated(element["Booster"]);
        owned[booster.BoosterType] = booster;
    }
    return owned;
}

std::map<BoosterSlot::Sockets, Boosters::Type> JsonSerializer::DeserializeSlots(const Json& list) {
    std::map<BoosterSlot::Sockets, Boosters::Type> slots;
    for (const Json& element : list.Items())
        if (!slots.emplace(Named<BoosterSlot::Sockets>(element["Slot"]), Named<Boosters::Type>(element["Booster"]))
                 .second)
            throw Repeated(element["Slot"]);
    return slots;
}

std::map<BoosterSlot::Sockets, BoosterSlot::Type> JsonSerializer::DeserializeSlotsState(const Json& list) {
    std::map<BoosterSlot::Sockets, BoosterSlot::Type> states;
    for (const Json& element : list.Items())
        if (!states.emplace(Named<BoosterSlot::Sockets>(element["Slot"]), Named<BoosterSlot::Type>(element["State"]))
                 .second)
            throw Repeated(element["Slot"]);
    return states;
}

}  // namespace kickvane
