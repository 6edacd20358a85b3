#include "game/pages/Guide/HelpButtonHelper.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Page.h"
#include "engine/ui/PlayTween.h"

namespace kickvane {

ENGINE_COMPONENT(HelpButtonHelper);

void HelpButtonHelper::DescribeFields(engine::FieldList& fields) {
    fields("localizationKey", m_localizationKey);
    fields("popUpType", m_popUpType);
    fields("over", m_over);
    fields("first", m_first);
}

engine::SceneObject* HelpButtonHelper::FindFirst(const engine::SceneObject& below, const engine::Rect& view) const {
    const engine::Vector2 half = Require<engine::Widget>().Size() / 2;
    for (engine::SceneObject* child : below.Children()) {
        if (!child->IsActive()) continue;
        if (std::ranges::find(m_first, child->Name()) != m_first.end()) {
            // At the view's edge, half of the mark would lie on something else.
            const engine::Vector2 place = engine::Page::Of(*child)->ToPage(*child);
            if (view.Contains(place - half) && view.Contains(place + half)) return child;
        }
        if (auto* found = FindFirst(*child, view)) return found;
    }
    return nullptr;
}

void HelpButtonHelper::OnEnabled() {
    m_explained = engine::Scenes::Find(m_over);
    if (!m_explained) engine::LogError("a help mark explains \"{}\", which isn't there", m_over);
}

// What it explains moves when the window gets another shape, and while a list still rolls.
void HelpButtonHelper::OnLateFrame() {
    const engine::SceneObject* thing = m_explained;
    if (thing && !m_first.empty()) thing = FindFirst(*thing, thing->Require<engine::Widget>().PageRect());
    Child("Button_Help_Allover")->SetActive(thing);
    if (thing) Object().SetPosition(thing->Position());
}

void HelpButtonHelper::OnStart() {
    if (auto* button = Object().GetInChildren<engine::Button>(true))
        button->Tapped.Add(this, &HelpButtonHelper::OnHelpClicked);
}

void HelpButtonHelper::ResetTween() {
    const engine::SceneObject* animated = Object().ChildOptional("Button_Help_Allover");
    if (!animated) return;
    const auto players = animated->GetAll<engine::PlayTween>();
    if (!players.empty()) players.back()->Play();
}

void HelpButtonHelper::OnHelpClicked() { HelpMNG::Required().ShowHelpPopUp(m_localizationKey, m_popUpType); }

}  // namespace kickvane
