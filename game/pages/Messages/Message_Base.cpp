#include "game/pages/Messages/Message_Base.h"

#include "engine/ui/Localization.h"
#include "engine/ui/Sprites.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/system/Basics/Wordings.h"
#include "game/widgets/PopUps/GenericPopupConfigurer.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

void Message_Base::Show() {
    using engine::Localized;
    Illustrate(OvPopUpMNG::Required().ShowPopUpOk(m_text, m_title.empty() ? "" : Localized(m_title), Localized("K_Ok"),
                                                  Listener(), true));
}

void Message_Base::Close() { OvPopUpMNG::Required().DismissPopUp(); }

void Message_Base::OnAccept() {
    auto* messages = &MessagesMNG::Required();
    m_location == MSG_Locations::PREMATCH ? messages->OnPrematchMessageOk() : messages->OnMessageOk();
}

void Message_Base::OnCancel() {
    auto* messages = &MessagesMNG::Required();
    m_location == MSG_Locations::PREMATCH ? messages->OnPrematchMessageCancel() : messages->OnMessageCancel();
}

void Message_Base::OnFinish() {
    MessagesMNG::Required().OnMessageFinish(*this);
    m_finished = true;
}

void Message_Base::OnPopUpButton(PopUpButtons button) {
    switch (button) {
        case PopUpButtons::BT_OK:
            return OnAccept();
        case PopUpButtons::BT_EXTRA:
            return OnExtra();
        case PopUpButtons::BT_CANCEL:
        case PopUpButtons::BT_CLOSE:
            return OnCancel();
    }
}

void Message_Base::Say(const std::string& key) {
    const std::string wording = Wordings::Next(key);
    m_text = engine::Localized(wording);
    m_picture = engine::Sprites::Has(wording) ? wording : key;
}

void Message_Base::Illustrate(GenericPopupConfigurer* popUp) const {
    if (popUp) popUp->ShowPicture(m_picture);
}

std::function<void(PopUpButtons)> Message_Base::Listener() {
    return [message = shared_from_this()](PopUpButtons button) { message->OnPopUpButton(button); };
}

void Message_Base::DismissAndFinish() {
    Close();
    OnFinish();
}

void Message_Base::DismissLaterAndFinish(float seconds) {
    OvPopUpMNG::Required().DelayedDismissPopUp(seconds);
    OnFinish();
}

void Message_Base::AcceptAndFinish() {
    if (m_location == MSG_Locations::PREMATCH) Message_Base::OnAccept();
    DismissAndFinish();
}

void Message_Base::CancelAndFinish() {
    Message_Base::OnCancel();
    DismissAndFinish();
}

}  // namespace kickvane
