#include "game/pages/Guide/HelpButtonHelper.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/PlayTween.h"

namespace kickvane {

ENGINE_COMPONENT(HelpButtonHelper);

void HelpButtonHelper::DescribeFields(engine::FieldList& fields) {
    fields("localizationKey", m_localizationKey);
    fields("popUpType", m_popUpType);
    fields("over", m_over);
    fields("overFirst", m_overFirst);
}

namespace {

engine::SceneObject* FindShown(const engine::SceneObject& below, const std::string& name) {
    for (engine::SceneObject* child : below.Children()) {
        if (!child->IsActive()) continue;
        auto* found = child->Name() == name ? child : FindShown(*child, name);
        if (found) return found;
    }
    return nullptr;
}

}  // namespace

// Of a list, the first row that has such a thing.
void HelpButtonHelper::FindFirst() {
    const auto names = engine::Split(m_overFirst, ';');
    const engine::SceneObject* list = engine::Scenes::Find(names[0]);
    m_explained = nullptr;
    for (std::size_t i = 1; i < names.size() && list && !m_explained; ++i) m_explained = FindShown(*list, names[i]);
    Child("Button_Help_Allover")->SetActive(m_explained);
}

void HelpButtonHelper::OnEnabled() {
    if (!m_overFirst.empty()) FindFirst();
    if (m_over.empty()) return;
    m_explained = engine::Scenes::Find(m_over);
    if (!m_explained) engine::LogError("a help mark explains \"{}\", which isn't there", m_over);
}

// What it explains moves when the window gets another shape.
void HelpButtonHelper::OnLateFrame() {
    if (m_explained) Object().SetPosition(m_explained->Position());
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
