#pragma once

#include <array>
#include <deque>
#include <map>

#include "game/system/Services/UIPanelEntity.h"

namespace kickvane {

class UIGroupHelperEntity;

// The value is also the order in which the layers lie over one another.
enum class UILayer { Background = 0, Main = 100, Popup = 200, Top = 300 };

// Panels that lie over the game's menus: login, dialogs, guides. Opens them by their class, keeps one instance of each
// per layer and uses it again: GameRoot::UI.
class UISystem : public EntityMono {
public:
    bool IsPopUpSequenceRunning = false;

    // Opens in the background; failures are logged.
    template <typename T>
    void OpenPanel(UILayer layer, IPanelArgs* args = nullptr) {
        OpenPanel(typeid(T), layer, args);
    }
    void OpenPanel(const std::type_info& type, UILayer layer, IPanelArgs* args = nullptr);
    template <typename T>
    void OpenPanelAsGroupTop(UILayer layer, IPanelArgs* args = nullptr) {
        Run(OpenAsGroupTop(typeid(T), layer, args));
    }
    template <typename T>
    engine::Task<T*> OpenAndGetPanel(UILayer layer, IPanelArgs* args = nullptr) {
        co_return dynamic_cast<T*>(co_await Open(typeid(T), layer, args, false));
    }
    engine::Task<UIPanelEntity*> OpenAndGetPanel(const std::type_info& type, UILayer layer,
                                                 IPanelArgs* args = nullptr) {
        return Open(type, layer, args, false);
    }
    template <typename T>
    engine::Task<T*> OpenAndGetPanelAsGroupTop(UILayer layer, IPanelArgs* args = nullptr) {
        co_return dynamic_cast<T*>(co_await OpenAsGroupTop(typeid(T), layer, args));
    }
    template <typename T>
    engine::Task<> PreLoadPanel(UILayer layer) {
        return PreLoad(typeid(T), layer);
    }

    // Open, or on its way.
    template <typename T>
    bool IsUIOpen(UILayer layer) {
        return IsUIOpen(typeid(T), layer);
    }
    template <typename T>
    T* GetPanel(UILayer layer) {
        return dynamic_cast<T*>(GetPanel(typeid(T), layer));
    }

    void ClosePanel(UIPanelEntity* panel);
    template <typename T>
    void ClosePanel(UILayer layer, IPanelArgs* args = nullptr) {
        ClosePanel(typeid(T), layer, args);
    }
    void CloseAllPanels();
    template <typename T>
    void DestroyPanel(UILayer layer, IPanelArgs* args = nullptr) {
        DestroyPanel(typeid(T), layer, args);
    }
    void DestroyAllPanels();

    // Gives the back key to the panel that lies over all others; false when none took it.
    bool TakeBack();

    // --- panels that open one after the other
    template <typename T>
    void AddToPopUpSequence(UILayer layer, IPanelArgs* args = nullptr) {
        AddToPopUpSequence(layer, typeid(T), args);
    }
    void AddToPopUpSequence(UILayer layer, const std::type_info& type, IPanelArgs* args = nullptr) {
        m_popUpSequence.push_back({layer, &type, args});
    }
    // When such a panel closes, the next one opens.
    void OpenPanelFromPopUpSequence(const std::type_info& type, UILayer layer, IPanelArgs* args = nullptr);
    void StartPopUpSequence();
    void PopUpUI();
    void StopPopUpSequence();
    void ClearPopUpSequence() { m_popUpSequence.clear(); }

    void OnStart() override;

private:
    struct PopUpSequenceInfo {
        UILayer layer;
        const std::type_info* type;
        IPanelArgs* args;
    };
    UIGroupHelperEntity* GetUiGroupHelper(UILayer layer);
    engine::Task<UIPanelEntity*> Open(const std::type_info& type, UILayer layer, IPanelArgs* args, bool fromSequence);
    engine::Task<UIPanelEntity*> OpenAsGroupTop(const std::type_info& type, UILayer layer, IPanelArgs* args);
    void Run(engine::Task<UIPanelEntity*> opening);
    engine::Task<> PreLoad(const std::type_info& type, UILayer layer);
    bool IsUIOpen(const std::type_info& type, UILayer layer);
    UIPanelEntity* GetPanel(const std::type_info& type, UILayer layer);
    void ClosePanel(const std::type_info& type, UILayer layer, IPanelArgs* args);
    void DestroyPanel(const std::type_info& type, UILayer layer, IPanelArgs* args);

    std::map<UILayer, UIGroupHelperEntity*> m_groups;
    std::deque<PopUpSequenceInfo> m_popUpSequence;
};

}  // namespace kickvane
