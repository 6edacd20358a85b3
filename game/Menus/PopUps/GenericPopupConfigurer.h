#pragma once

#include "game/Menus/PopUps/PopUpConfig.h"
#include "game/Menus/PopUps/PopUpView.h"

namespace kickvane {

// The standard view of a popup. Below "Container_Base" it fills "Label_Title" and "Label_Txt", and shows the buttons whose
// texts are set: "Button_Accept" with "Button_Cancel", or "Button_Accept_Centered" alone.
class GenericPopupConfigurer : public PopUpView {
public:
    void SetConfig(const PopUpConfig& config);
    bool IsFading() const override { return m_config.IsFadeInFadeOut(); }

    void OnStart() override;

private:
    void Bind(const char* button, const std::string& text, PopUpButtons answer, bool shown);
    void Answer(PopUpButtons answer);
    void Fade();

    PopUpConfig m_config;
    bool m_answered = false;
};

}  // namespace kickvane
