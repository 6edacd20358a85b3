#pragma once

#include <memory>
#include <vector>

#include "engine/core/Color.h"
#include "engine/graphics/Texture.h"
#include "engine/scene/Component.h"

namespace engine {

// Looks along its object's forward axis. Enabled cameras draw each frame, or once into a texture when told. Lengths are
// those of its object, so that it works alike on a scaled page.
//   <Camera fieldOfView="40" near="1" far="2000" background="#6FB7F0"/>
class Camera : public Component {
public:
    // The camera tagged "MainCamera", else the first running one; none without any.
    static Found<Camera> Main();
    // All running ones; the list holds until one comes or goes.
    static const std::vector<Camera*>& Running();

    float FieldOfView() const { return m_fieldOfView; }  // vertical, in degrees
    void SetFieldOfView(float degrees) { m_fieldOfView = degrees; }
    void SetBackground(const Color& background) { m_background = background; }
    const Color& Background() const { return m_background; }
    // Instead of the screen. A camera with a texture draws each frame while it is enabled, or once with DrawNow.
    void SetTarget(std::shared_ptr<Texture> target) { m_target = std::move(target); }
    const std::shared_ptr<Texture>& Target() const { return m_target; }
    // Into its texture, now, whether it is enabled or not.
    void DrawNow();
    // Called after a camera has drawn the world into a texture, for those who have more to draw there.
    using TargetWork = void (*)(Camera& camera, Texture& target);
    static void SetTargetWork(TargetWork work) { s_targetWork = work; }

    Matrix4 View() const;
    Matrix4 Projection(float aspect) const;
    float Aspect() const;
    // Pixels of the screen, origin in the lower left corner.
    Ray RayThrough(Vector2 pixel) const;
    // z is the distance ahead of the camera; negative behind it.
    Vector3 ToScreen(Vector3 worldPoint) const;

    void DescribeFields(FieldList& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    float m_fieldOfView = 60, m_near = 0.3F, m_far = 1000, m_flatSize = 0;
    Color m_background = Black;
    std::shared_ptr<Texture> m_target;
    inline static TargetWork s_targetWork = nullptr;
};

}  // namespace engine
