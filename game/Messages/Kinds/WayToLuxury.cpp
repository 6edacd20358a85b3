/*
 * Leads from the pages before a match to the menu by way of their own back button. GoToLuxury does
 * that first, and only then asks the menu to centre on the luxury goods after a delay.
 */
#include "game/Messages/Kinds/WayToLuxury.h"

#include "game/CompetitionScreens/PreMatchClasificationGUI.h"
#include "game/Menus/MainNavigationGUI.h"
#include "game/Menus/Menu_Production_LS.h"

namespace kickvane::messages {

void LeavePreMatch() {
    PreMatchClasificationGUI& preMatch = PreMatchClasificationGUI::Required();
    preMatch.UnlockButtons();  // it may have come up just now
    preMatch.OnButtonBack();
}

void GoToLuxury() {
    LeavePreMatch();
    Menu_Production_LS::Required().GetMainNavigationGUI()->DelayedCenterOnLuxury(0.3F);
}

}  // namespace kickvane::messages
