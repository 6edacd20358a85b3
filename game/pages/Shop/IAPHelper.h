#pragma once

#include <string>

#include "engine/core/Event.h"

namespace kickvane {

class IOnBuyListener;

enum class ItemTab { DRINKS = 1, ENERGY = 2, RESOURCES = 3, LUXURY = 4, COINS = 5, PACK = 6 };

// The one way to buy something of the catalogue: finds the manager that owns that kind of thing and lets it do the
// rest.
class IAPHelper {
public:
    static IAPHelper& Instance();

    engine::Event<> OnLuxuryBought;                  // nobody needs to be urged to buy any more
    engine::Event<const std::string&> OnPackBought;  // for real money: whoever owns the thing hands it over

    void BuyItem(const std::string& name, ItemTab tab, IOnBuyListener* listener);  // none: nobody wants to hear of it

    static void EquipOwnedItem(const std::string& name);  // boots, or the contract of an agent or a trainer

    static void DEBUGUpdateGUICoins();

private:
    void BuyDrink(const std::string& name);
    void BuyEnergy(const std::string& name);
    void BuyResource(const std::string& name, IOnBuyListener& listener);
    void BuyLuxury(const std::string& name);
    // A pack by its Id, a bundle by its PurchaseID, or the piggy bank. The store is asked only for what can be given
    // now, and may take its time: the listener hears whether it was sold.
    void BuyPack(const std::string& id, IOnBuyListener& listener);
};

}  // namespace kickvane
