/*
 * Runs the small 3D stage on which menus show the avatar: it places him on a turntable, turns him
 * and moves the camera. ResetAvatar has to come first, as Cheer does nothing without an avatar.
 */
#include "game/Avatar/Screens/AvatarStage.h"

#include <algorithm>

#include "engine/figures/Animator.h"
#include "engine/ui/Tween.h"
#include "engine/ui/Widget.h"
#include "game/Avatar/Avatar3DMNG.h"
#include "game/Avatar/Screens/UIDragRotateObject.h"

namespace kickvane {

ENGINE_COMPONENT(AvatarStage);

void AvatarStage::OnCreated() { Require<UIDragRotateObject>().SetTarget(&Turntable()); }

// The first call places the avatar; later ones initialise the same object again, so pointers to it
// stay in use.
void AvatarStage::ResetAvatar(bool soccer) {
    Avatar3DMNG& avatars = Avatar3DMNG::Required();
    if (m_avatar)
        avatars.Initialize(*m_avatar, soccer);
    else
        m_avatar = avatars.PlaceAvatar(Turntable(), soccer);
}

void AvatarStage::TurnTo(bool back) {
    // Ends a rotation by dragging first, so that it does not work against the angle set next.
    Require<UIDragRotateObject>().CancelRotation();
    Turntable().SetRotation(engine::Quaternion::Euler({0, back ? 0.0F : 180.0F, 0}));
}

void AvatarStage::LookAt(float height, float distance) {
    constexpr float Seconds = 0.4F, UsualShape = 824.0F / 488;  // height to width
    const engine::Vector2 size = Require<engine::Widget>().Size();
    // On a view narrower than usual the camera steps back to keep the width in sight. At 400 by
    // 900 the shape is 2.25 against about 1.69, so a distance of 7 becomes about 9.3. Wider views
    // keep the distance.
    distance *= std::max(1.0F, size.y / size.x / UsualShape);
    engine::BeginTween<engine::TweenPosition>(*Child("Player3D_Position/Stage/Camera"), Seconds,
                                              {0, height, -distance});
}

void AvatarStage::Cheer() {
    auto* animator = m_avatar ? m_avatar->Get<engine::Animator>() : nullptr;
    if (!animator) return;
    animator->SetPlan("Assets/ArtRes/Animators/Menu_Wardrobe");
    animator->Play("Cheer", 0, 0.15F);
}

}  // namespace kickvane
