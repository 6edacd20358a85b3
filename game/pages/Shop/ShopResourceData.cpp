#include "game/pages/Shop/ShopResourceData.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Shop/ComprableCoin.h"
#include "game/career/Shop/ComprableEnergy.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Shop/XPBooster.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Tunables/EconomyValues.h"
#include "game/pages/Navigation/SceneDirector.h"
#include "game/pages/Shop/ShopBaseGUI.h"
#include "game/pages/Shop/ShopDrinkCards.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ShopResourceData);

namespace {

using engine::Localized;
using engine::SceneObject;

constexpr float InfoSeconds = 2;

Comprable* FindItem(const std::string& name) { return ShopMNG::Required().FindComprable(name); }

void Refuse(const char* key) { OvPopUpMNG::Required().ShowNoSale(Localized(key)); }

// Why a drink would be wasted now; none when it helps.
const char* FindWaste(ComprableEnergyTypes type) {
    const bool skilled = HabilidadesMNG::Required().HasMaxSkillsAtCurrentLevel(),
               liked = !RelacionesMNG::Required().CouldBeLikedBetter();
    switch (type) {
        case ComprableEnergyTypes::EnergyOne:
        case ComprableEnergyTypes::EnergyFull: {
            // What a drill has taken comes back by itself.
            const int missing = Purse::MaxEnergyPieces - Purse::Required().EnergyPieces();
            return missing < Purse::PiecesOfAMatch ? "K_FullEnergy" : nullptr;
        }
        case ComprableEnergyTypes::Energy24:
            return nullptr;
        case ComprableEnergyTypes::DrinkSkill:
            return skilled ? "K_SkillsMaxed" : nullptr;
        case ComprableEnergyTypes::DrinkSocial:
            return liked ? "K_SocialMaxed" : nullptr;
        case ComprableEnergyTypes::DrinkLightning:
            return skilled && liked ? "K_SkillsMaxed" : nullptr;
    }
    return nullptr;
}

}  // namespace

void ShopResourceData::Init(std::string itemId, ItemTab tab, ShopBaseGUI* shop) {
    m_order = {std::move(itemId), tab, shop, this};
}

// --- buying

void ShopResourceData::OnBuyClick() {
    if (!m_buttonLock.Take()) return;
    if (m_order.tab == ItemTab::ENERGY && !CheckEnergyAndRelationMaxed()) return;
    if (ShopMNG::Required().ReachedMaxPurchases(m_order.itemId)) return Refuse("K_ReachedMaxPurchases");
    TryPurchase();
}

bool ShopResourceData::CheckEnergyAndRelationMaxed() const {
    const auto* energy = dynamic_cast<const ComprableEnergy*>(FindItem(m_order.itemId));
    const char* reason = energy ? FindWaste(energy->Type()) : nullptr;
    if (reason) Refuse(reason);
    return !reason;
}

void ShopResourceData::TryPurchase() {
    const Order order = m_order;
    const Comprable* item = FindItem(order.itemId);
    if (!item) return;
    if (order.IsFull() || ShopMNG::Required().CanAfford(order.itemId)) return order.Buy();
    item->NeedGems() ? OvPopUpMNG::Required().ShowNotEnoughGems() : order.OfferGemsForMissingCoins();
}

// Of that he buys no more, but puts it on.
bool ShopResourceData::Order::IsFull() const {
    const auto* thing = dynamic_cast<const ComprableItem*>(FindItem(itemId));
    return thing && thing->IsFull();
}

void ShopResourceData::Order::Buy() const {
    const bool isBought = !IsFull();
    IAPHelper::Instance().BuyItem(itemId, tab, shop);
    if (isBought && card) card->ShowTween();
}

