#include "game/pitch/Figures/CharacterIdentityEntity.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Text3D.h"
#include "game/pitch/Ball/BallShooter.h"
#include "game/pitch/Ball/TouchSwipeLauncher.h"
#include "game/pitch/Basics/RunningPlay.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(CharacterIdentityEntity);
ENGINE_COMPONENT(FacingTargetComponnet);

void CharacterIdentityEntity::Initialize(int number, bool isPlayer) {
    ShowEither("PlayerTriangle", "Mate", isPlayer);
    Find<Text3D>("Mate/Number")->SetText(std::to_string(number));
}

bool CharacterIdentityEntity::IsMateUnder(Vector2 pixel, bool exactly) const {
    const Camera* camera = Camera::Main();
    const SceneObject& number = *Child("Mate/Number");
    if (!camera || !number.IsActive()) return false;
    const float radius = exactly ? 1.35F : 2.0F;
    const Vector2 middle = camera->ToScreen(number.Position()).XY();
    return Distance(middle, pixel) <= Distance(middle, camera->ToScreen(number.ToWorld(Up * radius)).XY());
}

// A far teammate is small; his mark is as large on the screen as a near one's. To one who can be passed to, but stands
// beside the picture, it points from the window's edge.
void CharacterIdentityEntity::OnLateFrame() {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    constexpr float MarksInHalfHeight = 26;
    const Vector3 seen = camera->Object().ToLocal(Object().Position());
    const float halfHeight = seen.z * std::tan(camera->FieldOfView() * DegreesToRadians / 2);
    const float edge = std::max(halfHeight * camera->Aspect(), 0.0F);
    const BallShooter* ball = RunningPlay::Required().Ball();
    const bool isInReach = ball && ball->Swipe()->CheckShootZone(Object().Parent()->Position());
    const float beside = isInReach ? seen.x - std::clamp(seen.x, -edge, edge) : 0;
    const float turn = beside > 0 ? 90.0F : beside < 0 ? -90.0F : 0.0F;
    SceneObject* mark = Child("Mate");
    mark->SetLocalScale(std::max(halfHeight / MarksInHalfHeight, 0.5F));
    mark->SetLocalPosition({-beside / Object().WorldScale().x, mark->LocalPosition().y, 0});
    mark->SetLocalEuler({0, 0, turn});
    mark->Child("Number")->SetLocalEuler({0, 0, -turn});
}

void FacingTargetComponnet::OnLateFrame() {
    if (const Camera* camera = Camera::Main()) Object().SetRotation(camera->Object().Rotation());
}

}  // namespace kickvane
