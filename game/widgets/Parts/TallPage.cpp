#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/Page.h"
#include "engine/ui/Widget.h"

namespace kickvane {

// Spreads the blocks of a menu page over windows that are taller than the page: <TallPage blocks="Match;Offers;Own"/>,
// from the top down. Neighbours that lie less than `apart` below one another stay together.
class TallPage : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override {
        fields("blocks", m_blocks);
        fields("apart", m_apart);
    }

    void OnStart() override {
        float last = 1e9F;
        for (const auto& block : m_blocks) {
            const float middle = block ? engine::BoundsOf(*block, Object(), true).Centre().y : last;
            const int row = m_rows.empty() ? 0 : m_rows.back();
            m_rows.push_back(last - middle > m_apart ? row + 1 : row);
            last = middle;
        }
    }

    void OnFrame() override {
        const engine::Page* page = engine::Page::Of(Object());
        const float room = page ? page->SeenSize().y - engine::Page::Height : 0;
        if (room == m_room) return;
        Spread(room - m_room);
        m_room = room;
    }

private:
    void Spread(float room) {
        const float gaps = m_rows.empty() ? 1 : static_cast<float>(m_rows.back()) + 1;
        for (std::size_t i = 0; i < m_blocks.size(); ++i)
            if (engine::SceneObject* block = m_blocks[i])
                block->SetLocalPosition(block->LocalPosition() +
                                        engine::Up * (room * (0.5F - static_cast<float>(m_rows[i]) / gaps)));
    }

    std::vector<engine::Ref<engine::SceneObject>> m_blocks;
    std::vector<int> m_rows;  // of each block, from the top, from 1
    float m_room = 0, m_apart = 60;
};

ENGINE_COMPONENT(TallPage);

}  // namespace kickvane
