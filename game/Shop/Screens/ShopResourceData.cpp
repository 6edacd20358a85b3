/*
 * Handles the taps on one shop card and plays the card's effects. A buying tap passes the tap
 * lock, then the check for wasted drinks, then the purchase limit, and only then asks whether the
 * player can afford the item. If so, IAPHelper does the buying; if not, missing coins are offered
 * for gems and missing gems lead to the coins tab or popup. The item is looked up by name each
 * time, and Init must have set that name, the tab and the shop first.
 */
#include "game/Shop/Screens/ShopResourceData.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"
#include "game/Career/PlayerMNG.h"
#include "game/Career/RelacionesMNG.h"
#include "game/Framework/OvGameManager.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"
#include "game/MiniGames/LujoMNG.h"
#include "game/Presentation/SoundMNG.h"
#include "game/Shop/Screens/ShopBaseGUI.h"
#include "game/Shop/Screens/ShopPopUpGUI.h"
#include "game/Shop/ShopMNG.h"
#include "game/Training/HabilidadesMNG.h"
#include "game/World/OvValues.h"

namespace kickvane {

ENGINE_COMPONENT(ShopResourceData);

namespace {

using engine::Localized;
using engine::SceneObject;

constexpr float TapLockSeconds = 0.5F, InfoSeconds = 2;

// Shared by all cards and kept outside them, so the place can still be read when the tapped card
// is gone.
engine::Vector3 s_lastCoinButtonPlace;

Comprable* FindItem(const std::string& name) {
    const auto* shop = ShopMNG::Instance();
    return shop ? shop->FindComprable(name) : nullptr;
}

void Notice(const char* key) {
    if (auto* popups = OvPopUpMNG::Instance()) popups->ShowFadeInFadeOutPopUp(Localized(key), true);
}

void PlayCancel() {
    if (auto* sound = SoundMNG::Instance()) sound->SoundCancel();
}

// What he owns is repaired, everything else is bought.
int CostOf(const Comprable& item) {
    // An owned luxury costs its repair price; without a luxury manager nothing counts as owned and
    // the full price holds.
    const auto* good = dynamic_cast<const ComprableItemLuxury*>(&item);
    const auto* luxury = LujoMNG::Instance();
    return good && luxury && luxury->IsOwned(good) ? good->ReparationCost() : item.Price();
}

// Why a drink would be wasted now; none when it helps.
const char* FindWaste(ComprableEnergyTypes type) {
    // A missing manager counts as "not full yet", so the purchase isn't held back for want of an
    // answer.
    const auto* player = PlayerMNG::Instance();
    const auto* skills = HabilidadesMNG::Instance();
    const auto* relations = RelacionesMNG::Instance();
    const bool skilled = skills && skills->HasMaxSkillsAtCurrentLevel(),
               liked = relations && relations->HasMaxRelationShips();
    switch (type) {
        case ComprableEnergyTypes::EnergyOne:
        case ComprableEnergyTypes::EnergyFull:
            return player && player->HasMaxEnergy() ? "K_FullEnergy" : nullptr;
        case ComprableEnergyTypes::Energy24:
            // Endless energy is of use even with a full bar, so it is never refused.
            return nullptr;
        case ComprableEnergyTypes::DrinkSkill:
            return skilled ? "K_SkillsMaxed" : nullptr;
        case ComprableEnergyTypes::DrinkSocial:
            return liked ? "K_SocialMaxed" : nullptr;
        case ComprableEnergyTypes::DrinkLightning:
            // This drink raises both kinds, so it is wasted only when both are full: with skills
            // at their maximum and relations below it, it can still be bought.
            return skilled && liked ? "K_SkillsMaxed" : nullptr;
    }
    return nullptr;
}

// Where the card keeps the picture that grows and fades when the thing was bought.
const char* PictureOf(const Comprable& item) {
    const auto* energy = dynamic_cast<const ComprableEnergy*>(&item);
    if (!energy) return "Item_Tween";
    switch (energy->Type()) {
        case ComprableEnergyTypes::DrinkSkill:
            return "Skills/Item_Tween";
        case ComprableEnergyTypes::DrinkSocial:
            return "Relations/Item_Tween";
        case ComprableEnergyTypes::DrinkLightning:
            return "SkillsRelations/Item_Tween";
        // The other energies have a single picture directly on the card.
        default:
            return "Item_Tween";
    }
}

}  // namespace

void ShopResourceData::Init(std::string itemId, ItemTab tab, ShopBaseGUI* shop) {
    m_itemId = std::move(itemId);
    m_tab = tab;
    m_shop = shop;
}

engine::Vector3 ShopResourceData::LastCoinButtonPlace() { return s_lastCoinButtonPlace; }

bool ShopResourceData::LockButton() {
    // The first tap finds false, sets true and goes through; further taps within the half second
    // find true and are dropped, so a quick double tap buys once.
    if (std::exchange(m_buttonLocked, true)) return false;
    After(TapLockSeconds, [this] { m_buttonLocked = false; });
    return true;
}

// --- buying

void ShopResourceData::OnBuyClick() {
    if (!LockButton()) return;
    // Noted before the checks, so the place is that of the last tap even when the purchase is
    // refused.
    if (const SceneObject* button = ChildOptional("Button_Buy")) s_lastCoinButtonPlace = button->Position();
    if (m_tab == ItemTab::ENERGY && !CheckEnergyAndRelationMaxed()) return PlayCancel();
    const auto* shop = ShopMNG::Instance();
    if (shop && shop->ReachedMaxPurchases(m_itemId)) return Notice("K_ReachedMaxPurchases");
    TryPurchase();
}

// True means the purchase may go on. The notice with the reason is shown from here, so the caller
// adds only the sound. Items that are no energy pass.
bool ShopResourceData::CheckEnergyAndRelationMaxed() const {
    const auto* energy = dynamic_cast<const ComprableEnergy*>(FindItem(m_itemId));
    const char* reason = energy ? FindWaste(energy->Type()) : nullptr;
    if (reason) Notice(reason);
    return !reason;
}

void ShopResourceData::TryPurchase() {
    const Comprable* item = FindItem(m_itemId);
    if (!item) return;
    if (ShopMNG::Required().CanAfford(m_itemId)) {
        Buy();
        // Buying can make the shop fill its list anew and destroy this card, so it must be checked
        // before its own members are used again.
        if (IsAlive() && m_tab == ItemTab::ENERGY) ShowTween();
        return;
    }
    if (!item->NeedGems())
        OfferGemsForMissingCoins(*item);
    else if (auto* popups = OvPopUpMNG::Instance())
        popups->ShowNotEnoughGemsAndGoToShop([this] { OnNotEnoughGems(); });
    PlayCancel();
}

void ShopResourceData::Buy() { IAPHelper::Instance().BuyItem(m_itemId, m_tab, m_shop); }

void ShopResourceData::OfferGemsForMissingCoins(const Comprable& item) {
    auto* popups = OvPopUpMNG::Instance();
    if (!popups) return;
    const int missing = CostOf(item) - PlayerMNG::Required().Coins();
    // The cast cuts off the fraction: 120 missing coins at a ratio of 0.07 make 8.4, so 8 gems.
    // The lower bound matters for small gaps, where 5 coins at 0.07 would come to 0 gems and be
    // free.
    const int gems = std::max(1, static_cast<int>(OvValues::GetGemRatio(missing) * static_cast<float>(missing)));
    popups->ShowPopUpBuyWithGems(Localized("K_BuyMissingCoins"), Localized("K_NotEnoughCoins"), gems,
                                 [self = engine::Ref<ShopResourceData>(this), gems](PopUpButtons answer) {
                                     OvPopUpMNG::Required().DismissPopUp();
                                     // The list may have been filled anew while the question was open.
                                     if (self && answer == PopUpButtons::BT_OK) self->PayWithGems(gems);
                                 });
}

void ShopResourceData::PayWithGems(int gems) {
    auto* player = PlayerMNG::Instance();
    // Counted at the time of the answer, not when the question was opened.
    if (player->Gems() < gems) {
        OvPopUpMNG::Required().ShowNotEnoughGemsAndGoToShop([this] { OnNotEnoughGems(); });
        return;
    }
    // Coins that came in meanwhile stay his.
    player->AddCoins(std::max(0, CostOf(*FindItem(m_itemId)) - player->Coins()), false);
    // The price is the one the player agreed to, even if fewer coins are missing by now. The coins
    // were topped up to the full cost before, so that Buy finds enough.
    player->AddGems(-gems);
    Buy();
}

void ShopResourceData::OnNotEnoughGems() {
    // An empty LastResource means no agent or trainer list is open, so the shop can switch its own
    // tab. Otherwise, or without a shop, the coins come up in a popup.
    if (m_shop && m_shop->LastResource.empty())
        m_shop->SetCoinsTabSelected();
    else
        ShopPopUpGUI::ShowCoins();
}

// --- other taps

void ShopResourceData::OnTryClick() {
    if (LockButton()) OvGameManager::Required().StartBootsTesting(m_itemId);
}

void ShopResourceData::OnAuxEquipClicked() {
    const engine::Ref<ShopBaseGUI> shop = m_shop;
    if (!shop) return;
    shop->OnEquipOwnedItem(m_itemId);
    shop->UpdateResourceTab();
}

void ShopResourceData::OnInfoClicked() {
    // The locked part is hidden while the info is shown, so a second tap stops here and doesn't
    // start another timer. Cards without a locked part stop here too.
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
    const Comprable* item = FindItem(m_itemId);
    SceneObject* picture = item ? ChildOptional(PictureOf(*item)) : nullptr;
    if (!picture) return;
    // Energies and drinks bring their own picture on the card; the other items borrow the
    // catalogue's sprite.
    if (!dynamic_cast<const ComprableEnergy*>(item)) picture->Get<engine::Sprite>()->SetSprite(item->SpriteName());
    picture->SetActive(true);
    for (engine::Tween* tween : picture->GetAll<engine::Tween>()) {
        // The tweens may have run for an earlier purchase, so they are wound back before they
        // play.
        tween->JumpToStart();
        tween->PlayForward();
    }
    // Hidden once the fade has run its length. The picture is held by a Ref, as it may be
    // destroyed before then.
    After(picture->Get<engine::TweenAlpha>()->Duration(), [picture = engine::Ref<SceneObject>(picture)] {
        if (picture) picture->SetActive(false);
    });
}

void ShopResourceData::HighlightContainer() {
    if (auto* tween = FindOptional<engine::Tween>("Base")) tween->SetEnabled(true);
}

engine::Task<> ShopResourceData::StartTimer(engine::DateTime end, engine::Ref<engine::Label> label) {
    // Ends at the given time or as soon as the label is gone, whichever is first; after that the
    // shop refreshes its tab.
    while (engine::Clock::UtcNow() < end && label) {
        label->SetText((end - engine::Clock::UtcNow()).ClockText());
        co_await engine::Seconds(1);
    }
    if (m_shop) m_shop->UpdateResourceTab();
}

bool ShopResourceData::OwnedItem(const std::string& name) {
    const auto* item = dynamic_cast<const ComprableItem*>(FindItem(name));
    // Luxury is left out, as CostOf asks LujoMNG about that. Other items are owned while matches
    // remain: 3 left is owned, 0 is not.
    return item && !dynamic_cast<const ComprableItemLuxury*>(item) && item->DurRest() > 0;
}

}  // namespace kickvane
