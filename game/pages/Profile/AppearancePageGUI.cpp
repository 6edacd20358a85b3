#include "game/pages/Profile/AppearancePageGUI.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/Page.h"
#include "engine/ui/Panel.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/pages/Profile/AvatarStage.h"
#include "game/pages/Profile/HairColours.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"
#include "game/widgets/Motion/ScrollHelpers.h"
#include "game/widgets/Parts/PriceText.h"

namespace kickvane {

using engine::Button;
using engine::Label;
using engine::Localized;
using engine::SceneObject;
using engine::Sprite;
using enum AppearanceElement;

namespace {

ENGINE_COMPONENT(AppearancePageGUI);

constexpr const char *Tabs = "Table_Clothes", *Info = "Container_Clothes_Info";

// What a tab shows, and from where he is looked at: height of the eye and its distance.
struct Category {
    enum Kind { Items, Hair, Numbers, Body };
    const char* tab;
    AppearanceElement element;
    Kind kind;
    float height, distance;
};
constexpr std::array Categories{Category{"Button_Hair", HairStyle, Category::Hair, 6.95F, 4.7F},
                                Category{"Button_FacialFeatures", FacialFeatures, Category::Hair, 6.85F, 4.5F},
                                Category{"Button_Accesories", Accesories, Category::Items, 6.9F, 5.4F},
                                Category{"Button_Tshirt", Shirt, Category::Items, 5.7F, 10.5F},
                                Category{"Button_Trousers", Trousers, Category::Items, 2.7F, 11.5F},
                                Category{"Button_Shoes", Shoes, Category::Items, 1.6F, 7},
                                Category{"Button_Dorsal", Number, Category::Numbers, 4, 15.4F},
                                Category{"Button_Body", Tattoo, Category::Body, 4, 15.4F}};

const Category& CategoryOf(const SceneObject& tab) {
    return *std::ranges::find(Categories, tab.Name(), &Category::tab);
}

UserProfileData& Looks() { return PlayerMNG::Required().GetUserProfileData(); }

std::string SwatchName(int number) { return engine::format("SkinColor_{:02}", number); }

struct Rarity {
    const char *name, *badge, *key;
};
constexpr std::array Rarities{Rarity{"Common", "Category_Common", "K_Common"},
                              Rarity{"Rare", "Category_Rare", "K_Special"}, Rarity{"Epic", "Category_Epic", "K_Epic"}};

void ShowRarity(const SceneObject& badges, const std::string& rarity) {
    for (const Rarity& one : Rarities) badges.Child(one.badge)->SetActive(rarity == one.name);
}

}  // namespace

void AppearancePageGUI::DescribeFields(engine::FieldList& fields) { fields("itemPreview", m_itemPreview); }

void AppearancePageGUI::OnCreated() {
    for (const SceneObject* tab : Child(Tabs)->Children())
        tab->Require<Button>().Tapped.Add(this, [this, tab] { SelectAppearanceCategorie(*tab); });
    Find<HairColours>("Panel_Color")->Picked.Add(this, [this](const std::string& color) {
        Avatar3DMNG& avatars = Avatar3DMNG::Required();
        m_element == HairStyle ? avatars.ChageUserHairColor(*Avatar(), color)
                               : avatars.ChageUserFacialHairColor(*Avatar(), color);
    });
    Child(Info)->Find<Button>("Button_Buy")->Tapped.Add(this, &AppearancePageGUI::OnClickBuyEquip);
}

engine::ScrollView& AppearancePageGUI::Shelf() const { return *Find<engine::ScrollView>("ScrollView_Clothes"); }
SceneObject& AppearancePageGUI::Grid() const { return *Shelf().Child("Table"); }
AvatarStage& AppearancePageGUI::Stage() const { return *Find<AvatarStage>("Container_Player3D"); }
SceneObject* AppearancePageGUI::Avatar() const { return Stage().Avatar(); }

void AppearancePageGUI::Open() {
    m_items.LoadAppearanceItems();
    SelectAppearanceCategorie(*Child(Tabs)->ChildAt(0));
}

// What came to his shelf opens it anew.
void AppearancePageGUI::Fill() {
    const std::size_t before = m_items.Shelf(m_element).size();
    m_items.LoadAppearanceItems();
    if (m_items.Shelf(m_element).size() != before) return SelectAppearanceCategorie(*m_tab);
    UpdateEquipedButtonStates();
    if (const AppearanceShopItem* item = Selected()) SetAppearanceInfo(*item);
}

// In a tall window he stands taller, and the shelf is longer.
void AppearancePageGUI::OnFrame() {
    const engine::Page* page = engine::Page::Of(Object());
    const float room = page ? std::max(0.0F, page->SeenSize().y - engine::Page::Height) : 0;
    const float more = room - std::exchange(m_room, room);
    if (more == 0) return;
    const auto lower = [](SceneObject& part, float by) {
        part.SetLocalPosition(part.LocalPosition() - engine::Vector3{0, by, 0});
    };
    for (const char* name : {"Container_Player3D", "Shelf"}) {
        auto* part = Find<engine::Widget>(name);
        part->SetSize(part->Size() + engine::Vector2{0, more});
        lower(part->Object(), more / 2);
    }
    for (const char* name : {"Panel_Color", Info}) lower(*Child(name), more);
    FitShelf();
    if (m_tab) ShowHim();
}

// --- categories

// What the tab is about.
void AppearancePageGUI::ShowHim() {
    const Category& category = CategoryOf(*m_tab);
    Stage().LookAt(category.height, category.distance);
}

void AppearancePageGUI::SelectAppearanceCategorie(const SceneObject& selected) {
    m_tab = &selected;
    for (const SceneObject* tab : Child(Tabs)->Children()) tab->ShowEither("On", "Off", tab == &selected);
    const Category& category = CategoryOf(selected);
    m_element = category.element;
    Stage().ResetAvatar(category.kind == Category::Numbers);
    Stage().TurnTo(category.kind == Category::Numbers);
    ShowHim();
    ShowHairColours(category.kind == Category::Hair);
    if (category.kind == Category::Body)
        SpawnSkinColours();
    else
        SpawnAppearanceItems();
}

void AppearancePageGUI::SpawnAppearanceItems() {
    m_selected.clear();
    Grid().DestroyChildren();
    for (const AppearanceShopItem* item : m_items.Shelf(m_element)) AddAppearanceItem(*item);
    FixTable(Shelf());
    if (const AppearanceShopItem* worn = m_items.Worn(m_element)) return OnClickAppearanceItem(*worn);
    ShowInfoWithoutItem("K_Wardrobe_None");
}

SceneObject* AppearancePageGUI::AddCell(const std::string& name) {
    SceneObject* cell = engine::Instantiate(m_itemPreview, &Grid());
    cell->SetName(name);
    return cell;
}

void AppearancePageGUI::AddAppearanceItem(const AppearanceShopItem& item) {
    const SceneObject* cell = AddCell(item.ItemName);
    const bool isNone = item.ItemName == AppearanceShopItem::None, isNumber = item.Type == Number;
    auto* icon = cell->Find<Sprite>("Item");
    icon->Object().SetActive(!isNumber);
    if (!isNumber) icon->SetSprite(isNone ? item.SpriteName : "Item_C_" + item.SpriteName);
    if (isNone) icon->SetColor({1, 0, 0, 1});
    cell->Child("Number")->SetActive(isNumber);
    if (isNumber) cell->Find<Label>("Number/Label_Number")->SetText(item.ItemName);
    ShowRarity(*cell->Child("Category"), isNone ? "" : item.Rarity);
    cell->Find<Label>("Unlock_Level/Label_Level_Num")->SetNumber(item.UnlockLevel);
    auto* price = cell->Find<Label>("Unlock/Label_Price");
    price->Find<Sprite>("Icon")->SetSprite(item.NeedGems ? "1f48e" : "coin");
    ShowPrice(*price, item.Price);
    ShowState(*cell, item);
    cell->Require<Button>().Tapped.Add(this, [this, name = item.ItemName] {
        if (AppearanceShopItem* touched = m_items.GetShopItem(name, m_element)) OnClickAppearanceItem(*touched);
    });
}

void AppearancePageGUI::ShowState(const SceneObject& cell, const AppearanceShopItem& item) {
    const bool isLocked = item.State == ItemState::Locked || item.State == ItemState::LockedLikes;
    cell.Child("Unlock_Level")->SetActive(isLocked && item.UnlockLevel >= 1);
    cell.Child("Unlock")->SetActive(item.State == ItemState::Unlocked);
    cell.Child("Owned")->SetActive(item.State == ItemState::Bought && item.ItemName != AppearanceShopItem::None);
    cell.Child("Equiped")->SetActive(item.State == ItemState::Equipped);
    cell.Child("Item")->Require<Sprite>().SetAlpha(isLocked ? 0.45F : 1.0F);
}

void AppearancePageGUI::UpdateEquipedButtonStates() {
    for (const SceneObject* cell : Grid().Children())
        if (const AppearanceShopItem* item = m_items.GetShopItem(cell->Name(), m_element)) ShowState(*cell, *item);
}

void AppearancePageGUI::Mark(const std::string& name) {
    for (const SceneObject* cell : Grid().Children()) cell->Child("Selected")->SetActive(cell->Name() == name);
}

// He tries it on at once; nothing is kept before it is bought.
void AppearancePageGUI::OnClickAppearanceItem(const AppearanceShopItem& item) {
    m_selected = item.ItemName;
    Mark(item.ItemName);
    SetAppearanceInfo(item);
    Avatar3DMNG& avatars = Avatar3DMNG::Required();
    if (item.Type == FacialFeatures) Find<HairColours>("Panel_Color")->SetStyle(item.ItemName);
    if (item.Type != Number) return avatars.Change(*Avatar(), item.Type, item.ItemName);
    UserProfileData look = Looks();
    look.Number = engine::ToInt(item.ItemName);
    avatars.UpdateAvatarSoccer(*Avatar(), &look);
}

// --- skin, and the tattoos that he has won

void AppearancePageGUI::SpawnSkinColours() {
    m_selected.clear();
    Grid().DestroyChildren();
    for (int number = 1; number <= Avatar3DMNG::SkinColourCount(); ++number) {
        const SceneObject* cell = AddCell(SwatchName(number));
        auto* icon = cell->Find<Sprite>("Item");
        icon->SetSprite("disc");
        icon->SetColor(Avatar3DMNG::SkinColour(Avatar3DMNG::ColourName(number)));
        cell->Require<Button>().Tapped.Add(this, [this, number] { SkinColorByIndex(number); });
    }
    const auto tattoos = m_items.Shelf(Tattoo);
    if (tattoos.size() > 1)
        for (const AppearanceShopItem* tattoo : tattoos) AddAppearanceItem(*tattoo);
    FixTable(Shelf());
    Mark(SwatchName(Avatar3DMNG::ColourNumber(Looks().SkinColor)));
    ShowInfoWithoutItem("K_SkinColor");
    // Clothes would hide what is chosen here.
    Avatar3DMNG::Required().ChangeShirt(*Avatar(), " ");
    Avatar3DMNG::Required().ChangePants(*Avatar(), "CalzonCorto01");
}

void AppearancePageGUI::SkinColorByIndex(int number) {
    m_selected.clear();
    Mark(SwatchName(number));
    ShowInfoWithoutItem("K_SkinColor");
    Looks().SkinColor = Avatar3DMNG::ColourName(number);
    Looks().SavePlayerPrefHairTattoo();
    Avatar3DMNG::Required().ChangeSkinColor(*Avatar(), Avatar3DMNG::ColourName(number));
}

// --- colours of hair and beard

void AppearancePageGUI::ShowHairColours(bool shown) {
    Child("Panel_Color")->SetActive(shown);
    if (shown) Find<HairColours>("Panel_Color")->Show(m_element == FacialFeatures);
    FitShelf();
}

// The colours take its lower part and leave room for three rows.
void AppearancePageGUI::FitShelf() {
    constexpr float Height = 800, Colours = 200;
    const float less = (Child("Panel_Color")->IsActiveSelf() ? Colours : 0) - m_room;
    engine::Panel& shelf = Shelf().GetPanel();
    shelf.SetClipRegion({0, less / 2, shelf.Width(), Height - less});
}

// --- the chosen thing

void AppearancePageGUI::SetAppearanceInfo(const AppearanceShopItem& item) {
    const SceneObject& info = *Child(Info);
    const bool isNone = item.ItemName == AppearanceShopItem::None;
    auto* name = info.Find<Label>("Label_Clothes");
    if (item.Type == Number)
        name->SetText(Localized("K_NumberDorsal") + item.ItemName);
    else
        name->SetKey(isNone ? "K_Wardrobe_None" : item.Localization);
    info.Child("Clothes_Category")->SetActive(!isNone);
    ShowRarity(*info.Child("Clothes_Category"), item.Rarity);
    ShowButton(item);
}

void AppearancePageGUI::ShowInfoWithoutItem(const char* key) {
    const SceneObject& info = *Child(Info);
    info.Find<Label>("Label_Clothes")->SetKey(key);
    for (const char* part : {"Clothes_Category", "Button_Buy", "Button_Link_Shop"}) info.Child(part)->SetActive(false);
}

void AppearancePageGUI::ShowButton(const AppearanceShopItem& item) {
    const SceneObject& info = *Child(Info);
    SceneObject& button = *info.Child("Button_Buy");
    const bool isSold = item.State == ItemState::Unlocked;
    const bool isLocked = item.State == ItemState::Locked || item.State == ItemState::LockedLikes;
    const bool isElsewhere = item.State == ItemState::Locked && item.LockReason != "Shop";
    button.SetActive(!isElsewhere);
    info.Child("Button_Link_Shop")->SetActive(isElsewhere);
    if (isElsewhere) ShowLockReason(item);
    const char* base = isLocked                            ? "Base_Grey"
                       : item.State == ItemState::Equipped ? "Base_Purple"
                       : isSold && !item.NeedGems          ? "Base_Green"
                                                           : "Base_Blue";
    for (const char* one : {"Base_Blue", "Base_Green", "Base_Purple", "Base_Grey"})
        button.Child(one)->SetActive(std::string_view(one) == base);
    button.ShowEither("Label_Price", "Label_Txt", isSold);
    if (isSold) {
        auto* price = button.Find<Label>("Label_Price");
        price->Find<Sprite>("Icon")->SetSprite(item.NeedGems ? "1f48e" : "coin");
        return ShowPrice(*price, item.Price);
    }
    const char* key = isLocked ? "K_Locked" : item.State == ItemState::Bought ? "K_Equip" : "K_Equipped";
    button.Find<Label>("Label_Txt")->SetText(engine::Localization::InCapitals(Localized(key)));
}

void AppearancePageGUI::ShowLockReason(const AppearanceShopItem& item) {
    const std::string reason = item.LockReason.substr(0, item.LockReason.find('/'));
    const SceneObject& box = *Child(Info)->Child("Button_Link_Shop");
    box.Find<Label>("Label_K_LockReason")->SetKey("K_LockReason_" + reason);
    box.Find<Sprite>("Icon")->SetSprite(reason == "Bundles" ? "1f381" : "Icon_Crates");
}

}  // namespace kickvane
