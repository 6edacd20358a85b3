#include "game/pitch/Ball/SwipeTrail.h"

#include "engine/core/Clock.h"
#include "engine/core/Color.h"
#include "engine/graphics/Trail.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(SwipeTrail);

namespace {
constexpr float Width = 1.5F, OverGrass = 0.15F, Spacing = 1.2F;
constexpr float Opacity = 0.7F;
}  // namespace

// Its points lie on the pitch, whatever the ball does.
void SwipeTrail::OnCreated() {
    SceneObject* object = SceneObject::Make("SwipeTrail");
    object->SetActive(false);
    m_line = object->Add<Line>();
    m_line->SetWidth(Width);
}
void SwipeTrail::OnDestroyed() {
    if (m_line) m_line->Object().Destroy();
}

void SwipeTrail::Show(float alpha) {
    m_alpha = alpha;
    if (!m_line) return;
    m_line->SetColor(White.WithAlpha(alpha));
    m_line->Object().SetActive(alpha > 0);
}

void SwipeTrail::InitSwipeTrail() {
    if (m_line) m_line->Points().clear();
    m_fadeSeconds = 0;
    Show(Opacity);
}

void SwipeTrail::InitDebugTrail() {
    InitSwipeTrail();
    Show(0);
    FadeTo(Opacity, 1);
}

void SwipeTrail::AddSwipePoint(Vector3 point) {
    if (!m_line) return;
    point.y += OverGrass;
    std::vector<Vector3>& points = m_line->Points();
    if (points.size() > 1 && Distance(points[points.size() - 2], point) < Spacing)
        points.back() = point;  // the head follows the finger
    else
        points.push_back(point);
}

void SwipeTrail::FadeTo(float alpha, float seconds) {
    m_fromAlpha = m_alpha;
    m_toAlpha = alpha;
    m_fadeSeconds = seconds;
    m_faded = 0;
}

void SwipeTrail::OnFrame() {
    if (m_fadeSeconds <= 0) return;
    m_faded += Clock::RealFrameSeconds();
    Show(Lerp(m_fromAlpha, m_toAlpha, m_faded / m_fadeSeconds));
    if (m_faded >= m_fadeSeconds) m_fadeSeconds = 0;
}

}  // namespace kickvane
