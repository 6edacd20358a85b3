#include "game/widgets/Parts/GiftCard.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/Clock.h"
#include "engine/core/Curve.h"
#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"
#include "game/widgets/Parts/GiftLook.h"

namespace kickvane {

ENGINE_COMPONENT(GiftCard);

using engine::Label;
using engine::SceneObject;
using engine::Sprite;

namespace {

constexpr const char* Front = "Container_Base/Base_Front/";
constexpr float ArriveSeconds = 0.55F, HalfTurns = 3, Tilt = -3;

void SetTextOrHide(SceneObject& label, const std::string& text) {
    label.SetActive(!text.empty());
    label.RequireInChildren<Label>(true).SetText(text);
}

}  // namespace

void GiftCard::OnCreated() { SetEnabled(false); }

void GiftCard::Show(const Gift& gift) {
    const GiftLook look = GiftLook::Of(gift);
    SceneObject& front = *Child("Container_Base/Base_Front");
    front.Find<Sprite>("Item")->SetSprite(look.sprite);
    front.Find<Label>("Label_Item")->SetText(look.name);
    const engine::Paint paint = engine::Theme::GetPaint(look.paint);
    front.Find<Sprite>("Plate")->SetPaint(paint);
    front.Find<Sprite>("Frame")->SetPaint(paint.bottom);
    front.Find<Sprite>("Base_Type")->SetPaint(paint);
    front.Find<Label>("Base_Type/Label_Type")->SetOn(paint);
    SetTextOrHide(*front.Child("Base_Type"), look.tag);
    front.Child("Stars")->SetActive(look.stars > 0);
    for (int star = 1; star <= 3; ++star)
        front.Child(engine::format("Stars/Star_{:02}", star))->SetActive(star <= look.stars);
    SetDetail("");
    HideNotes();
}

void GiftCard::SetDetail(const std::string& text) { SetTextOrHide(*Child(std::string(Front) + "Label_Detail"), text); }

void GiftCard::HideNotes() {
    for (const char* note : {"Info_Duplicated", "Info_Repaired"}) Child(std::string(Front) + note)->SetActive(false);
}

void GiftCard::ShowDuplicated(int gems, int coins) {
    SceneObject& note = *Child(std::string(Front) + "Info_Duplicated");
    note.Find<Label>("Container_Duplicated/Label_Gems_Value")->SetNumber(gems);
    note.Find<Label>("Container_Duplicated/Label_Coins_Value")->SetNumber(coins);
    note.SetActive(true);
}

void GiftCard::ShowRepaired() { Child(std::string(Front) + "Info_Repaired")->SetActive(true); }

void GiftCard::Arrive(engine::Vector3 from) {
    Object().SetActive(true);
    m_from = Object().ToLocal(from);
    m_since = engine::Clock::RealTime();
    SetEnabled(true);
    Turn(0);
}

void GiftCard::OnFrame() {
    const float part = std::min(1.0F, static_cast<float>(engine::Clock::RealTime() - m_since) / ArriveSeconds);
    Turn(part);
    if (part >= 1) SetEnabled(false);
}

// It is narrow while it is seen from the side.
void GiftCard::Turn(float part) {
    static const engine::Curve rise = *engine::Curve::Parse("easeOut"),
                               grow = *engine::Curve::Parse("0:0.2 0.75:1.1 1:1");
    const float turned = std::cos((1 - rise.At(part)) * HalfTurns * std::numbers::pi_v<float>);
    SceneObject& card = *Child("Container_Base");
    card.SetLocalPosition(engine::Lerp(m_from, {}, rise.At(part)));
    card.SetLocalScale({std::max(0.03F, std::abs(turned)) * grow.At(part), grow.At(part), 1});
    card.SetLocalEuler({0, 0, engine::Lerp(-12, Tilt, part)});
    card.Child("Base_Front")->SetActive(turned >= 0);
    card.Child("Base_Back")->SetActive(turned < 0);
}

void GiftCard::Leave() {
    SceneObject& card = *Child("Container_Base");
    SetEnabled(false);
    engine::BeginTween<engine::TweenScale>(card, 0.2F, {0.1F, 0.1F, 1});
    engine::BeginTween<engine::TweenPosition>(card, 0.2F, {0, 500, 0});
    Object().SetActive(true);
    After(0.22F, [this] { Object().SetActive(false); });
}

}  // namespace kickvane
