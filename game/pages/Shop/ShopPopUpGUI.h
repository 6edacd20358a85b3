#pragma once

#include <functional>

#include "game/pages/Shop/ShopGUI.h"

namespace kickvane {

// The shop over another screen, narrowed to what that screen needs:
//     ShopPopUpGUI::Open()->SetResourcesTabEnabled([this] { Refresh(); });
class ShopPopUpGUI : public ShopGUI {
public:
    using Action = std::function<void()>;
    // None, after an error line, when it can't be loaded. Say what it sells before the next frame.
    static ShopPopUpGUI* Open();

    // The action runs when the player closes it.
    void SetDrinksTabEnabled(Action onFinished);  // no screen asks for it yet
    void SetResourcesTabEnabled(Action onFinished);
    void SetCoinsTabEnabled(Action onFinished);
    void SetCoinsSelectedByDefault(bool centerOnCoins);
    void ClosePopUp();

    void OnCreated() override;
    void OnStart() override;

private:
    enum class Store { None, Drinks, Resources };
    void ShowTabs(bool drinks, bool resources, bool coins);
    Store m_store = Store::None;
    bool m_coinsSelectedByDefault = false, m_gemsSelectedByDefault = false;
    Action m_onFinished;
};

}  // namespace kickvane
