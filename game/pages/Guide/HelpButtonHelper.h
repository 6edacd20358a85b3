#pragma once

#include <string>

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
    void FindFirst();
    void OnHelpClicked();
    std::string m_localizationKey;
    std::string m_over;       // the object that it explains, when that one moves about
    std::string m_overFirst;  // "LIST;NAME;NAME": over the first thing in it that is shown and has one of these names
    engine::Ref<engine::SceneObject> m_explained;
    HelpMNG::HelpPopupType m_popUpType = HelpMNG::HelpPopupType::GENERIC_CLOSE_BTN;
};

}  // namespace kickvane
