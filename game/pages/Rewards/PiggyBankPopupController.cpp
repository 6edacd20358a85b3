#include "game/pages/Rewards/PiggyBankPopupController.h"

#include "engine/core/Text.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tween.h"
#include "game/career/Rewards/PiggyBankMNG.h"
#include "game/pages/Shop/IAPHelper.h"
#include "game/pages/Shop/PackStore.h"
#include "game/widgets/Bars/BaseLerper.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Parts/OfferPrice.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {

ENGINE_COMPONENT(PiggyBankPopupController);

using engine::Button;
using engine::Label;

void PiggyBankPopupController::OnCreated() {
    const engine::SceneObject& panel = *Child("Panel_Piggy_Bank");
    panel.Find<Button>("Header_Base/Button_Close")->Tapped.Add(this, &PiggyBankPopupController::OnCloseButton);
    panel.Find<Button>("Button_Buy")->Tapped.Add(this, &PiggyBankPopupController::OnBuyButton);
}

void PiggyBankPopupController::SetConfig() {
    const PiggyBankMNG& bank = PiggyBankMNG::Required();
    const engine::SceneObject& panel = *Child("Panel_Piggy_Bank");
    const int gems = bank.GetAccumulatedHc();
    const bool isFull = gems >= PiggyBankMNG::MAX_HC_LIMIT;
    panel.ShowEither("Button_Buy", "Button_Dissabled", bank.CanPurchase());
    OfferPrice::Show(*panel.Find<Label>("Button_Buy/Label_Buy"), PackStore::PriceOf(PiggyBankMNG::STORE_ID));
    panel.Find<Label>("Base_Comment/Label_Comment")
        ->SetKey(isFull                     ? "K_PiggyBank_Full"
                 : bank.CanPurchase()       ? "K_PiggyBank_CanOpen"
                 : PiggyBankMNG::HasLevel() ? "K_PiggyBank_NeedMore"
                                            : "K_PiggyBank_NotHungry");
    panel.Find<engine::TweenScale>("Container_Piggy_Bank/Icon_Piggy_Bank")->SetEnabled(isFull);
    panel.Find<LabelLerper>("Bubble_Gems/Label_Piggy_Bank_Value")->Play(0, static_cast<float>(gems), 0.6F);
    panel.Find<ProgressBarLerper>("Bar")->Play(0, static_cast<float>(gems) * 100 / PiggyBankMNG::MAX_HC_LIMIT, 0.6F);
    ShowGems(gems);
}

// They lie in its belly, from the bottom up.
void PiggyBankPopupController::ShowGems(int gems) const {
    const engine::SceneObject& pictures = *Child("Panel_Piggy_Bank/Container_Piggy_Bank/Icon_Piggy_Bank/Gems");
    pictures.ShowFirst((gems * pictures.ChildCount() + PiggyBankMNG::MAX_HC_LIMIT - 1) / PiggyBankMNG::MAX_HC_LIMIT);
}

void PiggyBankPopupController::OnBuyButton() {
    IAPHelper::Instance().BuyItem(PiggyBankMNG::STORE_ID, ItemTab::PACK, this);
}

void PiggyBankPopupController::OnIAPProcessSuccess(const std::string&) {
    Routine(Break(PiggyBankMNG::Required().GetAccumulatedHc()));
}

engine::Task<> PiggyBankPopupController::Break(int gems) {
    const engine::SceneObject& panel = *Child("Panel_Piggy_Bank");
    for (const char* gone : {"Button_Buy", "Header_Base/Button_Close", "Base_Comment", "Bar"})
        panel.Child(gone)->SetActive(false);
    engine::SceneObject& pig = *panel.Child("Container_Piggy_Bank/Icon_Piggy_Bank");
    pig.Require<engine::TweenScale>().SetEnabled(false);
    pig.Require<engine::TweenRotation>().SetEnabled(true);
    co_await WaitForSecondsOrTap(0.7F);
    pig.Require<engine::TweenRotation>().SetEnabled(false);
    pig.SetLocalEuler({});

    SoundMNG::Required().SoundAbrirCaja();
    SoundMNG::Required().SoundSfxAchievementCollect();
    for (const char* whole : {"Body", "Gems", "Glass"}) pig.Child(whole)->SetActive(false);
    pig.Child("Broken")->SetActive(true);
    panel.Child("Container_Piggy_Bank/Flash")->SetActive(true);
    for (const char* burst : {"Shards", "Burst"})
        panel.Find<engine::ParticleSystem>(std::string("Container_Piggy_Bank/") + burst)->Play();
    panel.Child("Bubble_Gems")->SetActive(false);
    panel.Find<Label>("Container_Won/Label_Gems")->SetText(engine::format("+{}", gems));
    panel.Child("Container_Won")->SetActive(true);
    co_await engine::Seconds(0.4);
    FX::Gems(pig.Position(), FX::CornerGemsPosition(), gems);
    co_await WaitForSecondsOrTap(2);
    OnCloseButton();
}

}  // namespace kickvane
