#pragma once

#include <string>

namespace kickvane {

// Whoever starts a purchase: it is told what to show anew.
class IOnBuyListener {
public:
    virtual ~IOnBuyListener() = default;
    virtual void UpdateDrinkTab() {}
    virtual void UpdateResourceTab() {}
    virtual void UpdateLuxuryTab() {}
    virtual void UpdateCoinTab() {}
    virtual void OnEquipOwnedItem(const std::string& name) { (void)name; }
    virtual void SetLastBoughtItem(const std::string& name) { (void)name; }
    // Before energy is bought: a screen that sells nothing else closes.
    virtual void OnEnergyIsBought() {}
    // The boots list should show this pair when it is filled anew.
    virtual void CenterOnBoots(const std::string& name) { (void)name; }
    // Of purchases for real money.
    virtual void OnIAPProcessSuccess(const std::string& name) { (void)name; }
    virtual void OnIAPProcessFailed(const std::string& name) { (void)name; }
};

}  // namespace kickvane
