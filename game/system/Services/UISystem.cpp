#include "game/system/Services/UISystem.h"

#include <ranges>

#include "engine/core/Log.h"
#include "game/system/Services/UIGroupHelperEntity.h"

namespace kickvane {
namespace {

ENGINE_LASTING(UISystem);

engine::Task<> Forgetting(engine::Task<UIPanelEntity*> opening) { co_await opening; }

}  // namespace

void UISystem::OnStart() {
    for (const auto& [layer, name] : {std::pair{UILayer::Background, "Background"}, std::pair{UILayer::Main, "Main"},
                                      std::pair{UILayer::Popup, "Popup"}, std::pair{UILayer::Top, "Top"}}) {
        auto* group = AddComponent<UIGroupHelperEntity>();
        group->Init(layer, name, *this);
        m_groups[layer] = group;
    }
}

UIGroupHelperEntity* UISystem::GetUiGroupHelper(UILayer layer) {
    const auto group = m_groups.find(layer);
    if (group != m_groups.end()) return group->second;
    engine::LogError("界面层级{}不存在", static_cast<int>(layer));
    return nullptr;
}

void UISystem::Run(engine::Task<UIPanelEntity*> opening) { Component::Run(Forgetting(std::move(opening))); }

engine::Task<UIPanelEntity*> UISystem::Open(const std::type_info& type, UILayer layer, IPanelArgs* args,
                                            bool fromSequence) {
    UIGroupHelperEntity* group = GetUiGroupHelper(layer);
    co_return group ? co_await group->Open(type, args, fromSequence) : nullptr;
}

engine::Task<UIPanelEntity*> UISystem::OpenAsGroupTop(const std::type_info& type, UILayer layer, IPanelArgs* args) {
    UIPanelEntity* panel = co_await Open(type, layer, args, false);
    if (panel) panel->Object().MoveToLast();
    co_return panel;
}

void UISystem::OpenPanel(const std::type_info& type, UILayer layer, IPanelArgs* args) {
    Run(Open(type, layer, args, false));
}

engine::Task<> UISystem::PreLoad(const std::type_info& type, UILayer layer) {
    if (UIGroupHelperEntity* group = GetUiGroupHelper(layer)) co_await group->PreLoad(type);
}

bool UISystem::IsUIOpen(const std::type_info& type, UILayer layer) {
    const UIGroupHelperEntity* group = GetUiGroupHelper(layer);
    return group && group->IsOpen(type);
}

UIPanelEntity* UISystem::GetPanel(const std::type_info& type, UILayer layer) {
    const UIGroupHelperEntity* group = GetUiGroupHelper(layer);
    if (!group) return nullptr;
    UIPanelEntity* panel = group->IsOpen(type) ? group->Find(type) : nullptr;
    if (!panel) engine::LogError("界面{}不存在", FullClassName(type));
    return panel;
}

void UISystem::ClosePanel(UIPanelEntity* panel) {
    const auto* state = panel->GetEntityComponent<UIPanelLogicComponent>();
    if (!state) return engine::LogError("界面{}不存在", FullClassName(typeid(*panel)));
    if (UIGroupHelperEntity* group = GetUiGroupHelper(state->Layer))
        group->Close(typeid(*panel), nullptr, engine::LogLevel::Error);
}

void UISystem::ClosePanel(const std::type_info& type, UILayer layer, IPanelArgs* args) {
    if (UIGroupHelperEntity* group = GetUiGroupHelper(layer)) group->Close(type, args, engine::LogLevel::Warning);
}
void UISystem::CloseAllPanels() {
    for (auto& [layer, group] : m_groups) group->CloseAll();
}
void UISystem::DestroyPanel(const std::type_info& type, UILayer layer, IPanelArgs* args) {
    if (UIGroupHelperEntity* group = GetUiGroupHelper(layer)) group->Destroy(type, args);
}
void UISystem::DestroyAllPanels() {
    for (auto& [layer, group] : m_groups) group->DestroyAll();
}

bool UISystem::TakeBack() {
    for (const auto& [layer, group] : std::views::reverse(m_groups))
        if (UIPanelEntity* panel = group->Topmost()) return panel->TakeBack();
    return false;
}

void UISystem::StartPopUpSequence() {
    IsPopUpSequenceRunning = true;
    PopUpUI();
}
void UISystem::PopUpUI() {
    if (m_popUpSequence.empty()) return;
    const PopUpSequenceInfo next = m_popUpSequence.front();
    m_popUpSequence.pop_front();
    OpenPanelFromPopUpSequence(*next.type, next.layer, next.args);
}
void UISystem::OpenPanelFromPopUpSequence(const std::type_info& type, UILayer layer, IPanelArgs* args) {
    Run(Open(type, layer, args, true));
}
void UISystem::StopPopUpSequence() {
    IsPopUpSequenceRunning = false;
    ClearPopUpSequence();
}

}  // namespace kickvane
