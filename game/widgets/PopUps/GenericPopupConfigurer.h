#pragma once

#include <string>

#include "game/widgets/PopUps/PopUpConfig.h"
#include "game/widgets/PopUps/PopUpView.h"

namespace engine {
class Tween;
}

namespace kickvane {

// The standard view of a popup. Its template has, all but the text optional:
//   "Base_Dark"       the dark page behind it
//   "Beside"          over that, what a tap beside the card reaches where any tap closes it
//   "Container_Base"  the card, with "Title/Label_Title", "Label_Txt", "Container_Particles",
//   "Container_Decoration_01",
//                     "Input_Field_Name" and the buttons, see GenericPopupConfigurer.cpp
// A tap tells the listener, which dismisses the popup. Fading notices go when their card's tween has ended.
class GenericPopupConfigurer : public PopUpView {
public:
    // Once, before the popup is offered to a queue.
    void SetConfig(const PopUpConfig& config);
    void SetText(const std::string& text);
    // Where "OK" ends or deletes something, green is the way to keep it.
    void PreferCancel();
    // As its cross does; beside its card that cancels.
    void CloseWithAnyTap();
    // Above the text, in templates that have room for it.
    void ShowPicture(const std::string& sprite);
    bool IsFadeOutPopUp() const override { return m_config.IsFadeInFadeOut(); }

    // Off: a tap leaves the buttons on, so that the listener may hear several answers.
    void AutoDisableButtons(bool disables) { m_dontDisableButtons = !disables; }
    void DisableButtons();
    void OnOkClicked() { Answer(PopUpButtons::BT_OK); }
    void OnCancelClicked() { Answer(PopUpButtons::BT_CANCEL); }
    void OnOkExtraClicked() { Answer(PopUpButtons::BT_EXTRA); }
    void OnCloseClicked() { Answer(PopUpButtons::BT_CLOSE); }
    engine::SceneObject* OKButton() const { return Child("Container_Base/Button_Accept"); }

    // What the button pays, on its "Label_Share_Num".
    void SetLikeButtonReward(int amount) { ShowReward("Button_LikeSocialNetwork_Reward", amount); }
    void SetPhotoNetworkFollowButtonReward(int amount) { ShowReward("Button_FollowUsPhotoNetwork_Reward", amount); }
    void SetRateButtonReward(int amount) { ShowReward("Button_Rate_Reward", amount); }
    void SetSubscribeButtonReward(int amount) { ShowReward("Button_SubscribeVideoChannel_Reward", amount); }

    void OnDisabled() override;

protected:
    engine::SceneObject& Card() const { return *Child("Container_Base"); }
    void ShowPart(const char* name, bool shown);
    void ShowButton(const char* name, const std::string& text, bool isOnly);
    void Arrange();

private:
    void ShowBackground();
    void ShowButtons();
    void BindButtons();
    void Answer(PopUpButtons answer);
    void ShowReward(const char* button, int amount);
    void StartFading();
    engine::Task<> StayUntilRead(engine::Ref<engine::Tween> fading);
    void DismisPopUp();

    PopUpConfig m_config;
    double m_quietUntil = 0;  // game time
    bool m_dontDisableButtons = false;
};

}  // namespace kickvane
