#pragma once

#include <string>

#include "engine/scene/Scenes.h"
#include "game/widgets/PopUps/PopUp.h"

namespace kickvane {

// The queue of the achievements' notices, which show beside the other popups. They wait for the menu, and hide while he
// is elsewhere: on other pages and in matches they would lie over a title, and over what the guide points at.
class OvFadePopUpMNG : public PopUp, public engine::Single<OvFadePopUpMNG> {
public:
    void ShowFadeInFadeOutAchievementPopUp(const std::string& text, const std::string& title, bool lock = false);
    void DescribeFields(engine::FieldList& fields) override;
    void OnFrame() override;

protected:
    PopUpPriority PlaceOfNew() const override { return PopUpPriority::MIN; }  // in the order in which he reached them
    bool MayShow() const override;
    void PlaySound(const engine::SceneObject& notice) const override;

private:
    engine::TemplateName m_template;
};

}  // namespace kickvane
