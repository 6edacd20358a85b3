#include "game/pages/Profile/PersonalizationPanelGUI.h"

#include <array>

#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Page.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Touch.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/pages/Profile/AppearancePageGUI.h"
#include "game/pages/Profile/AvatarStage.h"
#include "game/pages/Shop/ShopGUI.h"
#include "game/pages/Shop/ShopResourceData.h"
#include "game/widgets/Motion/ScrollHelpers.h"
#include "game/widgets/Parts/PriceText.h"

namespace kickvane {

ENGINE_COMPONENT(PersonalizationPanelGUI);

namespace {

using engine::Button;
using engine::Label;
using engine::SceneObject;
using engine::Sprite;

constexpr const char *TabRow = "ScrollView_Categories/Table_Luxury", *ItemGrid = "ScrollView_Items/Table",
                     *InfoBox = "Container_Item_Info";

// What a kind of goods is good for, besides the lifestyle.
struct Kind {
    LuxuryType type;
    const char *tab, *icon, *caption;
    int (ComprableItemLuxury::*bonus)() const;
};
constexpr std::array Kinds{
    Kind{LuxuryType::GADGET, "Button_Objects", "Icon_Social_Team", "K_Team", &ComprableItemLuxury::TeamBonus},
    Kind{LuxuryType::VEHICLE, "Button_Vehicles", "Icon_Social_Fans", "K_Fans", &ComprableItemLuxury::FansBonus},
    Kind{LuxuryType::PROPERTY, "Button_Properties", "Icon_Energy_Countdown", "K_EnergyRegeneration",
         &ComprableItemLuxury::Energy},
    Kind{LuxuryType::GYM, "Button_Gym", "Icon_Social_Coach", "K_Coach", &ComprableItemLuxury::CoachBonus}};

const Kind& KindOf(LuxuryType type) {
    for (const Kind& kind : Kinds)
        if (kind.type == type) return kind;
    return Kinds[0];
}

const ComprableItemLuxury* GetLuxuryItem(const std::string& name) {
    return dynamic_cast<const ComprableItemLuxury*>(ShopMNG::Required().FindComprable(name));
}

bool IsOwned(const ComprableItemLuxury& good) { return good.IsFull() || LujoMNG::Required().IsOwned(&good); }

}  // namespace

void PersonalizationPanelGUI::DescribeFields(engine::FieldList& fields) { fields("itemPreview", m_itemPreview); }

void PersonalizationPanelGUI::OnCreated() {
    for (const SceneObject* tab : Child(TabRow)->Children())
        tab->Require<Button>().Tapped.Add(this, [this, tab] { SelectLuxuryCategorie(*tab); });
    Child(InfoBox)
        ->Find<Button>("Button_Buy")
        ->Tapped.Add(Object().GetOrAdd<ShopResourceData>(), &ShopResourceData::OnBuyClick);
    Find<Button>("Toggle_Luxury_Outfit")->Tapped.Add(this, &PersonalizationPanelGUI::OnClickToggle);
}

// --- the two pages

AppearancePageGUI& PersonalizationPanelGUI::Outfit() const { return *Find<AppearancePageGUI>("Page_Outfit"); }

bool PersonalizationPanelGUI::ShowsOutfit() const { return Outfit().Object().IsActiveSelf(); }

void PersonalizationPanelGUI::ShowPage(bool luxury) {
    for (const char* part : {InfoBox, "ScrollView_Categories", "ScrollView_Items"}) Child(part)->SetActive(luxury);
    Outfit().Object().SetActive(!luxury);
    const SceneObject& toggle = *Child("Toggle_Luxury_Outfit");
    for (int look = 0; look < 4; ++look) toggle.ChildAt(look)->SetActive((look == 0 || look == 3) == luxury);
    OnPageShown();
}

void PersonalizationPanelGUI::InitOnLuxury() {
    ShowPage(true);
    ResetAvatar(false);
    SelectLuxuryCategorie(*Child(TabRow)->ChildAt(0));
}

void PersonalizationPanelGUI::ShowLuxury(const std::string& name) {
    const auto* good = GetLuxuryItem(name);
    if (!good) return;
    SelectLuxuryCategorie(*Child(TabRow)->Child(KindOf(good->Category()).tab));
    OnClickLuxuryItem(name);
}

void PersonalizationPanelGUI::InitOnAppearance() {
    ShowPage(false);
    Outfit().Open();
}

void PersonalizationPanelGUI::OnClickToggle() {
    const bool showsOutfit = Outfit().Object().IsActive();
    constexpr float Middle = 50;  // on either side of it
    const engine::Page* page = engine::Page::Of(Object());
    const float x = page ? page->FromPage(*Child("Toggle_Luxury_Outfit"), engine::Touch::PagePoint()).x : 0;
    if (showsOutfit ? x > Middle : x < -Middle) return;  // that half is chosen already
    showsOutfit ? InitOnLuxury() : InitOnAppearance();
}

// The page of his looks starts again too, or it would tell of a thing that he no longer tries on.
void PersonalizationPanelGUI::ResetAvatar(bool soccer) {
    if (Outfit().Object().IsActive()) Outfit().Open();
    if (auto* shown = Object().GetInChildren<AvatarStage>()) shown->ResetAvatar(soccer);
}

void PersonalizationPanelGUI::EnableToggle() { Find<engine::TapArea>("Toggle_Luxury_Outfit")->SetEnabled(true); }
void PersonalizationPanelGUI::DisableToggle() { Find<engine::TapArea>("Toggle_Luxury_Outfit")->SetEnabled(false); }

// --- luxury

void PersonalizationPanelGUI::SelectLuxuryCategorie(const SceneObject& selected) {
    for (const SceneObject* tab : Child(TabRow)->Children()) tab->ShowEither("On", "Off", tab == &selected);
    for (const Kind& kind : Kinds)
        if (selected.Name() == kind.tab) SpawnLuxuryItems(kind.type);
    if (const SceneObject* first = Child(ItemGrid)->ChildAt(0)) OnClickLuxuryItem(first->Name());
}

// --- the grid

void PersonalizationPanelGUI::SpawnLuxuryItems(LuxuryType category) {
    SceneObject& grid = *Child(ItemGrid);
    grid.DestroyChildren();
    for (const ComprableItemLuxury* good : ShopMNG::Required().GetLuxuryByType(category)) AddLuxuryItem(*good);
    FixTable(*Find<engine::ScrollView>("ScrollView_Items"));
}

void PersonalizationPanelGUI::AddLuxuryItem(const ComprableItemLuxury& good) {
    SceneObject* cell = engine::Instantiate(m_itemPreview, Child(ItemGrid));
    if (!cell) return;
    cell->SetName(good.Name());
    cell->Find<Sprite>("Item")->SetSprite(good.SpriteName());
    ShowState(*cell, good);
    cell->Require<Button>().Tapped.Add(this, [this, name = good.Name()] { OnClickLuxuryItem(name); });
}

void PersonalizationPanelGUI::ShowState(const SceneObject& cell, const ComprableItemLuxury& good) {
    cell.Child("Unlock")->SetActive(!IsOwned(good));
    cell.Child("Repair")->SetActive(IsOwned(good) && !good.IsFull());
    cell.Child("Owned")->SetActive(good.IsFull());
}

void PersonalizationPanelGUI::OnClickLuxuryItem(const std::string& name) {
    const auto* good = GetLuxuryItem(name);
    if (!good) return;
    m_selected = name;
    for (const SceneObject* cell : Child(ItemGrid)->Children())
        cell->Child("Selected")->SetActive(cell->Name() == name);
    SetLuxuryInfo(*good);
    Require<ShopResourceData>().Init(name, ItemTab::LUXURY, Object().GetInParents<ShopGUI>());
}

void PersonalizationPanelGUI::Fill() {
    for (const SceneObject* cell : Child(ItemGrid)->Children()) ShowState(*cell, *GetLuxuryItem(cell->Name()));
    if (const auto* good = GetLuxuryItem(m_selected)) SetLuxuryInfo(*good);
}

// --- the chosen good

void PersonalizationPanelGUI::SetLuxuryInfo(const ComprableItemLuxury& good) const {
    const SceneObject& info = *Child(InfoBox);
    info.Find<Sprite>("Good/Item")->SetSprite(good.SpriteName());
    info.Find<Label>("Table/Label_Item")->SetText(good.ItemLocalization());
    ShowBonuses(good);
    ShowPurchase(good);
}

void PersonalizationPanelGUI::ShowBonuses(const ComprableItemLuxury& good) const {
    const SceneObject& bonuses = *Child(InfoBox)->Child("Table/Container");
    const Kind& kind = KindOf(good.Category());
    const int bonus = (good.*kind.bonus)();
    bonuses.Find<Sprite>("Container_Bonus_01/Icon")->SetSprite(kind.icon);
    bonuses.Find<Label>("Container_Bonus_01/Label_Num")
        ->SetText(kind.type == LuxuryType::PROPERTY ? engine::Localized("K_Luxury_Minutes", std::to_string(bonus))
                                                    : engine::format("+{}", ComprableItemLuxury::SocialPoints(bonus)));
    bonuses.Find<Label>("Container_Bonus_01/Label_Info")->SetKey(kind.caption);
    bonuses.Find<Label>("Container_Bonus_02/Label_Num")->SetText("+" + std::to_string(good.Luxury()));
    const bool isWorn = IsOwned(good) && !good.IsFull();
    auto* bar = bonuses.Find<engine::ProgressBar>("Progress_Bar_Repair");
    bar->Object().SetActive(isWorn);
    bar->SetValue(static_cast<float>(good.DurRest()) / static_cast<float>(good.DurMax()));
}

void PersonalizationPanelGUI::ShowPurchase(const ComprableItemLuxury& good) const {
    const SceneObject& button = *Child(InfoBox)->Child("Button_Buy");
    const bool isFull = good.IsFull(), isOwned = IsOwned(good);
    button.ShowEither("Base_Blue", "Base_Green", isOwned);
    button.Child("Label_Txt")->SetActive(isFull);
    button.Child("Icon_Repair")->SetActive(isOwned && !isFull);
    button.Child("Label_Price")->SetActive(!isFull);
    ShowPrice(*button.Find<Label>("Label_Price"), isOwned ? good.ReparationCost() : good.Price());
}

}  // namespace kickvane
