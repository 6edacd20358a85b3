#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Line;
}

namespace kickvane {

// The finger's way over the grass, while the user swipes.
class SwipeTrail : public engine::Component {
public:
    void InitSwipeTrail();
    void InitDebugTrail();  // fades in
    void AddSwipePoint(engine::Vector3 point);
    void FadeTo(float alpha, float seconds);

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    void Show(float alpha);

    engine::Ref<engine::Line> m_line;
    float m_alpha = 0, m_fromAlpha = 0, m_toAlpha = 0, m_fadeSeconds = 0, m_faded = 0;
};

}  // namespace kickvane
