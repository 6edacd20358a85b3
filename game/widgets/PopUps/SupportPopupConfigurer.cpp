#include "game/widgets/PopUps/SupportPopupConfigurer.h"

#include "engine/ui/Label.h"
#include "game/widgets/Parts/Colors.h"
#include "game/widgets/PopUps/PopUpCard.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(SupportPopupConfigurer);

struct Topic {
    const char *checkBox, *name;
};
constexpr Topic Topics[] = {{"Checkbox_Opinion", "OPINION"}, {"Checkbox_Error", "BUG"}, {"Checkbox_Help", "HELP"}};

}  // namespace

void SupportPopupConfigurer::SetConfig(const SupportPopUpConfig& config) {
    m_config = config;
    engine::SceneObject& card = *Child("Container_Base");
    m_email = card.Find<engine::TextInput>("Container_Input_Field_Mail");
    m_body = card.Find<engine::TextInput>("Container_Input_Field_Body");
    m_email->Changed.Add(this, [this] { SetEmailEmpty(false); });
    m_body->Changed.Add(this, [this] { SetBodyEmpty(false); });
    for (int i = 0; i < 3; ++i)
        m_kinds[i] = card.Find<engine::Toggle>(std::string("Container_CheckBox/") + Topics[i].checkBox);
    m_kinds[0]->Changed.Add(this, &SupportPopupConfigurer::EnableOpinionCheck);
    m_kinds[1]->Changed.Add(this, &SupportPopupConfigurer::EnableErrorCheck);
    m_kinds[2]->Changed.Add(this, &SupportPopupConfigurer::EnableHelpCheck);
    m_ink = m_email->Ink();
    m_send = card.Find<engine::Button>("Button_Send");
    m_send->Find<engine::Label>("Label")->SetText(config.GetOkButtonText());
    m_send->Tapped.Add(this, &SupportPopupConfigurer::OnOkClicked);
    card.Find<engine::Button>("Button_Close")->Tapped.Add(this, &SupportPopupConfigurer::OnCloseClicked);
    card.Find<engine::Label>("Title/Label_Title")->SetText(config.GetTitle());
    HideNotificationEmailTypeEmpty();
}

void SupportPopupConfigurer::Choose(engine::Toggle* chosen) {
    for (const auto& kind : m_kinds) kind->SetOnQuietly(kind == chosen);  // also after a tap on the one that was on
    HideNotificationEmailTypeEmpty();
}

std::string SupportPopupConfigurer::GetEmailType() const {
    for (int i = 0; i < 3; ++i)
        if (m_kinds[i]->IsOn()) return Topics[i].name;
    return {};
}

void SupportPopupConfigurer::Answer(PopUpButtons answer) {
    if (answer == PopUpButtons::BT_OK && !m_send->IsInteractive()) return;
    DisableButtons();
    if (m_config.GetInputButtonAction()) m_config.GetInputButtonAction()(answer, m_email->Text(), m_body->Text());
}

void SupportPopupConfigurer::ShowNotification(bool shown) {
    Child("Container_Base/Notification_Unchecked")->SetActive(shown);
    Find<PopUpCard>("Container_Base")->Arrange();
    if (shown) EnableButtons();  // he is to choose and send again
}

void SupportPopupConfigurer::SetSendable(bool sendable) { m_send->SetInteractive(sendable); }

void SupportPopupConfigurer::SetEmailEmpty(bool invalid) {
    m_email->Find<engine::Sprite>("Icon_Mail")->SetColor(invalid ? Colors::GetColor("#F00C0CFF") : engine::White);
    Mark(*m_email, invalid);
}

void SupportPopupConfigurer::SetBodyEmpty(bool invalid) { Mark(*m_body, invalid); }

void SupportPopupConfigurer::Mark(engine::TextInput& field, bool invalid) {
    const engine::Color red = Colors::GetColor("#FF6868FF");
    field.SetInk(invalid ? red : m_ink);
    if (invalid) field.Object().RequireInChildren<engine::Label>().SetColor(red);  // an empty field shows only its hint
    SetSendable(!invalid);
}

}  // namespace kickvane
