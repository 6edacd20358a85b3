#include "game/system/Services/UIGroupHelperEntity.h"

#include <stdexcept>

#include "engine/core/EnumNames.h"
#include "engine/ui/Page.h"
#include "game/system/Content/TemplateLoading.h"

namespace kickvane {
namespace {

std::string AddressOf(const std::type_info& type) { return "Assets/ArtRes/Prefabs/UIPrefabs/" + ShortClassName(type); }

void LogMissing(const std::type_info& type) { engine::LogError("界面{}不存在", FullClassName(type)); }

engine::Task<UIPanelEntity*> MakePanel(const std::type_info& type, engine::SceneObject* parent) {
    engine::SceneObject* object = co_await InstantiateTemplate(AddressOf(type), parent);
    UIPanelEntity* panel = object ? object->Get<UIPanelEntity>() : nullptr;
    if (panel && typeid(*panel) == type) co_return panel;
    if (object) object->Destroy();
    throw std::runtime_error(engine::format("the template {} has no {}", AddressOf(type), FullClassName(type)));
}

}  // namespace

void UIGroupHelperEntity::Init(UILayer layer, const char* name, UISystem& system) {
    m_layer = layer;
    m_layerObject = engine::SceneObject::Make(name, &system.Object());
    m_preload = engine::SceneObject::Make("Preload", m_layerObject);
    m_preload->SetActive(false);
    auto* page = m_layerObject->Add<engine::Page>();
    page->SetFit(engine::Page::Fit::Canvas);
    page->SetOrder(static_cast<int>(layer));
}

void UIGroupHelperEntity::Dispose() {
    Entity::Dispose();
    m_panels.Clear();
}

UIPanelEntity* UIGroupHelperEntity::Find(const std::type_info& type) const { return m_panels.Get(type).panel; }

bool UIGroupHelperEntity::IsOpen(const std::type_info& type) const {
    const Held* held = m_panels.Find(type);
    return held && (held->state->State == UIPanelState::Loading || held->state->State == UIPanelState::Open);
}

UIPanelEntity* UIGroupHelperEntity::Topmost() const {
    UIPanelEntity* topmost = nullptr;
    for (const engine::SceneObject* object : m_layerObject->Children())
        if (auto* panel = object->IsActive() ? object->Get<UIPanelEntity>() : nullptr) topmost = panel;
    return topmost;
}

engine::Task<UIPanelEntity*> UIGroupHelperEntity::Load(const std::type_info& type, engine::SceneObject* parent) {
    if (m_panels.Has(type)) throw std::runtime_error(engine::format("{} is being opened already", FullClassName(type)));
    auto* state = ComponentFactory::Acquire<UIPanelLogicComponent>();
    state->Layer = m_layer;
    state->PanelType = &type;
    m_panels[type].state = state;
    try {
        UIPanelEntity* panel = co_await MakePanel(type, parent);
        panel->AddComponent(state);
        m_panels[type].panel = panel;
        co_return panel;
    } catch (...) {
        m_panels.Erase(type);
        ComponentFactory::Release(state);
        throw;
    }
}

engine::Task<UIPanelEntity*> UIGroupHelperEntity::Open(const std::type_info& type, IPanelArgs* args,
                                                       bool fromSequence) {
    UIPanelEntity* panel = Find(type);
    if (!panel) panel = co_await Load(type, m_layerObject);
    UIPanelLogicComponent& state = *m_panels.At(type).state;
    if (state.State == UIPanelState::Open) co_return panel;
    if (panel->Object().Parent() == m_preload) panel->Object().SetParent(m_layerObject, engine::Keep::Local);
    panel->Object().SetActive(true);
    panel->IsPopUpSequence = fromSequence;
    if (!std::exchange(panel->IsInit, true)) panel->OnInit(args);
    panel->OnOpen(args);
    state.State = UIPanelState::Open;
    co_return panel;
}

engine::Task<> UIGroupHelperEntity::PreLoad(const std::type_info& type) {
    if (Find(type)) co_return engine::LogWarning("界面{}已加载", FullClassName(type));
    co_await Load(type, m_preload);
    m_panels.At(type).state->State = UIPanelState::Default;
}

void UIGroupHelperEntity::Close(const Held& held, IPanelArgs* args) {
    held.panel->Object().SetActive(false);
    held.panel->OnClose(false, args);
    held.state->State = UIPanelState::Close;
}

void UIGroupHelperEntity::Close(const std::type_info& type, IPanelArgs* args, engine::LogLevel whenNotOpen) {
    const Held held = m_panels.Get(type);
    if (!held.panel) return LogMissing(type);
    if (held.state->State == UIPanelState::Open) return Close(held, args);
    engine::Log(whenNotOpen, engine::format("界面{}当前状态不可关闭，当前状态：{}", FullClassName(type),
                                            engine::EnumName(held.state->State)));
}

void UIGroupHelperEntity::CloseAll() {
    const auto panels = m_panels;
    for (const auto& [type, held] : panels)
        if (held.panel && held.state->State == UIPanelState::Open) Close(held, nullptr);
}

void UIGroupHelperEntity::Destroy(const std::type_info& type, IPanelArgs* args) {
    const Held held = m_panels.Get(type);
    if (!held.panel) return LogMissing(type);
    if (held.state->State == UIPanelState::Open) Close(held, args);
    held.panel->OnRecycle(args);
    m_panels.Erase(type);  // the panel's entity releases its state
    held.panel->Object().Destroy();
    ReleaseTemplate(AddressOf(type));
}

void UIGroupHelperEntity::DestroyAll() {
    const auto panels = m_panels;
    for (const auto& [type, held] : panels)
        if (const UIPanelEntity* panel = held.panel) Destroy(typeid(*panel), nullptr);
}

}  // namespace kickvane
