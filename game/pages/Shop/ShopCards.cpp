#include "game/pages/Shop/ShopCards.h"

#include "engine/ui/Layout.h"
#include "game/pages/Shop/ShopBaseGUI.h"
#include "game/pages/Shop/ShopResourceData.h"

namespace kickvane {

using engine::SceneObject;

SceneObject* ShopCards::Next(std::string_view name, const std::string& thing) {
    const auto shows = [&](const SceneObject& card) {
        const auto* order = card.Get<ShopResourceData>();
        return (order ? order->ItemId() : "") == thing;
    };
    int place = m_count;
    while (place < m_table.ChildCount() && !shows(*m_table.ChildAt(place))) ++place;
    SceneObject* card = m_table.ChildAt(place);
    if (!card) card = ShopBaseGUI::MakeCard(name, m_table);
    if (card) card->SetSiblingIndex(m_count++);
    return card;
}

void ShopCards::Finish() {
    while (SceneObject* card = m_table.ChildAt(m_count)) card->Destroy();
    if (auto* layout = m_table.Get<engine::Layout>()) layout->Reposition();
}

}  // namespace kickvane
