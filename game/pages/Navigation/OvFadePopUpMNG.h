#pragma once

#include <string>

#include "engine/scene/Scenes.h"
#include "game/widgets/PopUps/PopUp.h"

namespace kickvane {

// The achievements' notice, which shows beside the other popups. It goes as soon as he does: on other pages it would
// lie over a title, and over what the guide points at.
class OvFadePopUpMNG : public PopUp, public engine::Single<OvFadePopUpMNG> {
public:
    void ShowFadeInFadeOutAchievementPopUp(const std::string& text, const std::string& title, bool lock = false);
    void DescribeFields(engine::FieldList& fields) override;
    void OnFrame() override;

protected:
    void PlaySound(const engine::SceneObject& notice) const override;

private:
    engine::TemplateName m_template;
};

}  // namespace kickvane
