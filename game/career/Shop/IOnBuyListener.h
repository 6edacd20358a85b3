#pragma once

#include <string>

namespace kickvane {

// Whoever starts a purchase, and wants to know what became of it.
class IOnBuyListener {
public:
    virtual ~IOnBuyListener() = default;
    virtual void OnEquipOwnedItem(const std::string& name) { (void)name; }
    // Before energy is bought: a screen that sells nothing else closes.
    virtual void OnEnergyIsBought() {}
    // The boots list should bring this pair into view.
    virtual void SetCenteredBoots(const std::string& boots) { (void)boots; }
    // Of purchases for real money.
    virtual void OnIAPProcessSuccess(const std::string& name) { (void)name; }
    virtual void OnIAPProcessFailed(const std::string& name) { (void)name; }
};

}  // namespace kickvane