void ShopResourceData::Order::OfferGemsForMissingCoins() const {
    const int missing = ShopMNG::CostOf(*FindItem(itemId)) - PlayerMNG::Required().Coins();
    const int gems = std::max(1, static_cast<int>(OvValues::GetGemRatio(missing) * static_cast<float>(missing)));
    OvPopUpMNG::Required().ShowPopUpBuyWithGems(Localized("K_BuyMissingCoins"), Localized("K_NotEnoughCoins"), gems,
                                                [order = *this, gems](PopUpButtons answer) {
                                                    OvPopUpMNG::Required().DismissPopUp();
                                                    if (answer == PopUpButtons::BT_OK) order.PayWithGems(gems);
                                                });
}

void ShopResourceData::Order::PayWithGems(int gems) const {
    PlayerMNG& player = PlayerMNG::Required();
    if (player.Gems() < gems) return OvPopUpMNG::Required().ShowNotEnoughGems();
    const engine::Files::Together together;
    // Coins that came in meanwhile stay his.
    player.AddCoins(std::max(0, ShopMNG::CostOf(*FindItem(itemId)) - player.Coins()), false);
    player.AddGems(-gems);
    Buy();
}

// --- other taps

void ShopResourceData::OnTryClick() {
    if (m_buttonLock.Take()) SceneDirector::Required().StartBootsTesting(m_order.itemId);
}

void ShopResourceData::OnAuxEquipClicked() {
    if (m_order.shop) m_order.shop->OnEquipOwnedItem(m_order.itemId);
}

void ShopResourceData::OnInfoClicked() {
    if (!m_locked.locked || !m_locked.locked->IsActive()) return;
    m_locked.conditions->SetActive(false);
    m_locked.locked->SetActive(false);
    m_locked.info->SetActive(true);
    m_locked.skills->SetActive(true);
    After(InfoSeconds, &ShopResourceData::HideInfo);
}

void ShopResourceData::HideInfo() {
    m_locked.conditions->SetActive(true);
    m_locked.locked->SetActive(true);
    m_locked.info->SetActive(false);
    m_locked.skills->SetActive(false);
}

// --- effects

void ShopResourceData::ShowTween() {
    const Comprable* item = FindItem(m_order.itemId);
    if (const auto* heap = dynamic_cast<const ComprableCoin*>(item))
        return FX::Coins(Child("Button_Buy")->Position(), FX::CornerCoinPosition(), std::clamp(heap->Amount(), 20, 60));
    // Beside the thing, or one for each thing that the card could show.
    SceneObject* picture = ChildOptional("Item_Tween");
    if (const auto* card = Get<ShopOnOffCard>(); card && !picture) picture = card->Thing().ChildOptional("Item_Tween");
    if (!picture || !item) return;
    const std::string bottle = XPBooster::FromItemIDSToNameSprite(item->Name());
    if (!dynamic_cast<const ComprableEnergy*>(item))
        picture->Require<engine::Sprite>().SetSprite(bottle.empty() ? item->SpriteName() : bottle);
    picture->SetActive(true);
    for (engine::Tween* tween : picture->GetAll<engine::Tween>()) {
        tween->JumpToStart();
        tween->PlayForward();
    }
    After(picture->Require<engine::TweenAlpha>().Duration(), [picture = engine::Ref<SceneObject>(picture)] {
        if (picture) picture->SetActive(false);
    });
}

void ShopResourceData::HighlightContainer() {
    if (auto* tween = FindOptional<engine::Tween>("Base")) tween->SetEnabled(true);
}

engine::Task<> ShopResourceData::StartTimer(engine::DateTime end, engine::Ref<engine::Label> label) {
    while (engine::Clock::UtcNow() < end && label) {
        label->SetText((end - engine::Clock::UtcNow()).ClockText());
        co_await engine::Seconds(1);
    }
    if (m_order.shop) m_order.shop->Outdate();
}

bool ShopResourceData::OwnedItem(const std::string& name) {
    const auto* item = dynamic_cast<const ComprableItem*>(FindItem(name));
    return item && !dynamic_cast<const ComprableItemLuxury*>(item) && item->DurRest() > 0;
}

}  // namespace kickvane
