#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kickvane {

// Shares one line of a page among those of its tiles that are shown: <TileRow tiles="Bank;Offers/Starter"/>. They slide
// to their new places and widths when one comes or goes; one that comes springs up when its place is free.
class TileRow : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override;
    void OnEnabled() override;
    void OnLateFrame() override;

private:
    std::vector<engine::Ref<engine::SceneObject>> m_tiles;
    std::vector<bool> m_shown;
    float m_least = 0;  // a tile with less room than this is shown smaller instead of narrower
    float m_width = 1064, m_gap = 16, m_left = 0;  // seconds until all are in place
};

}  // namespace kickvane
