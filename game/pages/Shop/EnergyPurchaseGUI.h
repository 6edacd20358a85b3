#pragma once

#include <functional>

#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/pages/Shop/ShopBaseGUI.h"

namespace kickvane {

// Sells energy over the menu: when the player asks for it, or when he is too tired for a match.
class EnergyPurchaseGUI : public ShopBaseGUI, public engine::Single<EnergyPurchaseGUI> {
public:
    // Does nothing while it is open.
    static void ShowEnergyPurchasePanel(std::function<void()> onClose = {});
    // A match was asked for without energy.
    static void ShowForMatch(std::function<void()> onClose);
    // The one refill for free.
    void ShowFirstTimeRefill();
    void OnButtonClose();

    void OnNoInternetConnection() override { Outdate(); }
    void OnNoBackendConnection() override { Outdate(); }
    void OnEnergyIsBought() override { OnButtonClose(); }
    void OnCreated() override;

protected:
    void Fill() override;

private:
    void ShowRefillMode();
    void ShowFullEnergyMode();
    void ShowBase(float height, const char* title) const;
    engine::Task<> Countdown();
    void OnFreeEnergyClick();

    std::function<void()> m_onClose;
    engine::TaskHandle m_countdown;
};

}  // namespace kickvane
