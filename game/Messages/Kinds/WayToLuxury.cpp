#include "game/Messages/Kinds/WayToLuxury.h"

#include "game/CompetitionScreens/PreMatchClasificationGUI.h"
#include "game/Menus/MainNavigationGUI.h"
#include "game/Menus/Menu_Production_LS.h"

namespace kickvane::messages {

bool LeavePreMatch() {
    const auto* menu = Menu_Production_LS::Instance();
    auto* preMatch = PreMatchClasificationGUI::Instance();
    if (!menu || !menu->GetMainNavigationGUI() || !preMatch) return false;
    preMatch->UnlockButtons();  // it may have come up just now
    preMatch->OnButtonBack();
    return true;
}

void GoToLuxury() {
    if (LeavePreMatch()) Menu_Production_LS::Required().GetMainNavigationGUI()->DelayedCenterOnLuxury(0.3F);
}

}  // namespace kickvane::messages
