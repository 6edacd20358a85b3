/*
 * Sets up the marker over a footballer, tells whether a screen point hits a teammate's badge, and
 * adjusts the mark's size in each late frame. A second component only copies the camera's rotation
 * to its object.
 */
#include "game/Plays/CharacterIdentityEntity.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Text3D.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(CharacterIdentityEntity);
ENGINE_COMPONENT(FacingTargetComponnet);

void CharacterIdentityEntity::Initialize(int number, bool isPlayer) {
    ShowEither("PlayerTriangle", "Mate", isPlayer);
    Find<Text3D>("Mate/Number")->SetText(std::to_string(number));
}

bool CharacterIdentityEntity::IsMateUnder(Vector2 pixel) const {
    const Camera* camera = Camera::Main();
    const SceneObject& badge = *Child("Mate/Badge");
    if (!camera || !badge.IsActive()) return false;
    constexpr float HalfHeight = 1.8F;
    const Vector2 middle = camera->ToScreen(badge.Position()).XY();
    // The badge counts as a circle on the screen. Its radius is measured to a point 1.8 above the
    // middle in the badge's own space, so it grows and shrinks with the mark.
    return Distance(middle, pixel) <= Distance(middle, camera->ToScreen(badge.ToWorld(Up * HalfHeight)).XY());
}

// A far teammate is small; his mark is as large on the screen as a near one's.
void CharacterIdentityEntity::OnLateFrame() {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    constexpr float MarksInHalfHeight = 26;
    const float halfHeight =
        camera->Object().ToLocal(Object().Position()).z * std::tan(camera->FieldOfView() * DegreesToRadians / 2);
    Child("Mate")->SetLocalScale(std::max(halfHeight / MarksInHalfHeight, 0.5F));
}

void FacingTargetComponnet::OnLateFrame() {
    if (const Camera* camera = Camera::Main()) Object().SetRotation(camera->Object().Rotation());
}

}  // namespace kickvane
