#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kickvane {

// Spreads the blocks of a menu page over windows that are taller than the page: <TallPage blocks="Match;Offers;Own"/>,
// from the top down. Neighbours that lie less than `apart` below one another stay together.
class TallPage : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;
    void OnFrame() override;

private:
    void Spread(float room);
    std::vector<engine::Ref<engine::SceneObject>> m_blocks;
    std::vector<int> m_rows;  // of each block, from the top, from 1
    float m_room = 0, m_apart = 60;
};

}  // namespace kickvane
