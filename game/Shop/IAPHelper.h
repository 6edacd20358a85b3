#pragma once

#include <string>

#include "engine/core/Event.h"

namespace kickvane {

class IOnBuyListener;

enum class ItemTab { DRINKS = 1, ENERGY = 2, RESOURCES = 3, LUXURY = 4, COINS = 5 };

// The one way to buy something of the catalogue: finds the manager that owns that kind of thing and lets it do the
// rest.
class IAPHelper {
public:
    static IAPHelper& Instance();

    engine::Event<> OnLuxuryBought;    // nobody needs to be urged to buy any more
    engine::Event<int> OnCoinsBought;  // coins fly, more for a larger heap

    void BuyItem(const std::string& name, ItemTab tab, IOnBuyListener* listener);
    void BuyDrink(const std::string& name, IOnBuyListener* listener);
    void BuyEnergy(const std::string& name, IOnBuyListener* listener);
    void BuyResource(const std::string& name, IOnBuyListener* listener);
    void BuyLuxury(const std::string& name, IOnBuyListener* listener);
    void BuyCoins(const std::string& name);
};

}  // namespace kickvane
