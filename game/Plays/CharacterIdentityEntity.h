#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

class NPCBaseController;

// The marker over a footballer of the user's side: his number and a triangle, or the user's own sign.
class CharacterIdentityEntity : public engine::Component {
public:
    static void AddTo(NPCBaseController& footballer, float height);
    void Initialize(int number, bool isPlayer);
};

// Gives its object the camera's rotation.
class FacingTargetComponnet : public engine::Component {
public:
    void OnLateFrame() override;
};

}  // namespace kickvane
