#include "game/pages/Shop/ShopItemConfigurer.h"

#include "engine/ui/Button.h"
#include "engine/ui/Sprite.h"
#include "game/career/Shop/ComprableItem.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/pages/Shop/ShopBaseGUI.h"
#include "game/widgets/Parts/PriceText.h"

namespace kickvane {

using engine::Button;
using engine::Label;
using engine::SceneObject;

// Of two calendars the captions stand below, for which they are smaller and higher.
constexpr engine::Vector3 OneCalendar{-420, -169, 0}, FirstOfTwo{-410, -148, 0}, SecondOfTwo{-224, -148, 0};
constexpr float SizeOfTwo = 0.75F;

void ShopItemConfigurer::Show(const char* path, bool shown) const {
    if (SceneObject* object = ChildOptional(path)) object->SetActive(shown);
}

// --- buttons

void ShopItemConfigurer::Paint(const SceneObject& button, ButtonLook look) {
    const auto show = [&](const char* base, bool shown) {
        if (SceneObject* object = button.ChildOptional(base)) object->SetActive(shown);
    };
    show("Base_Green", look == ButtonLook::Buy);
    show("Base_Blue", look == ButtonLook::Equip);
    show("Base_Purple", look == ButtonLook::Equipped);
}

const char* ShopItemConfigurer::PriceLabel(const SceneObject& button) {
    return button.Name() == "Button_Buy_Gem" ? "Label_Gems" : "Label_Coins";
}

void ShopItemConfigurer::ShowPrice(const SceneObject& button, int price) {
    if (price <= 0) return ShowText(button, "K_Free");
    auto* label = button.Find<Label>(PriceLabel(button));
    kickvane::ShowPrice(*label, price);
    label->Object().SetActive(true);
    button.Child("Label_Txt")->SetActive(false);
}

void ShopItemConfigurer::ShowText(const SceneObject& button, const char* key) {
    button.Child(PriceLabel(button))->SetActive(false);
    auto* label = button.Find<Label>("Label_Txt");
    label->SetKey(key);
    label->Object().SetActive(true);
}

SceneObject& ShopItemConfigurer::ShowButtons(const ComprableItem& item, bool isSold, bool isEquipped) {
    SceneObject &buy = *Child(item.NeedGems() ? "Button_Buy_Gem" : "Button_Buy"), &equip = *Child("Button_02");
    Child(item.NeedGems() ? "Button_Buy" : "Button_Buy_Gem")->SetActive(false);
    const ButtonLook equipLook = isEquipped ? ButtonLook::Equipped : ButtonLook::Equip;
    const char* equipText = isEquipped ? "K_Equipped" : "K_Equip";
    BindButtons(buy, !isSold);
    Paint(buy, isSold ? ButtonLook::Buy : equipLook);
    if (isSold)
        ShowPrice(buy, item.Price());
    else
        ShowText(buy, equipText);
    equip.SetActive(item.DurRest() >= 1 && isSold);
    Paint(equip, equipLook);
    equip.Find<Label>("Label_Txt")->SetKey(equipText);
    return buy;
}

void ShopItemConfigurer::BindButtons(SceneObject& buy, bool equips) const {
    auto& controller = Require<ShopResourceData>();
    Button &first = buy.Require<Button>(), &second = *Find<Button>("Button_02");
    first.Tapped.Clear();
    second.Tapped.Clear();
    first.Tapped.Add(&controller, equips ? &ShopResourceData::OnAuxEquipClicked : &ShopResourceData::OnBuyClick);
    second.Tapped.Add(&controller, &ShopResourceData::OnAuxEquipClicked);
}

// --- things that last for some matches

void ShopItemConfigurer::ShowCalendars(SceneObject& bought, int matches, int matchesLeft) const {
    bought.Find<Label>("Label")->SetNumber(matches);
    bought.SetActive(matches > 0);
    SceneObject& left = *Child("Calendar_Num_User");
    left.Find<Label>("Label")->SetNumber(matchesLeft);
    left.SetActive(matchesLeft > 0);
    // What he has and what he would get: "3 left + 10 new".
    const bool both = matches > 0 && matchesLeft > 0;
    for (SceneObject* calendar : {&bought, &left}) {
        calendar->Child("Label_Caption")->SetActive(!both);
        calendar->Child("Label_Below")->SetActive(both);
        calendar->SetLocalScale(both ? SizeOfTwo : 1);
    }
    bought.Child("Label_Plus")->SetActive(both);
    left.SetLocalPosition(both ? FirstOfTwo : OneCalendar);
    bought.SetLocalPosition(both ? SecondOfTwo : OneCalendar);
}

void ShopItemConfigurer::SetResourceGUIProperties(const std::string& itemId, ShopBaseGUI* shop) {
    const auto* item = dynamic_cast<const ComprableItem*>(ShopMNG::Required().FindComprable(itemId));
    if (!item) return;
    Object().GetOrAdd<ShopResourceData>()->Init(itemId, ItemTab::RESOURCES, shop);
    Find<engine::Sprite>("Item")->SetSprite(item->SpriteName());
    SetText("Label_Title", item->ItemLocalization());
    SetSpecificResourceConfiguration(itemId);

    ShowCalendars(*Child("Calendar_Num"), item->IsFull() ? 0 : item->DurMax(), item->DurRest());

    ShowButtons(*item, !item->IsFull(), item == EquippedItem()).SetActive(shop != nullptr);
}

void ShopItemConfigurer::SetPackConfig(const std::string& itemId, int matches) {
    SetResourceGUIProperties(itemId, nullptr);
    ShowCalendars(*Child("Calendar_Num"), matches, 0);
    for (const char* button : {"Button_Buy", "Button_Buy_Gem", "Button_02"}) Show(button, false);
}

}  // namespace kickvane
