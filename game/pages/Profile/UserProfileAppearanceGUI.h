#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace kickvane {

class AvatarStage;

// The profile's second page: the player in his kit or in street clothes, part by part, with the colours of hair and
// beard.
class UserProfileAppearanceGUI : public engine::Component {
public:
    void SetStreet() { ShowOutfit(false); }
    void Toggle() { ShowOutfit(!m_wearsKit); }

    void OnCreated() override;

private:
    void ShowOutfit(bool soccer);
    void TabSoccer(const engine::SceneObject& tab);
    void TabStreet(const engine::SceneObject& tab);
    void ColorSoccer(const std::string& color);
    AvatarStage& Stage() const;

    bool m_wearsKit = false, m_isBeard = false;
};

}  // namespace kickvane
