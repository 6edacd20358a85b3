#pragma once

#include "engine/core/Log.h"
#include "engine/core/OrderedMap.h"
#include "game/system/Services/UISystem.h"

namespace kickvane {

enum class UIPanelState { Default, UnLoad, Loading, Open, Close };

// The state of one class of panel in one layer. It is also attached to the panel, which finds its layer by it.
class UIPanelLogicComponent : public Entity {
public:
    UILayer Layer = UILayer::Main;
    UIPanelState State = UIPanelState::Loading;
    const std::type_info* PanelType = nullptr;
    void OnAcquire(const std::any& userData) override {
        Entity::OnAcquire(userData);
        State = UIPanelState::Loading;
    }
};

// The panels of one layer, on a canvas page of their own.
class UIGroupHelperEntity : public Entity {
public:
    void Init(UILayer layer, const char* name, UISystem& system);
    void Dispose() override;

    // Raises an error when the panel can't be loaded, or is being loaded already.
    engine::Task<UIPanelEntity*> Open(const std::type_info& type, IPanelArgs* args, bool fromSequence);
    engine::Task<> PreLoad(const std::type_info& type);
    bool IsOpen(const std::type_info& type) const;
    UIPanelEntity* Find(const std::type_info& type) const;
    UIPanelEntity* Topmost() const;  // of those that show, or none
    void Close(const std::type_info& type, IPanelArgs* args, engine::LogLevel whenNotOpen);
    void CloseAll();
    void Destroy(const std::type_info& type, IPanelArgs* args);
    void DestroyAll();

private:
    struct Held {
        UIPanelLogicComponent* state = nullptr;
        engine::Ref<UIPanelEntity> panel;  // none while it is loaded
    };
    engine::Task<UIPanelEntity*> Load(const std::type_info& type, engine::SceneObject* parent);
    static void Close(const Held& held, IPanelArgs* args);

    UILayer m_layer = UILayer::Main;
    engine::Ref<engine::SceneObject> m_layerObject, m_preload;
    engine::OrderedMap<std::type_index, Held> m_panels;
};

}  // namespace kickvane
