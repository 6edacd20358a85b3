#pragma once

#include <string>
#include <vector>

#include "game/pages/Guide/HelpMNG.h"

namespace kickvane {

// A "?" over something on the screen: tells in a popup what it is.
class HelpButtonHelper : public engine::Component {
public:
    void ResetTween();  // draws attention again
    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;
    void OnEnabled() override;
    void OnLateFrame() override;

private:
    engine::SceneObject* FindFirst(const engine::SceneObject& below, const engine::Rect& view) const;
    void OnHelpClicked();
    std::string m_localizationKey;
    std::string m_over;                // what it explains, or the list that holds it
    std::vector<std::string> m_first;  // the first thing in view there that has one of these names
    engine::Ref<engine::SceneObject> m_explained;
    HelpMNG::HelpPopupType m_popUpType = HelpMNG::HelpPopupType::GENERIC_CLOSE_BTN;
};

}  // namespace kickvane
