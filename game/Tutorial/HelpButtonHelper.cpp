/*
 * Moves a help button to the object it explains and opens the help text when it is tapped. The
 * place is taken anew at each enabling, while the tap handler is added once, at the start.
 */
#include "game/Tutorial/HelpButtonHelper.h"

#include "engine/ui/Button.h"
#include "engine/ui/PlayTween.h"

namespace kickvane {

ENGINE_COMPONENT(HelpButtonHelper);

void HelpButtonHelper::DescribeFields(engine::FieldList& fields) {
    fields("localizationKey", m_localizationKey);
    fields("popUpType", m_popUpType);
    fields("over", m_over);
}

void HelpButtonHelper::OnEnabled() {
    if (m_over.empty()) return;
    // If nothing is found under that name, the button stays where it is.
    if (const engine::SceneObject* explained = engine::Scenes::Find(m_over))
        Object().SetPosition(explained->Position());
}

void HelpButtonHelper::OnStart() {
    if (auto* button = Object().GetInChildren<engine::Button>(true))
        button->Tapped.Add(this, &HelpButtonHelper::OnHelpClicked);
}

void HelpButtonHelper::ResetTween() {
    const engine::SceneObject* animated = Object().Child("Button_Help_Allover");
    if (!animated) return;
    const auto players = animated->GetAll<engine::PlayTween>();
    // Of several tweens on the object, only the last is played.
    if (!players.empty()) players.back()->Play();
}

void HelpButtonHelper::OnHelpClicked() {
    if (auto* help = HelpMNG::Instance()) help->ShowHelpPopUp(m_localizationKey, m_popUpType);
}

}  // namespace kickvane
