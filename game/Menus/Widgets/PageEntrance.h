#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Lets a page rise into view whenever it is shown. Lies on the page's background, which stays where it is.
class PageEntrance : public engine::Component {
public:
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override { MoveTo(0); }

private:
    void MoveTo(float depth);

    float m_left = 0;   // seconds
    float m_depth = 0;  // page units below its place
};

}  // namespace kickvane
