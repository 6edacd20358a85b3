#pragma once

#include <algorithm>
#include <string>

#include "engine/core/Text.h"
#include "engine/storage/Json.h"
#include "game/career/Shop/ShopMNG.h"

// Boots, agents and trainers as records. Every element names its item and the matches that are left under names that
// end with its position, and the reader writes the counts into the shop's own records.
namespace kickvane {

template <typename Item>
engine::Json WriteTable(const ComprableTable<Item>& table, const char* nameKey, const std::string& current) {
    engine::Json list = engine::Json::List();
    for (int place = 0; const auto& [name, item] : table) {
        engine::Json element = engine::Json::Object()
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
std::string ReadTable(const engine::Json& list, const ComprableTable<Item>& table, const char* nameKey) {
    std::string current;
    for (int place = 0; const engine::Json& element : list.Items()) {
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

}  // namespace kickvane
