#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kickvane {

class UserProfileData;

// On a sprite: a small face with the colours of his skin and his hair.
class PlayerFace : public engine::Component {
public:
    static std::string Sprite(const UserProfileData& look);
    void OnEnabled() override { OnFrame(); }
    void OnFrame() override;

private:
    std::string m_skin, m_hair;  // as shown
};

}  // namespace kickvane
