#include "game/pages/Profile/AvatarStage.h"

#include <algorithm>
#include <cmath>

#include "engine/figures/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/Tween.h"
#include "engine/ui/Widget.h"
#include "game/pages/Profile/UIDragRotateObject.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"

namespace kickvane {

ENGINE_COMPONENT(AvatarStage);

void AvatarStage::OnCreated() {
    Require<UIDragRotateObject>().SetTarget(&Turntable());
    m_front = Turntable().Rotation();
}

void AvatarStage::ResetAvatar(bool soccer) {
    Avatar3DMNG& avatars = Avatar3DMNG::Required();
    if (m_avatar)
        avatars.Initialize(*m_avatar, soccer);
    else
        m_avatar = avatars.PlaceAvatar(Turntable(), soccer);
    TurnTo(false);
}

void AvatarStage::TurnTo(bool back) {
    Require<UIDragRotateObject>().CancelRotation();
    Turntable().SetRotation(back ? engine::Quaternion() : m_front);
}

void AvatarStage::LookAt(float height, float distance) {
    constexpr float Seconds = 0.4F, UsualShape = 824.0F / 488, Waist = 4;  // shape: height to width
    engine::SceneObject& camera = *Child("Player3D_Position/Stage/Camera");
    const engine::Vector2 size = Require<engine::Widget>().Size();
    const float farther = distance * std::max(0.0F, size.y / size.x / UsualShape - 1);
    // A tall window shows more of him, not of the air above his hair or of the ground below his shoes.
    const float more =
        farther * std::tan(camera.Require<engine::Camera>().FieldOfView() / 2 * engine::DegreesToRadians);
    if (height != Waist) height += height > Waist ? -more : more;
    engine::BeginTween<engine::TweenPosition>(camera, Seconds, {0, height, -distance - farther});
}

void AvatarStage::Cheer() {
    auto* animator = m_avatar ? m_avatar->Get<engine::Animator>() : nullptr;
    if (!animator) return;
    animator->SetPlan("Assets/ArtRes/Animators/Menu_Wardrobe");
    animator->Play("AnimAnimar", 0, 0.15F);
}

}  // namespace kickvane
