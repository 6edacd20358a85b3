#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

enum class PageTie { Top, Bottom, Both };

// A window narrower than 9:16 shows more than the page's height. This keeps its object at the distance from the upper
// or lower edge that it has at 9:16, or lets a card or list grow towards both: <TiedToPage edge="both"/>.
class TiedToPage : public engine::Component {
public:
    // What the window adds above, and as much below, in page units.
    static float Spare(const engine::SceneObject& object);

    void DescribeFields(engine::FieldList& fields) override { fields("edge", m_tie); }
    void OnEnabled() override { Follow(); }
    void OnFrame() override { Follow(); }

private:
    void Follow();

    PageTie m_tie = PageTie::Top;
    float m_spare = 0;  // taken so far
};

}  // namespace kickvane
