#include "game/pages/Shop/PopupInfoCrate.h"

#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Rewards/CratesMNG.h"
#include "game/career/Rewards/WeightedCrateRewardPicker.h"
#include "game/pages/Shop/ProbabilityPanel.h"
#include "game/pages/Shop/ShopCrateConfigurer.h"
#include "game/system/Services/Services.h"
#include "game/system/Services/UISystem.h"
#include "game/widgets/Parts/GiftCard.h"
#include "game/widgets/Parts/PriceText.h"
#include "game/widgets/Parts/RewardChest.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(PopupInfoCrate);

using engine::Button;
using engine::Label;

namespace {
constexpr float CardScale = 0.5F;
constexpr const char* Card = "Assets/ArtRes/Prefabs/Parts/GiftCard";
}  // namespace

void PopupInfoCrate::OnCreated() {
    const engine::SceneObject& panel = *Child("Panel_Popup_Gacha");
    panel.Find<Button>("Button_Close")->Tapped.Add(this, &PopupInfoCrate::OnClose);
    panel.Find<Button>("Button_Buy")->Tapped.Add(this, &PopupInfoCrate::OnBuyButtonClick);
    panel.Find<Button>("ProbabilityButton")->Tapped.Add(this, &PopupInfoCrate::OnProbabilityButtonClick);
}

void PopupInfoCrate::SetCrateInfo(const Crate& crate) {
    m_Crate = crate;
    const engine::SceneObject& panel = *Child("Panel_Popup_Gacha");
    panel.Find<Label>("Gacha_Info/Label_Gacha_Name")->SetText(ShopCrateConfigurer::NameOf(crate.CrateType));
    panel.Find<RewardChest>("Container_Gacha/Icon_Gacha")->SetLook(RewardChest::LookOf(crate.CrateType));
    panel.Find<Label>("Gacha_Info/Label_Quantity")
        ->SetText(engine::format("x{}", WeightedCrateRewardPicker::DefaultPickCount));
    const int tactics = Crate::GuaranteedTacticBoosters(crate.GetIdItemCrate());
    panel.Child("Gacha_Info/Guaranteed_Info")->SetActive(tactics > 0);
    panel.Find<Label>("Gacha_Info/Guaranteed_Info/Label_Guaranteed_Item")->SetText(engine::format("x{}", tactics));
    panel.Child("Gacha_Info/Button_DropRatio")->SetActive(CratesMNG::Required().DropRatioButtonEnabled);
    ShowPrice(*panel.Find<Label>("Button_Buy/Label_Price"), crate.Price);
    ListContent();
}

void PopupInfoCrate::ListContent() {
    engine::SceneObject& table = *Child("Panel_Popup_Gacha/Scroll View/Table_Items_Gacha");
    for (const auto& [kind, items] : m_Crate.CrateContent())
        for (const std::string& item : items)
            if (engine::SceneObject* card = engine::Instantiate(Card, &table)) {
                card->SetLocalScale({CardScale, CardScale, 1});
                card->Require<GiftCard>().Show(Crate::GiftOf(item));
                if (kind == "Tacticbooster") card->Require<GiftCard>().SetDetail("x1");
            }
    table.Require<engine::Layout>().Reposition();
}

// --- buying

void PopupInfoCrate::OnBuyButtonClick() {
    if (PlayerMNG::Required().Gems() < m_Crate.Price)
        OvPopUpMNG::Required().ShowNotEnoughGems();
    else
        GiveCrateGiftToPlayer();
}

void PopupInfoCrate::GiveCrateGiftToPlayer() {
    const auto gifts = WeightedCrateRewardPicker::PickDefaultRewardsAsKeyValueList(m_Crate.CrateType);
    if (gifts.empty()) return OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(engine::Localized("K_IAPFailed"), true);
    OnClose();
    const engine::Files::Together together;
    PlayerMNG::Required().AddGems(-m_Crate.Price);
    CrateLocalRewardFlow::ApplyCrateRewardsAndShowGacha(Crate::MakeRewardCode(gifts), m_Crate.CrateType);
}

void PopupInfoCrate::OnProbabilityButtonClick() {
    if (Services::UI->IsUIOpen<ProbabilityPanel>(UILayer::Popup)) return;
    Services::UI->OpenPanelAsGroupTop<ProbabilityPanel>(UILayer::Popup,
                                                        ProbabilityPanelArgs::Create(m_Crate.CrateType));
}

}  // namespace kickvane
