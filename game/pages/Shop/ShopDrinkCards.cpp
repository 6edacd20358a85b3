#include "game/pages/Shop/ShopDrinkCards.h"

#include "engine/core/Clock.h"
#include "engine/core/EnumNames.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Sprite.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/ComprableEnergy.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Shop/XPBooster.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/pages/Platform/RewardedVideoBridge.h"
#include "game/pages/Shop/EnergyPurchaseGUI.h"
#include "game/system/Saving/ShopKeys.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Parts/PriceText.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ShopEnergyConfigurer);
ENGINE_COMPONENT(ShopEnergyVideoConfigurer);
ENGINE_COMPONENT(ShopSkillDrinkConfigurer);
ENGINE_COMPONENT(ShopXPBoosterConfigurer);

using engine::Button;
using engine::Label;

namespace {

constexpr std::array Views{"Energy_One", "Energy_Full", "Energy_24", "Skills", "Relations", "SkillsRelations"};
static_assert(Views.size() == engine::EnumNames<ComprableEnergyTypes>.size(), "one for each kind, in their order");

const char* ViewOf(const ComprableEnergy& drink) { return Views[static_cast<std::size_t>(drink.Type())]; }

}  // namespace

void ShopOnOffCard::Choose(const char* thing) {
    m_thing = Child(thing);
    m_thing->SetActive(true);
}

void ShopOnOffCard::ShowOn(bool on) const { m_thing->ShowEither("Item_On", "Item_Off", on); }

void ShopOnOffCard::Sell(const std::string& itemId, int price, ShopBaseGUI* shop) {
    for (const char* view : {"Item_On", "Item_Off"})
        kickvane::ShowPrice(*m_thing->Child(view)->Find<Label>("Button_Buy/Price"), price);
    if (Get<ShopResourceData>()) return;
    auto* controller = Object().Add<ShopResourceData>();
    controller->Init(itemId, ItemTab::ENERGY, shop);
    m_thing->Find<Button>("Item_On/Button_Buy")->Tapped.Add(controller, &ShopResourceData::OnBuyClick);
}

void ShopOnOffCard::ShowGifts(int energy, int skills, int relations) const {
    const engine::SceneObject& table = *m_thing->Child("Gives/Table");
    for (const auto& [name, amount] :
         {std::pair{"Energy", energy}, std::pair{"Skills", skills}, std::pair{"Relations", relations}}) {
        table.Child(name)->SetActive(amount > 0);
        table.Child(name)->Find<Label>("Label")->SetText("+" + std::to_string(amount));
    }
    table.Require<engine::Layout>().Reposition();
}

// --- energy

void ShopEnergyConfigurer::SetConfig(const std::string& itemId, ShopBaseGUI* shop) {
    const ComprableEnergy& energy = *ShopMNG::Required().GetEnergyItems().At(itemId);
    Choose(ViewOf(energy));
    // The guide tells the first price.
    const bool isGuided =
        GuideProgress::Required().PlayingTutorial() && (itemId == "EnergyOne" || itemId == "EnergyFull");
    Sell(itemId, isGuided ? static_cast<int>(energy.OriginalPrice()) : energy.Price(), shop);
    EnableButton();
}

void ShopEnergyVideoConfigurer::SetContainerConfig() {
    Choose("Energy_Free");
    ShowGifts(RewardPieces);
    auto* button = m_thing->Find<Button>("Item_On/Button_Buy");
    button->Tapped.Clear();
    button->Tapped.Add(this, &ShopEnergyVideoConfigurer::OnButtonVideoClick);
    CentreWithIcon(*button->Find<Label>("Price"));
    EnableButton();
}

namespace {

void Notice(const char* key, bool lock) { OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(engine::Localized(key), lock); }

void GiveVideoReward() {
    for (const std::string& key : {PlayerPrefKeys::VIDEO_ENERGY_COUNT(), PlayerPrefKeys::VIDEO_COUNT()})
        engine::Settings::SetInt(key, engine::Settings::GetInt(key) + 1);
    if (auto* panel = EnergyPurchaseGUI::Instance()) panel->OnButtonClose();
    PlayerMNG::Required().AddEnergyPieces(ShopEnergyVideoConfigurer::RewardPieces);
}

}  // namespace

