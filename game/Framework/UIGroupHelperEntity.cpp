/*
 * Keeps the panels of one UI layer, at most one per class, and takes them through loading,
 * opening, closing and destruction. Two maps keyed by type carry this: m_panels holds the loaded
 * panels and m_states their logic components. PreLoad fills only the first map, so a panel without
 * a state has been loaded but not opened yet. Closing hides a panel and keeps both entries for a
 * quick reopening, while Destroy removes both and releases the template. Init has to run first,
 * since it makes the layer's objects.
 */
#include "game/Framework/UIGroupHelperEntity.h"

#include <array>
#include <stdexcept>

#include "engine/core/EnumNames.h"
#include "engine/ui/Page.h"
#include "game/Framework/FrameworkLog.h"
#include "game/Framework/TemplateLoading.h"

namespace kickvane {
namespace {

const char* NameOf(UILayer layer) {
    switch (layer) {
        case UILayer::Background:
            return "Background";
        case UILayer::Main:
            return "Main";
        case UILayer::Popup:
            return "Popup";
        case UILayer::Top:
            return "Top";
    }
    return "";
}

// The template has to carry the short name of its panel class, because the address is built from
// nothing else.
std::string AddressOf(const std::type_info& type) { return "Assets/ArtRes/Prefabs/UIPrefabs/" + ShortClassName(type); }

void LogMissing(const std::type_info& type) { FrameworkError(engine::format("界面{}不存在", FullClassName(type))); }

std::string NotOpen(const std::type_info& type, UIPanelState state) {
    return engine::format("界面{}当前状态不可关闭，当前状态：{}", FullClassName(type), engine::EnumName(state));
}

}  // namespace

void UIGroupHelperEntity::Init(UILayer layer, UISystem& system) {
    m_layer = layer;
    m_layerObject = engine::SceneObject::Make(NameOf(layer), &system.Object());
    m_preload = engine::SceneObject::Make("Preload", m_layerObject);
    // Panels loaded under this inactive object stay hidden until Open moves them to the layer.
    m_preload->SetActive(false);
    auto* page = m_layerObject->Add<engine::Page>();
    page->SetFit(engine::Page::Fit::Canvas);
    page->SetOrder(static_cast<int>(layer));
}

void UIGroupHelperEntity::Dispose() {
    Entity::Dispose();
    m_panels.Clear();
    m_states.Clear();
}

UIPanelLogicComponent* UIGroupHelperEntity::StateOf(const std::type_info& type) const { return m_states.Get(type); }

UIPanelLogicComponent* UIGroupHelperEntity::MakeState(const std::type_info& type, UIPanelState value) {
    auto* state = ComponentFactory::Acquire<UIPanelLogicComponent>();
    state->State = value;
    state->Layer = m_layer;
    state->PanelType = &type;
    return m_states[type] = state;
}

void UIGroupHelperEntity::DropState(const std::type_info& type) {
    // A state with a parent belongs to a panel's entity and is released there. Only a loose one,
    // as after a failed load, is released here.
    if (UIPanelLogicComponent* state = StateOf(type); state && !state->Parent) ComponentFactory::Release(state);
    m_states.Erase(type);
}

UIPanelEntity* UIGroupHelperEntity::Find(const std::type_info& type) const { return m_panels.Get(type).Get(); }

bool UIGroupHelperEntity::IsOpen(const std::type_info& type) const {
    const UIPanelLogicComponent* state = StateOf(type);
    // A panel that is still loading counts as open already.
    return state && (state->State == UIPanelState::Loading || state->State == UIPanelState::Open);
}

UIPanelEntity* UIGroupHelperEntity::Topmost() const {
    UIPanelEntity* topmost = nullptr;
    // The last active child wins, so the order of the children decides. Closed panels and the
    // preload object are inactive and drop out.
    for (const engine::SceneObject* object : m_layerObject->Children())
        if (auto* panel = object->IsActive() ? object->Get<UIPanelEntity>() : nullptr) topmost = panel;
    return topmost;
}

engine::Task<UIPanelEntity*> UIGroupHelperEntity::Load(const std::type_info& type, engine::SceneObject* parent) {
    engine::SceneObject* object = co_await InstantiateTemplate(AddressOf(type), parent);
    UIPanelEntity* panel = object ? object->Get<UIPanelEntity>() : nullptr;
    // The class has to match exactly; a derived panel is refused too, as it would be stored under
    // the wrong type. The object is destroyed before the throw so that no stray copy stays in the
    // scene.
    if (!panel || typeid(*panel) != type) {
        if (object) object->Destroy();
        throw std::runtime_error(engine::format("the template {} has no {}", AddressOf(type), FullClassName(type)));
    }
    m_panels[type] = panel;
    co_return panel;
}

engine::Task<UIPanelEntity*> UIGroupHelperEntity::Open(const std::type_info& type, IPanelArgs* args,
                                                       bool fromSequence) {
    UIPanelEntity* panel = Find(type);
    UIPanelLogicComponent* state = StateOf(type);
    if (panel) {
        // Opening an open panel changes nothing: OnOpen does not run again and the new args are
        // ignored.
        if (state && state->State == UIPanelState::Open) co_return panel;
        if (panel->Object().Parent() == m_preload) panel->Object().SetParent(m_layerObject, engine::Keep::Local);
        // This is the first opening of a preloaded panel, which has no state so far.
        if (!state) panel->AddComponent(state = MakeState(type, UIPanelState::Default));
        panel->Object().SetActive(true);
    } else {
        // A state without a panel means that another Open is still waiting for its template. A
        // second load would give two panels of one type.
        if (state) throw std::runtime_error(engine::format("{} is being opened already", FullClassName(type)));
        state = MakeState(type, UIPanelState::Loading);
        try {
            panel = co_await Load(type, m_layerObject);
        } catch (...) {
            // Without this the Loading state would stay behind and each later Open of the type
            // would throw.
            DropState(type);
            throw;
        }
        panel->AddComponent(state);
    }
    panel->IsPopUpSequence = fromSequence;
    // OnInit runs once in a panel's life, at its first opening and not at preloading; OnOpen
    // follows at every opening.
    if (!std::exchange(panel->IsInit, true)) panel->OnInit(args);
    panel->OnOpen(args);
    state->State = UIPanelState::Open;
    co_return panel;
}

engine::Task<> UIGroupHelperEntity::PreLoad(const std::type_info& type) {
    if (Find(type)) {
        FrameworkWarning(engine::format("界面{}已加载", FullClassName(type)));
        co_return;
    }
    co_await Load(type, m_preload);
}

void UIGroupHelperEntity::Close(UIPanelEntity& panel, UIPanelLogicComponent& state, IPanelArgs* args) {
    panel.Object().SetActive(false);
    panel.OnClose(false, args);
    state.State = UIPanelState::Close;
}

void UIGroupHelperEntity::Close(UIPanelEntity* panel) {
    const std::type_info& type = typeid(*panel);
    // The panel has to be the one registered here for its type, not merely one of the same class.
    if (Find(type) != panel) return LogMissing(type);
    UIPanelLogicComponent* state = StateOf(type);
    if (!state || state->State != UIPanelState::Open)
        return FrameworkError(NotOpen(type, state ? state->State : UIPanelState::Default));
    Close(*panel, *state, nullptr);
}

void UIGroupHelperEntity::Close(const std::type_info& type, IPanelArgs* args) {
    UIPanelEntity* panel = Find(type);
    if (!panel) return LogMissing(type);
    UIPanelLogicComponent* state = StateOf(type);
    if (!state || state->State != UIPanelState::Open)
        return FrameworkWarning(NotOpen(type, state ? state->State : UIPanelState::Default));
    Close(*panel, *state, args);
}

void UIGroupHelperEntity::CloseAll() {
    // Gathered first, so that an OnClose which opens or destroys panels cannot change the map
    // during the loop over it.
    std::vector<UIPanelEntity*> open;
    for (auto& [type, panel] : m_panels)
        if (const auto* state = m_states.Get(type); panel && state && state->State == UIPanelState::Open)
            open.push_back(panel);
    for (UIPanelEntity* panel : open) Close(*panel, *StateOf(typeid(*panel)), nullptr);
}

void UIGroupHelperEntity::Destroy(UIPanelEntity& panel, IPanelArgs* args) {
    const std::type_info& type = typeid(panel);
    // An open panel gets its OnClose before OnRecycle; one that is closed or only preloaded goes
    // straight to OnRecycle.
    if (UIPanelLogicComponent* state = StateOf(type); state && state->State == UIPanelState::Open)
        Close(panel, *state, args);
    panel.OnRecycle(args);
    m_panels.Erase(type);
    m_states.Erase(type);  // the panel's entity releases it
    panel.Object().Destroy();
    // The type is still valid after the panel is gone, because type_info objects live as long as
    // the program.
    ReleaseTemplate(AddressOf(type));
}

void UIGroupHelperEntity::Destroy(const std::type_info& type, IPanelArgs* args) {
    UIPanelEntity* panel = Find(type);
    panel ? Destroy(*panel, args) : LogMissing(type);
}

void UIGroupHelperEntity::DestroyAll() {
    std::vector<engine::Ref<UIPanelEntity>> panels;
    for (auto& [type, panel] : m_panels) panels.push_back(panel);
    // Destroying one panel may take others with it, so each reference is checked again just before
    // use.
    for (auto& panel : panels)
        if (panel) Destroy(*panel, nullptr);
}

}  // namespace kickvane
