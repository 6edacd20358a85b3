#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace kickvane {

// The lit place where the player's footballer shows what he wears; a finger turns him. It lies in a screen by
// <use template="Assets/ArtRes/Prefabs/Parts/AvatarStage"/>.
class AvatarStage : public engine::Component {
public:
    // His saved look, in street clothes or in the match kit, from the front.
    void ResetAvatar(bool soccer);
    engine::SceneObject* Avatar() const { return m_avatar; }
    // The front, or the back with his number.
    void TurnTo(bool back);
    // The camera glides there: height of the eye and distance, in the figure's units.
    void LookAt(float height, float distance);
    void Cheer();

    void OnCreated() override;

private:
    engine::SceneObject& Turntable() const { return *Child("Player3D_Position/Stage/Turntable"); }

    engine::Ref<engine::SceneObject> m_avatar;
    engine::Quaternion m_front;
};

}  // namespace kickvane
