#include "game/pages/Guide/HelpMNG.h"

#include "engine/ui/Localization.h"
#include "game/pages/Guide/HelpButtonHelper.h"
#include "game/pages/Navigation/SceneDirector.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_LASTING(HelpMNG);

void HelpMNG::OnStart() {
    SceneDirector::Required().OnMenuUnloadCallback.Add(this, [this] { m_panels.clear(); });
}

void HelpMNG::SetWidgetsForGUILocation(GUILocation location, Panels panels) {
    m_panels.try_emplace(location, std::move(panels));
}

void HelpMNG::ShowHelp(GUILocation location) {
    const auto found = m_panels.find(location);
    if (found == m_panels.end()) return;
    for (const auto& panel : found->second) {
        if (!panel) continue;
        // Only what he sees already draws attention anew.
        const auto buttons = panel->GetAllInChildren<HelpButtonHelper>();
        panel->SetActive(true);
        for (HelpButtonHelper* button : buttons) button->ResetTween();
    }
}

void HelpMNG::HideHelp() {
    for (const auto& [location, panels] : m_panels)
        for (const auto& panel : panels)
            if (panel) panel->SetActive(false);
}

void HelpMNG::ShowHelpPopUp(const std::string& localizationKey, HelpPopupType type) {
    if (type != HelpPopupType::GENERIC_CLOSE_BTN) return;
    OvPopUpMNG::Required().ShowPopUpClose(engine::Localization::Get(localizationKey), "", [](PopUpButtons answer) {
        OvPopUpMNG::Required().DismissPopUp();
        if (answer == PopUpButtons::BT_CANCEL) Required().HideHelp();
    });
}

}  // namespace kickvane
