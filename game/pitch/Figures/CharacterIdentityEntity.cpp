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

static constexpr float Radius = 1.35F;  // of the number's ground

void CharacterIdentityEntity::Initialize(int number, bool isPlayer) {
    ShowEither("PlayerTriangle", "Mate", isPlayer);
    Find<Text3D>("Mate/Number")->SetText(std::to_string(number));
}

bool CharacterIdentityEntity::IsMateUnder(Vector2 pixel, bool exactly) const {
    const Camera* camera = Camera::Main();
    const SceneObject& number = *Child("Mate/Number");
    if (!camera || !number.IsActive()) return false;
    const float radius = exactly ? Radius : 2.0F;
    const Vector2 middle = camera->ToScreen(number.Position()).XY();
    return Distance(middle, pixel) <= Distance(middle, camera->ToScreen(number.ToWorld(Up * radius)).XY());
}

// A far teammate is small; his mark is as large on the screen as a near one's, and the window's edge never cuts it. To
// one who can be passed to, but stands beside the picture, it points from there.
void CharacterIdentityEntity::OnLateFrame() {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    constexpr float MarksInHalfHeight = 26;
    const Vector3 seen = camera->Object().ToLocal(Object().Position());
    const float halfHeight = seen.z * std::tan(camera->FieldOfView() * DegreesToRadians / 2);
    const float scale = std::max(halfHeight / MarksInHalfHeight, 0.5F), size = Object().WorldScale().x;
    const float edge = std::max(halfHeight * camera->Aspect(), 0.0F), radius = Radius * scale * size;
    const float aside = std::abs(seen.x);
    const BallShooter* ball = RunningPlay::Required().Ball();
    const bool points = aside > edge && ball && ball->Swipe()->CheckShootZone(Object().Parent()->Position());
    float place = aside;
    if (points)
        place = edge;
    else if (aside < edge + radius)
        place = std::min(aside, std::max(edge - radius, 0.0F));
    const float turn = points ? std::copysign(90.0F, seen.x) : 0;
    SceneObject* mark = Child("Mate");
    mark->SetLocalScale(scale);
    mark->SetLocalPosition({(std::copysign(place, seen.x) - seen.x) / size, mark->LocalPosition().y, 0});
    mark->SetLocalEuler({0, 0, turn});
    mark->Child("Number")->SetLocalEuler({0, 0, -turn});
}

void FacingTargetComponnet::OnLateFrame() {
    if (const Camera* camera = Camera::Main()) Object().SetRotation(camera->Object().Rotation());
}

}  // namespace kickvane
