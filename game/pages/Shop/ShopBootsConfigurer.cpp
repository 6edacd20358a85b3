#include "game/pages/Shop/ShopBootsConfigurer.h"

#include <algorithm>
#include <array>

#include "engine/ui/Button.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/pages/Shop/ShopBaseGUI.h"
#include "game/pages/Shop/ShopPopUpGUI.h"
#include "game/widgets/Parts/Colors.h"

namespace kickvane {

ENGINE_COMPONENT(ShopBootsConfigurer);

namespace {

using engine::Label;
using engine::SceneObject;

constexpr float LockedAlpha = 160 / 255.0F, EmptyBarAlpha = 50 / 255.0F, EmptyRowAlpha = 100 / 255.0F;
constexpr int LastLevelWithoutRenewal = 15;

using Conditions = std::array<BootsCondition, 3>;

void ShowCondition(const SceneObject& row, const BootsCondition& condition, bool capped) {
    const std::string label = std::string("Label_") + condition.name;
    auto* number = row.Find<Label>(label + "_Num");
    const int reached = capped ? std::min(condition.reached, condition.needed) : condition.reached;
    number->SetText((condition.IsLevel() ? "" : std::to_string(reached) + "/") + std::to_string(condition.needed));
    row.Child("Tick")->SetActive(condition.IsMet());
    if (!condition.IsMet()) return;
    for (Label* text : {number, row.Find<Label>(label)}) text->SetColor(Colors::GetColor(Colors::ColorGreen07));
}

// One row below the other, on a plate that is as high as they need.
void ShowConditions(const SceneObject& container, const Conditions& conditions) {
    constexpr float RowHeight = 64, Margin = 12;
    const bool capped = std::ranges::all_of(conditions, [](const BootsCondition& one) { return one.needed >= 1; });
    float height = Margin;
    for (const BootsCondition& condition : conditions) {
        SceneObject& row = *container.Child(std::string("Container_") + condition.name);
        const bool isAsked = condition.IsLevel() || condition.needed >= 1;
        row.SetActive(isAsked);
        if (!isAsked) continue;
        row.SetLocalPosition({0, -height - RowHeight / 2, 0});
        height += RowHeight;
        ShowCondition(row, condition, capped);
    }
    auto* base = container.Find<engine::Sprite>("Base");
    base->SetHeight(height + Margin);
    base->Object().SetLocalPosition({0, -base->Height() / 2, 0});
}

// Pairs of low levels, gifts and limited pairs are worn until they fall apart.
bool CanBeRenewed(const ComprableItemWearable& boots) {
    const bool isOutgrown =
        boots.UnlockLevel() <= LastLevelWithoutRenewal && boots.UnlockLevel() < PlayerMNG::Required().Level();
    return !boots.IsFull() && !boots.OnlyInPack() &&
           (boots.DurRest() < 1 || (!isOutgrown && !ShopMNG::Required().IsUnlockableItem(boots.Name())));
}

// Of the four numbers below it.
std::string TotalText(const ComprableItemWearable& boots) {
    return engine::LocalizedDecimal(engine::ShortestText(ComprableItemWearable::SkillPoints(boots.GetTotalSkills())));
}

}  // namespace

void ShopBootsConfigurer::SetConfig(const ComprableItemWearable& boots, const UnlockedItem* offer, ShopBaseGUI* shop) {
    m_offerExpireTime = {};
    m_offerTimer.Stop();
    Object().GetOrAdd<ShopResourceData>()->Init(boots.Name(), ItemTab::RESOURCES, shop);
    FillBaseInfo(boots);
    // What a purchase gives is told only where there is one.
    const bool isSold = boots.DurRest() < 1 || CanBeRenewed(boots);
    ShowCalendars(*Child("Container_Boots_Base/Calendar_Num"), isSold ? boots.DurMax() : 0, boots.DurRest());
    const bool isLocked = FillLockedInfo(boots);
    FillButtonsInfo(boots, shop).SetActive(!isLocked);
    FillOffer(isLocked ? nullptr : offer);
    FillSkillBars(boots);
}

void ShopBootsConfigurer::SetPackConfig(const std::string& itemId) {
    const ComprableItemWearable& boots = *ShopMNG::Required().GetItems().At(itemId);
    FillBaseInfo(boots);
    SetText("Container_Boots_Base/Label_Total", "+ " + TotalText(boots));
    SetText("Container_Boots_Base/Calendar_Num/Label", std::to_string(boots.DurMax()));
    for (const char* part : {"Button_Buy", "Button_Buy_Gem", "Button_02", "Button_TryIt", "Calendar_Num_User"})
        Show(part, false);
    Show("Container_Boots_Skills", true);
    FillSkillBars(boots);
}

void ShopBootsConfigurer::FillBaseInfo(const ComprableItemWearable& boots) const {
    SetText("Container_Boots_Base/Label_Title", boots.ItemLocalization());
    SetText("Container_Locked/Label_Title", boots.ItemLocalization());
    SetText("Container_Boots_Base/Label_Total", "+" + TotalText(boots));
    Find<engine::Sprite>("Container_Item/Item")->SetSprite(boots.SpriteName());
}

// --- what is missing

bool ShopBootsConfigurer::FillLockedInfo(const ComprableItemWearable& boots) {
    const Conditions conditions = ShopMNG::ConditionsOf(boots);
    const bool isLocked = boots.DurRest() < 1 && !std::ranges::all_of(conditions, &BootsCondition::IsMet);
    Show("Container_Boots_Base", !isLocked);
    Show("Container_Boots_Skills", !isLocked);
    Show("Container_Locked", isLocked);
    Show("Container_Boots_Info", isLocked);
    Find<engine::Sprite>("Container_Item/Item")->SetAlpha(isLocked ? LockedAlpha : 1);
    for (const char* part : {"Container_Item/Rays", "Container_Item/Glow"}) Show(part, !isLocked);
    SceneObject& container = *Child("Container_Unlock");
    container.SetActive(isLocked);
    if (!isLocked) return false;

    ShowConditions(container, conditions);

    auto& controller = Require<ShopResourceData>();
    controller.SetLockedViews(
        {Child("Container_Boots_Base"), Child("Container_Boots_Skills"), Child("Container_Locked"), &container});
    Find<engine::Button>("Container_Boots_Info/Button_Info")
        ->Tapped.AddOnce(&controller, &ShopResourceData::OnInfoClicked);
    return true;
}

// --- pairs that are sold for a while only

void ShopBootsConfigurer::FillOffer(const UnlockedItem* offer) {
    const bool isForAll = offer && (offer->ItemId == "TutoBoots1" || offer->ItemId == "Boots_Common_01_L0");
    const bool ends = offer && offer->CurrentCondition == UnlockedItem::ByTime && offer->IsOnSale();
    Show("Container_LimitedOffer", offer && offer->CurrentCondition == UnlockedItem::ByStock && !isForAll);
    Show("Container_Timer", ends);
    if (!ends) return;
    m_offerExpireTime = offer->ExpireTime;
    if (IsRunning()) OnEnabled();
}

void ShopBootsConfigurer::OnEnabled() {
    if (m_offerExpireTime == engine::DateTime()) return;
    m_offerTimer.Stop();
    m_offerTimer =
        Routine(Require<ShopResourceData>().StartTimer(m_offerExpireTime, Find<Label>("Container_Timer/Label_Time")));
}

// --- buttons

SceneObject& ShopBootsConfigurer::FillButtonsInfo(const ComprableItemWearable& boots, ShopBaseGUI* shop) {
    const bool isOwned = boots.DurRest() >= 1;
    SceneObject& tryIt = *Child("Button_TryIt");
    tryIt.SetActive(!isOwned && PlayerMNG::Required().Level() >= boots.UnlockLevel() &&
                    !dynamic_cast<ShopPopUpGUI*>(shop) && !GuideProgress::Required().PlayingTutorial());
    tryIt.Require<engine::Button>().Tapped.AddOnce(&Require<ShopResourceData>(), &ShopResourceData::OnTryClick);
    return ShowButtons(boots, CanBeRenewed(boots) || !isOwned, &boots == ItemsMNG::Required().GetCurrentEquipedBoots());
}

// --- skills

void ShopBootsConfigurer::FillSkillBars(const ComprableItemWearable& boots) const {
    for (const auto& [skill, name] : FourSkills) {
        const int bonus = boots.Bonus(skill);
        const SceneObject& row = *Child("Container_Boots_Skills")->Child(engine::format("Base_Skill_{}", name));
        const float points = ComprableItemWearable::SkillPoints(bonus);
        auto* number = row.Find<Label>("Label_Num");
        number->SetText("+" + std::to_string(static_cast<int>(points)));
        const SceneObject& bar = *row.Child(engine::format("Progress_Bar_{}", name));
        bar.Require<engine::ProgressBar>().SetValue(points / 100);
        if (bonus >= 1) continue;
        number->Object().SetActive(false);
        bar.Require<engine::Sprite>().SetAlpha(EmptyBarAlpha);
        bar.Child("Fill")->SetActive(false);
        row.Find<Label>("Label")->SetAlpha(EmptyRowAlpha);
        row.Find<engine::Sprite>("Icon")->SetAlpha(EmptyRowAlpha);
    }
}

}  // namespace kickvane
