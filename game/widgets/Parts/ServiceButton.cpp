#include "game/widgets/Parts/ServiceButton.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ItemsMNG.h"

namespace kickvane {

using engine::Label;
using engine::Sprite;

namespace {
constexpr int Tiers = 3;

struct Category {
    const char *key, *paint;
};
// By ComprableItemWearable::Category, from 1. The paints are those of every frame that shows how rare a thing is.
constexpr Category Categories[] = {{"K_Common", "common"}, {"K_Special", "special"}, {"K_Epic", "epic"}};
}  // namespace

void ServiceButton::SetShown(const char* path, bool shown) {
    if (engine::SceneObject* child = m_button->ChildOptional(path)) child->SetActive(shown);
}

void ServiceButton::Show(const ComprableItem& item) {
    SetShown("Container_On", true);
    SetShown("Container_Off", false);
    SetShown("Notification", false);
    m_button->Find<Label>("Container_On/Calendar/Label")->SetNumber(item.DurRest());
    m_button->Find<Sprite>("Container_On/Item_" + m_kind)->SetSprite(item.SpriteName());
    m_button->Find<Label>("Label_" + m_kind)->SetText(item.ItemLocalization());
}

void ServiceButton::ShowHelper(const ComprableItem* helper, int tier) {
    if (!helper) return ShowNone("K_" + m_kind);
    Show(*helper);
    for (int star = 1; star <= Tiers; ++star)
        SetShown(("Container_On/Star_0" + std::to_string(star)).c_str(), tier >= star);
    HideSignMeUp();
}

void ServiceButton::ShowBoots() {
    const ItemsMNG& items = ItemsMNG::Required();
    const ComprableItemWearable* boots = items.GetCurrentEquipedBoots();
    if (!boots) return ShowNone(items.PairToPutOn().empty() ? "K_Boots" : "K_PutOnBoots");
    Show(*boots);
    ShowRarity(*m_button, *boots);
}

bool ServiceButton::ShowRarity(const engine::SceneObject& card, const ComprableItemWearable& boots) {
    const int category = boots.Category();
    if (category < 1 || category > static_cast<int>(std::size(Categories))) return false;
    const auto& [key, paint] = Categories[category - 1];
    card.Find<Label>("Container_On/Container_BootsLevel/Label_Type")->SetKey(key);
    for (const char* coloured : {"Container_On/Base_Type", "Container_On/Container_BootsLevel/Ribbon"})
        card.Find<Sprite>(coloured)->SetPaint(engine::Theme::GetPaint(paint));
    return true;
}

void ServiceButton::ShowNone(const std::string& key) {
    SetShown("Container_On", false);
    SetShown("Container_Off", true);
    SetShown("Notification", true);
    m_button->Find<Label>("Label_" + m_kind)->SetKey(key);
}

void ServiceButton::ShowSignMeUp(bool isReady) {
    if (std::exchange(m_shownSignMeUp, true)) return;
    m_button->Find<Label>("Container_SignMeUp/Label")->SetKey(isReady ? "K_Home_Ready" : "K_Home_SignMe");
    SetShown("Container_SignMeUp", true);
}

void ServiceButton::HideSignMeUp() { SetShown("Container_SignMeUp", false); }

}  // namespace kickvane
