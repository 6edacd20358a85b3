#include "game/pages/Shop/IAPHelper.h"

#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Rewards/LiveOpsMNG.h"
#include "game/career/Rewards/OffersMNG.h"
#include "game/career/Rewards/PiggyBankMNG.h"
#include "game/career/Shop/BebidasMNG.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/IOnBuyListener.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/pages/Navigation/LoadingScreen.h"
#include "game/pages/Shop/PackStore.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

namespace {
IOnBuyListener s_nobody;  // stands in for a caller that wants to hear nothing

void PlayBought() { SoundMNG::Required().SoundComprar(); }

// What the store calls a pack, a bundle or the piggy bank; empty for what can't be given now.
std::string StoreIdOf(const std::string& id) {
    if (const OfferPack* pack = OffersMNG::Required().FindOnSale(id)) return pack->StoreID;
    const bool isFullBank = id == PiggyBankMNG::STORE_ID && PiggyBankMNG::Required().CanPurchase();
    return isFullBank || LiveOpsMNG::Required().FindOnSale(id) ? id : std::string();
}

}  // namespace

IAPHelper& IAPHelper::Instance() {
    static IAPHelper helper;
    return helper;
}

void IAPHelper::BuyItem(const std::string& name, ItemTab tab, IOnBuyListener* caller) {
    IOnBuyListener& listener = caller ? *caller : s_nobody;
    SoundMNG& sound = SoundMNG::Required();
    sound.SoundSelect2();
    if (name.empty()) {
        sound.SoundCancel();
        return;
    }
    // After a kill at any moment he has paid and has it, or neither.
    const engine::Files::Together together;
    switch (tab) {
        case ItemTab::DRINKS:
            return BuyDrink(name);
        case ItemTab::ENERGY:
            listener.OnEnergyIsBought();
            return BuyEnergy(name);
        case ItemTab::RESOURCES:
            return BuyResource(name, listener);
        case ItemTab::LUXURY:
            return BuyLuxury(name);
        case ItemTab::COINS:
            ShopMNG::Required().SellCoins(name);
            return;
        case ItemTab::PACK:
            return BuyPack(name, listener);
    }
}

void IAPHelper::BuyDrink(const std::string& name) {
    PlayBought();
    BebidasMNG::Required().ComprarBebida(name);
}

void IAPHelper::BuyEnergy(const std::string& name) {
    PlayBought();
    DrinksManager::Required().PurchaseItem(name);
}

void IAPHelper::BuyResource(const std::string& name, IOnBuyListener& listener) {
    PlayBought();
    auto* item = dynamic_cast<ComprableItem*>(ShopMNG::Required().FindComprable(name));
    const auto* boots = dynamic_cast<ComprableItemWearable*>(item);
    const auto* trainer = dynamic_cast<ComprableItemPersonalTrainer*>(item);
    const auto* agent = dynamic_cast<ComprableItemPersonalAgent*>(item);
    if (boots || trainer || agent) {
        if (item->IsFull()) {
            listener.OnEquipOwnedItem(name);
        } else {
            if (boots) ItemsMNG::Required().ComprarItems(name);
            if (trainer) EntrenadorPersonalMNG::Required().ComprarEntrenador(name);
            if (agent) AgentePersonalMNG::Required().ComprarAgente(name);
            if (!boots) SoundMNG::Required().SoundOn();
        }
        if (boots) listener.SetCenteredBoots(name);
    }
}

void IAPHelper::BuyLuxury(const std::string& name) {
    if (LujoMNG::Required().ComprarItem(name)) {
        PlayBought();
        OnLuxuryBought();
    }
}

void IAPHelper::BuyPack(const std::string& id, IOnBuyListener& listener) {
    constexpr float LongestWaitSeconds = 3;
    // A screen may be gone before the store answers.
    auto* screen = dynamic_cast<engine::Component*>(&listener);
    const auto finish = [this, id, &listener, isScreen = screen != nullptr, alive = engine::Ref(screen)](bool bought) {
        if (bought) {
            PlayBought();
            OnPackBought(id);
        }
        IOnBuyListener& caller = !isScreen || alive ? listener : s_nobody;
        bought ? caller.OnIAPProcessSuccess(id) : caller.OnIAPProcessFailed(id);
    };
    const std::string storeId = StoreIdOf(id);
    if (storeId.empty()) {
        OvPopUpMNG::Required().ShowNoSale(engine::Localized("K_Offer_Over"));
        return finish(false);
    }
    LoadingScreen::ShowLS(LongestWaitSeconds);
    PackStore::Buy(storeId, finish);
}

void IAPHelper::EquipOwnedItem(const std::string& name) {
    SoundMNG::Required().SoundSelect2();
    const ShopMNG& shop = ShopMNG::Required();
    if (shop.GetItems().Has(name)) return ItemsMNG::Required().EquiparObjeto(name);
    SoundMNG::Required().SoundOn();
    shop.GetAgent().Has(name) ? AgentePersonalMNG::Required().EquiparAgente(name)
                              : EntrenadorPersonalMNG::Required().EquiparEntrenador(name);
}

void IAPHelper::DEBUGUpdateGUICoins() {
    if (auto* label = engine::ComponentOf<engine::Label>(engine::Scenes::Find("Label_Coins")))
        label->SetNumber(PlayerMNG::Required().Coins());
}

}  // namespace kickvane
