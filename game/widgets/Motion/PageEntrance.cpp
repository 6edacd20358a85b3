#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/scene/Component.h"

namespace kickvane {

namespace {
constexpr float Seconds = 0.22F, Depth = 70;
}

// Lets a page rise into view whenever it is shown. Lies on the page's background, which stays where it is.
class PageEntrance : public engine::Component {
public:
    void OnEnabled() override {
        m_left = Seconds;
        MoveTo(Depth);
    }

    void OnFrame() override {
        if (m_left <= 0) return;
        m_left = std::max(m_left - engine::Clock::RealFrameSeconds(), 0.0F);
        const float part = m_left / Seconds;
        MoveTo(Depth * part * part);
    }

    void OnDisabled() override { MoveTo(0); }

private:
    // By steps, so that others may move the page meanwhile.
    void MoveTo(float depth) {
        engine::SceneObject* page = Object().Parent();
        if (!page || depth == m_depth) return;
        const engine::Vector3 step = engine::Up * (m_depth - depth);
        page->SetLocalPosition(page->LocalPosition() + step);
        Object().SetLocalPosition(Object().LocalPosition() - step);
        m_depth = depth;
    }

    float m_left = 0;   // seconds
    float m_depth = 0;  // page units below its place
};

ENGINE_COMPONENT(PageEntrance);

}  // namespace kickvane
