#include "game/pitch/Cameras/CameraPinchZoom.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/input/Input.h"
#include "engine/tasks/Waits.h"
#include "game/pitch/Cameras/CameraPivotRotation.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(CameraPinchZoom);

void CameraPinchZoom::DescribeFields(FieldList& fields) { fields("defaultZoom", m_defaultAmount); }
void CameraPinchZoom::OnStart() { FindAnchors(); }

void CameraPinchZoom::FindAnchors() {
    m_near = Object().Parent()->Child("CameraZoomMax");
    m_far = Object().Parent()->Child("CameraZoomMin");
}

void CameraPinchZoom::MoveTowards(const SceneObject& target, float share) {
    Object().SetPosition(Lerp(Object().Position(), target.Position(), share));
    Object().SetRotation(Slerp(Object().Rotation(), target.Rotation(), std::clamp(share, 0.0F, 1.0F)));
}

void CameraPinchZoom::SetDefaultZoom() {
    FindAnchors();
    Object().SetPosition(m_far->Position());
    Object().SetRotation(m_far->Rotation());
    MoveTowards(*m_near, m_defaultAmount);
}

void CameraPinchZoom::OnFrame() {
    const std::vector<Finger>& fingers = Input::Fingers();
    if (fingers.size() < 2) {
        m_zoom = Zoom::None;  // or the next would begin as fast as this one ended
        Require<CameraPivotRotation>().SetEnabled(true);
        SetEnabled(false);
        return;
    }
    if (fingers.size() > 2) return;
    const Finger &a = fingers[0], &b = fingers[1];
    if (a.phase == Finger::Phase::Moved && b.phase == Finger::Phase::Moved)
        Pinch(Distance(a.position, b.position) - Distance(a.position - a.moved, b.position - b.moved));
}

void CameraPinchZoom::Pinch(float change) {
    const Zoom wanted = change >= 0 ? Zoom::ZoomIn : Zoom::ZoomOut;
    if (m_zoom != wanted) {
        m_zoom = wanted;
        m_amount = 0;
    }
    m_amount += std::abs(change) * Clock::FrameSeconds() * 0.25F;
    MoveTowards(wanted == Zoom::ZoomIn ? *m_near : *m_far, m_amount);
}

Task<> CameraPinchZoom::FadeTo(SceneObject* target, float seconds) {
    const Ref<SceneObject> goal = target;
    for (float share = 0; share < 1 && goal; share += Clock::FrameSeconds() / std::max(seconds, 0.01F)) {
        MoveTowards(*goal, share);
        co_await NextFrame();
    }
}

}  // namespace kickvane
