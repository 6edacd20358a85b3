/*
 * Shows a low-energy notice if the pop-up manager exists, then calls onClose, if one was given,
 * whether or not a notice appeared.
 */
#include "game/Shop/EnergyPurchaseGUI.h"

#include "engine/ui/Localization.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"

namespace kickvane {

void EnergyPurchaseGUI::ShowEnergyPurchasePanel(const std::function<void()>& onClose) {
    if (auto* popups = OvPopUpMNG::Instance()) popups->ShowFadeInFadeOutPopUp(engine::Localized("K_LowEnergy_Popup"), true);
    if (onClose) onClose();
}

}  // namespace kickvane
