#include "engine/graphics/Camera.h"

#include "engine/graphics/Screen.h"
#include "engine/graphics/World.h"

namespace engine {

ENGINE_COMPONENT(Camera);

namespace {

std::vector<Camera*>& List() {
    static std::vector<Camera*> cameras;
    return cameras;
}

}  // namespace

Found<Camera> Camera::Main() {
    Camera* first = nullptr;
    for (Camera* camera : List()) {
        if (camera->Object().Tag() == "MainCamera") return camera;
        if (!camera->m_target && !first) first = camera;
    }
    return first;
}

const std::vector<Camera*>& Camera::Running() { return List(); }

void Camera::DescribeFields(FieldList& fields) {
    fields("fieldOfView", m_fieldOfView);
    fields("near", m_near);
    fields("far", m_far);
    fields("flatSize", m_flatSize);
    fields("background", m_background);
}

void Camera::OnEnabled() { List().push_back(this); }
void Camera::OnDisabled() { std::erase(List(), this); }

void Camera::DrawNow() {
    if (!m_target || !Screen::CanDraw()) return;
    World::Draw(*this, *m_target);
    if (s_targetWork) s_targetWork(*this, *m_target);
    Screen::Renew();  // perhaps a page shows it
}

Matrix4 Camera::View() const {
    const SceneObject& object = Object();
    return Matrix4::Place(object.Position(), object.Rotation(), One3).Inverse();
}

Matrix4 Camera::Projection(float aspect) const {
    const float scale = Object().WorldScale().y;
    if (m_flatSize <= 0) return Matrix4::Perspective(m_fieldOfView, aspect, m_near * scale, m_far * scale);
    const float height = m_flatSize * scale, width = height * aspect;
    return Matrix4::Orthographic(-width, width, -height, height, m_near * scale, m_far * scale);
}

float Camera::Aspect() const {
    if (m_target) return static_cast<float>(m_target->Width()) / static_cast<float>(m_target->Height());
    return Screen::Aspect();
}

Ray Camera::RayThrough(Vector2 pixel) const {
    const float width = m_target ? float(m_target->Width()) : float(Screen::Width());
    const float height = m_target ? float(m_target->Height()) : float(Screen::Height());
    const float x = pixel.x / width * 2 - 1, y = pixel.y / height * 2 - 1;
    const Matrix4 back = (Projection(Aspect()) * View()).Inverse();
    const auto point = [&](float depth) {
        const Vector4 found = back * Vector4{x, y, depth, 1};
        return Vector3{found.x, found.y, found.z} / found.w;
    };
    const Vector3 from = point(-1);
    return {from, (point(1) - from).Normalized()};
}

Vector3 Camera::ToScreen(Vector3 worldPoint) const {
    const Vector3 seen = View().Point(worldPoint);
    const Vector4 place = Projection(Aspect()) * Vector4{seen.x, seen.y, seen.z, 1};
    const float w = std::abs(place.w) > 1e-6F ? place.w : 1e-6F;
    return {(place.x / w * 0.5F + 0.5F) * float(Screen::Width()), (place.y / w * 0.5F + 0.5F) * float(Screen::Height()),
            seen.z};
}

}  // namespace engine
