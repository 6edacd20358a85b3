/*
 * Shows its text in a popup with Ok and finishes once that is accepted. With an empty text no
 * popup opens.
 */
#include "game/Messages/Message_BOSS_NOTIFICATION.h"

#include "engine/ui/Localization.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"

namespace kickvane {

void Message_BOSS_NOTIFICATION::Show() {
    if (m_text.empty()) return;
    OvPopUpMNG::Instance()->ShowPopUpOk(m_text, "", engine::Localized("K_Ok"), Listener(), true);
}

void Message_BOSS_NOTIFICATION::OnAccept() {
    Message_Base::OnAccept();
    DismissAndFinish();
}

}  // namespace kickvane
