#include "game/pages/Rewards/OfferPackPopUpController.h"

#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/Sprite.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/pages/Rewards/OfferCard.h"
#include "game/pages/Rewards/PackDebugOpener.h"
#include "game/pages/Shop/IAPHelper.h"
#include "game/pages/Shop/ShopBaseGUI.h"
#include "game/pages/Shop/ShopBootsConfigurer.h"
#include "game/widgets/Parts/OfferPrice.h"

namespace kickvane {

ENGINE_COMPONENT(OfferPackPopUpController);

using engine::Label;

void OfferPackPopUpController::Init(const OffersMNG::PackRef& pack) {
    m_pack = pack;
    ShowFrame("Panel_StarterPack", "Container_Base", pack->LocalizedName());
    AddCards();
    ShowPrices("Button_Buy/Label_Price", "Button_Buy/Label_Price_Old");
    CountDown("Container_LimitedOffer/Label_Time", pack->ExpirationDate);
}

// Boots, trainers and agents come on the shop's own cards. None for what can't be shown.
static engine::SceneObject* MakePackCard(const PackContent& content, engine::SceneObject& table) {
    constexpr float ShopCardScale = 936.0F / 1008;
    const Gift gift = content.AsGift();
    const Comprable* thing = gift.Thing();
    engine::SceneObject* card = nullptr;
    if (const auto* boots = dynamic_cast<const ComprableItemWearable*>(thing)) {
        card = ShopBaseGUI::MakeCard(ShopBaseGUI::CardOf(*boots), table);
        card->Require<ShopBootsConfigurer>().SetPackConfig(gift.name);
    } else if (thing && (gift.kind == Gift::Kind::Trainer || gift.kind == Gift::Kind::Agent)) {
        card = ShopBaseGUI::MakeCard(gift.kind == Gift::Kind::Agent ? "Container_Shop_Agent" : "Container_Shop_Trainer",
                                     table);
        card->Require<ShopItemConfigurer>().SetPackConfig(gift.name, gift.amount);
    } else {
        card = engine::Instantiate("Assets/ArtRes/Prefabs/Offers/OfferCard", &table);
        if (card->Require<OfferCard>().Show(content)) return card;
        card->Destroy();
        return nullptr;
    }
    card->SetLocalScale({ShopCardScale, ShopCardScale, 1});
    return card;
}

// Gems have a place of their own, everything else gets a card; the popup is as high as they need.
void OfferPackPopUpController::AddCards() {
    constexpr float Gap = 16;
    float height = 0;
    for (const PackContent& content : m_pack->Content) {
        if (content.ItemType == "GEMS") {
            Panel().Find<Label>("Container_Gems/Label_Gems")->SetText(content.ItemValue);
        } else if (engine::SceneObject* card = MakePackCard(content, *Panel().Child("Table"))) {
            const float own = card->Find<engine::Widget>("Base")->Height() * card->LocalScale().y;
            card->SetLocalPosition({0, -height - own / 2, 0});
            height += own + Gap;
        }
    }
    auto& panel = Panel().Require<engine::Widget>();
    panel.SetHeight(panel.Height() + height);
}

// --- shared by all popups of offers

void OfferPackPopUpController::ShowFrame(const char* panel, const std::string& header, const std::string& title) {
    m_panel = Child(panel);
    Panel().Find<Label>(header + "/Label_Title")->SetText(title);
    Panel()
        .Find<engine::Button>(header + "/Button_Close")
        ->Tapped.Add(this, &OfferPackPopUpController::OnCloseButtonClicked);
    if (auto* discount = Panel().FindOptional<Label>("Container_Offer/Sprite_Circle/Label_Save"))
        discount->SetText(engine::LocalizedPercent(m_pack->Percent));
    if (auto* buy = Panel().FindOptional<engine::Button>("Button_Buy"))
        buy->Tapped.Add(this, &OfferPackPopUpController::OnBuyButtonClicked);
}

void OfferPackPopUpController::ShowPrices(const char* now, const char* old) const {
    OfferPrice::Show(*Panel().Find<Label>(now), OfferPrice::Of(*m_pack));
    OfferPrice::ShowOld(*Panel().Find<Label>(old), OfferPrice::Of(*m_pack), m_pack->Percent);
}

bool OfferPackPopUpController::ShowBoots(const engine::SceneObject& container, const char* nameLabel,
                                         const std::string& bootsId) {
    const auto* boots = dynamic_cast<const ComprableItemWearable*>(ShopMNG::Required().FindComprable(bootsId));
    if (!boots) return false;
    container.Find<Label>(nameLabel)->SetText(boots->ItemLocalization());
    container.Find<engine::Sprite>("Item")->SetSprite(boots->SpriteName());
    container.Find<Label>("Calendar_Num/Label")->SetNumber(boots->DurMax());
    for (const auto& [skill, name] : FourSkills) {
        const float points = ComprableItemWearable::SkillPoints(boots->Bonus(skill));
        container.Find<Label>(engine::format("Base_Skill_{}/Label_Num", name))
            ->SetText("+" + engine::LocalizedDecimal(engine::ShortestText(points)));
    }
    return true;
}

void OfferPackPopUpController::CountDown(const char* label, engine::DateTime end, OfferTime::Form form) {
    const auto close = [this] {
        if (!PackDebugOpener::SuppressPackPopupTimeout) Object().Destroy();
    };
    Run(OfferTime::CountDown(*Panel().Find<Label>(label), end, close, form));
}

void OfferPackPopUpController::OnBuyButtonClicked() { IAPHelper::Instance().BuyItem(m_pack->Id, ItemTab::PACK, this); }

}  // namespace kickvane
