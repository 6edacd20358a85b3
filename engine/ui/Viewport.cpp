#include "engine/ui/Viewport.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Canvas.h"

namespace engine {

ENGINE_WIDGET(Viewport, "viewport");

void Viewport::OnStart() {
    m_camera = Object().GetInChildren<Camera>(true);
    if (m_camera) m_camera->SetEnabled(false);  // or it would draw over the whole window as well
}

void Viewport::DrawWorld(Canvas& canvas, const Rect& place, const std::optional<Rect>& clip) {
    if (m_camera) canvas.DrawWorld(*m_camera, place, clip);
}

}  // namespace engine
