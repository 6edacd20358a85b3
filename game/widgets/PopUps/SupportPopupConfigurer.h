#pragma once

#include <string>

#include "engine/core/Color.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "game/widgets/PopUps/PopUpConfig.h"
#include "game/widgets/PopUps/PopUpView.h"

namespace kickvane {

// The form with which a player writes to support: his address, a message, and what it is about. The listener checks the
// fields, marks what is missing, sends, and dismisses.
class SupportPopupConfigurer : public PopUpView {
public:
    void SetConfig(const SupportPopUpConfig& config);

    // "OPINION", "BUG", "HELP", or empty while nothing is chosen.
    std::string GetEmailType() const;
    bool IsEmailTypeEmpty() const { return GetEmailType().empty(); }
    void ShowNotificationEmailTypeEmpty() { ShowNotification(true); }
    void HideNotificationEmailTypeEmpty() { ShowNotification(false); }
    // A marked field is red, and the form can't be sent until it is unmarked or written in.
    void SetEmailEmpty(bool invalid);
    void SetBodyEmpty(bool invalid);

    void EnableOpinionCheck() { Choose(m_kinds[0]); }
    void EnableErrorCheck() { Choose(m_kinds[1]); }
    void EnableHelpCheck() { Choose(m_kinds[2]); }

    void DisableButtons() { SetSendable(false); }
    void EnableButtons() { SetSendable(true); }
    void OnOkClicked() { Answer(PopUpButtons::BT_OK); }
    void OnCancelClicked() { Answer(PopUpButtons::BT_CANCEL); }  // the form has no such button
    void OnCloseClicked() { Answer(PopUpButtons::BT_CLOSE); }

private:
    void Choose(engine::Toggle* chosen);
    void Answer(PopUpButtons answer);
    void ShowNotification(bool shown);
    void SetSendable(bool sendable);
    void Mark(engine::TextInput& field, bool invalid);

    SupportPopUpConfig m_config;
    engine::Color m_ink;  // of a field that is not marked
    engine::Ref<engine::Button> m_send;
    engine::Ref<engine::TextInput> m_email, m_body;
    engine::Ref<engine::Toggle> m_kinds[3];
};

}  // namespace kickvane