void ShopEnergyVideoConfigurer::OnButtonVideoClick() {
    if (PlayerMNG::Required().HasMaxEnergy()) return Notice("K_FullEnergy", true);
    const double asked = engine::Clock::Time();
    // Whoever closes a video himself needs no message.
    const auto cancel = [asked] {
        if (engine::Clock::Time() - asked < RewardedVideoBridge::LeastSeconds) Notice("K_Error_Video", false);
    };
    RewardedVideoBridge::Request(RewardedVideoMNG::Placement::ENERGY, &GiveVideoReward, cancel);
}

// --- drinks

void ShopSkillDrinkConfigurer::SetConfig(const std::string& itemId, ShopBaseGUI* shop) {
    const ComprableEnergy& drink = *ShopMNG::Required().GetEnergyItems().At(itemId);
    Choose(ViewOf(drink));
    Sell(itemId, drink.Price(), shop);
    ShowGifts(drink.Energy(), drink.SkillPoints(), drink.SocialPoints());
    ShowOn(drink.SkillPoints() == 0 || !HabilidadesMNG::Required().HasMaxSkillWithoutBoots());
}

// --- experience

std::string ShopXPBoosterConfigurer::GetNameBoosterByIncrement(int increment) {
    return XPBooster::FromItemIDSToNameSprite("BoosterXPx" + std::to_string(increment));
}

void ShopXPBoosterConfigurer::SetConfig(const std::string& itemId, ShopBaseGUI* shop) {
    Choose("Booster_XP");
    for (const char* name : {"Item_On", "Item_Off"}) {
        const engine::SceneObject& view = *m_thing->Child(name);
        view.Find<Label>("Label_XP_Multiplier")->SetText(XPBooster::FromItemIDSToKLabel(itemId));
        view.Find<engine::Sprite>("Icon_Bottle")->SetSprite(XPBooster::FromItemIDSToNameSprite(itemId));
    }
    m_thing->Find<Label>("Item_On/Calendar_Num/Label_Matches_Number")
        ->SetNumber(XPBooster::GetBoosterXPMatchDuration(itemId));
    Sell(itemId, ShopMNG::Required().FindComprable(itemId)->Price(), shop);
    m_thing->Find<Button>("Item_On/Button_Equip")->Tapped.AddOnce(this, &ShopXPBoosterConfigurer::EquipBooster);
    ShowOn(!PlayerMNG::Required().HasMaxLevel());
    ShowOwnership();
}

void ShopXPBoosterConfigurer::ShowOwnership() const {
    const auto* player = &PlayerMNG::Required();
    const XPBooster* owned = player->SearchXPBoosterBought(Require<ShopResourceData>().ItemId());
    const bool isEquipped = owned && owned == player->XPBoosterEquipped();
    const engine::SceneObject& view = *m_thing->Child("Item_On");
    view.Child("Calendar_Num")->SetActive(!owned);
    view.Child("Calendar_Num_User")->SetActive(owned != nullptr);
    if (owned) view.Find<Label>("Calendar_Num_User/Label_Matches_Number_Rest")->SetNumber(owned->CurrentMatchDuration);
    view.Child("Button_Buy")->SetActive(!owned);
    view.Child("Button_Equiped")->SetActive(isEquipped);
    view.Child("Button_Equip")->SetActive(owned && !isEquipped);
}

void ShopXPBoosterConfigurer::EquipBooster() {
    SoundMNG::Required().SoundSelect2();
    PlayerMNG& player = PlayerMNG::Required();
    player.EquipXPBoosterByObject(player.SearchXPBoosterBought(Require<ShopResourceData>().ItemId()));
    player.SaveAllXPBooster();
}

}  // namespace kickvane
