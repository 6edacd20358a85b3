#pragma once

#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

namespace kickvane {

// Lists the shop's cards in a table, from the first to the last. The card of a thing that was listed before stays, so
// that nobody's finger, and nothing that flies from it, loses it:
//     ShopCards cards(table);
//     for (...) cards.Next("Container_Crate");
//     cards.Finish();
class ShopCards {
public:
    explicit ShopCards(engine::SceneObject& table) : m_table(table) {}
    // To be filled by the caller. None, after an error line, when the template can't be loaded.
    engine::SceneObject* Next(std::string_view name, const std::string& thing = "");
    // Takes away what is listed no more.
    void Finish();

private:
    engine::SceneObject& m_table;
    int m_count = 0;
};

}  // namespace kickvane
