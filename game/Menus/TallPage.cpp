/*
 * Groups a page's blocks into rows once at the start, then checks the seen height in each frame
 * and shifts the blocks when the room beyond the page changes.
 */
#include "game/Menus/TallPage.h"

#include "engine/ui/Page.h"
#include "engine/ui/Widget.h"

namespace kickvane {

ENGINE_COMPONENT(TallPage);

void TallPage::DescribeFields(engine::FieldList& fields) {
    fields("blocks", m_blocks);
    fields("apart", m_apart);
}

void TallPage::OnStart() {
    // So high that the first block lies far below it and opens row 1.
    float last = 1e9F;
    for (const auto& block : m_blocks) {
        const float middle = block ? engine::BoundsOf(*block, Object(), true).Centre().y : last;
        const int row = m_rows.empty() ? 0 : m_rows.back();
        m_rows.push_back(last - middle > m_apart ? row + 1 : row);
        last = middle;
    }
}

void TallPage::OnFrame() {
    const engine::Page* page = engine::Page::Of(Object());
    const float room = page ? page->SeenSize().y - engine::Page::Height : 0;
    if (room == m_room) return;
    // Only the change is spread, on top of where the blocks stand.
    Spread(room - m_room);
    m_room = room;
}

void TallPage::Spread(float room) {
    // Two rows make three gaps: with 300 of room, row 1 moves up by 50 and row 2 down by 50.
    const float gaps = m_rows.empty() ? 1 : static_cast<float>(m_rows.back()) + 1;
    for (std::size_t i = 0; i < m_blocks.size(); ++i)
        if (engine::SceneObject* block = m_blocks[i])
            block->SetLocalPosition(block->LocalPosition() +
                                    engine::Up * (room * (0.5F - static_cast<float>(m_rows[i]) / gaps)));
}

}  // namespace kickvane
