/*
 * Fills the standard popup from its config and hands the user's answer back. SetConfig sets the
 * texts and binds the buttons, and a tap on one of them ends in Answer, which runs the config's
 * action. A popup that fades also has itself dismissed after a short time.
 */
#include "game/Menus/PopUps/GenericPopupConfigurer.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(GenericPopupConfigurer);

void GenericPopupConfigurer::SetConfig(const PopUpConfig& config) {
    // Kept because Answer and IsFading read it later.
    m_config = config;
    if (auto* text = Find<engine::Label>("Container_Base/Label_Txt")) text->SetText(config.GetText());
    if (auto* title = FindOptional<engine::Label>("Container_Base/Title/Label_Title")) {
        title->SetText(config.GetTitle());
        // The title's parent goes with it, so no empty frame is left.
        title->Object().Parent()->SetActive(!config.GetTitle().empty());
    }
    const std::string &ok = config.GetOkButtonText(), &cancel = config.GetCancelButtonText();
    // Accept exists twice: with a cancel text the pair is shown, without one only the centred
    // button.
    Bind("Container_Base/Button_Accept", ok, PopUpButtons::BT_OK, !cancel.empty());
    Bind("Container_Base/Button_Accept_Centered", ok, PopUpButtons::BT_OK, cancel.empty());
    Bind("Container_Base/Button_Cancel", cancel, PopUpButtons::BT_CANCEL, !cancel.empty());
}

void GenericPopupConfigurer::Bind(const char* path, const std::string& text, PopUpButtons answer, bool shown) {
    auto* button = FindOptional<engine::Button>(path);
    if (!button) return;
    button->Object().SetActive(shown);
    button->Find<engine::Label>("Label")->SetText(text);
    button->Tapped.Add(this, [this, answer] { Answer(answer); });
}

void GenericPopupConfigurer::Answer(PopUpButtons answer) {
    // Set before the action runs, so a second tap, even during the action, does nothing.
    if (std::exchange(m_answered, true)) return;
    if (m_config.GetButtonAction()) m_config.GetButtonAction()(answer);
}

void GenericPopupConfigurer::OnStart() {
    if (IsFading()) After(PopUp::SHORT_DURATION, &GenericPopupConfigurer::Fade);
}

void GenericPopupConfigurer::Fade() {
    auto* queue = OvPopUpMNG::Instance();
    // By now another popup may be the current one, and that one must not be dismissed in its
    // place.
    if (queue && queue->CurrentPopUp() == &Object()) queue->DismissPopUp();
}

}  // namespace kickvane
