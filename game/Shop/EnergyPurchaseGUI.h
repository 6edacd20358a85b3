#pragma once

#include <functional>

namespace kickvane {

// Sells energy. Until its screen is built, a notice says that energy is short.
class EnergyPurchaseGUI {
public:
    static void ShowEnergyPurchasePanel(const std::function<void()>& onClose = {});
};

}  // namespace kickvane
