#include "engine/ui/Viewport.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Canvas.h"

namespace engine {

ENGINE_WIDGET(Viewport, "viewport");

void Viewport::DescribeFields(FieldList& fields) {
    Widget::DescribeFields(fields);
    fields.Optional("camera", m_camera);
}

void Viewport::OnStart() { SetCamera(m_camera ? m_camera.Get() : Object().GetInChildren<Camera>(true)); }

void Viewport::SetCamera(Camera* camera) {
    m_camera = camera;
    if (camera) camera->SetEnabled(false);  // or it would draw over the whole window as well
}

void Viewport::DrawWorld(Canvas& canvas, const Rect& place, const std::optional<Rect>& clip) {
    if (m_camera) canvas.DrawWorld(*m_camera, place, clip);
}

}  // namespace engine
