#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// The marker over a footballer of the user's side: his number and a triangle, or the user's own sign.
class CharacterIdentityEntity : public engine::Component {
public:
    void Initialize(int number, bool isPlayer);
    // Whether a teammate's number is shown there, or, if not exactly, close by.
    bool IsMateUnder(engine::Vector2 pixel, bool exactly) const;

    void OnLateFrame() override;
};

// Gives its object the camera's rotation.
class FacingTargetComponnet : public engine::Component {
public:
    void OnLateFrame() override;
};

}  // namespace kickvane
