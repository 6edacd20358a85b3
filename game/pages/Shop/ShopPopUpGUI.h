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
    void ClosePopUp();

    void OnCreated() override;
    void OnStart() override;

private:
    enum class Store { None, Drinks, Resources, Coins };
    void ShowTabs(bool drinks, bool resources, bool coins);
    Store m_store = Store::None;
    Action m_onFinished;
};

}  // namespace kickvane
