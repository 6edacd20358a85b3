#include "game/pages/Challenges/ChallengePopupInfo.h"

#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Theme.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Challenges/PrizeFacts.h"
#include "game/pages/Challenges/ChallengeGUIPopup.h"
#include "game/pages/Challenges/ChallengePopupInfoTeam.h"
#include "game/pages/Challenges/ChallengePrizeCard.h"
#include "game/pages/Challenges/EventLook.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/Parts/GiftLook.h"
#include "game/widgets/Parts/PriceText.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ChallengePopupInfo);

using engine::Button;
using engine::Label;
using engine::Localized;
using engine::SceneObject;
using Guard = ChallengeFlagsLockerButtons;

namespace {

std::string WithValue(const char* key, int value) { return Localized(key, engine::LocalizedNumber(value)); }

}  // namespace

void ChallengePopupInfo::DescribeFields(engine::FieldList& fields) {
    fields("popupInfoEventTeams", m_popupInfoEventTeams);
    fields("prizeCard", m_prizeCard);
}

void ChallengePopupInfo::Show(std::shared_ptr<ChallengeData> event, std::function<void()> onJoined) {
    m_event = std::move(event);
    if (onJoined) m_entry = std::make_shared<ChallengeEntry>(m_event, std::move(onJoined));
    Find<Button>("Container_Base/Button_Close")->Tapped.Add(this, &ChallengePopupInfo::ClosePopUpWithoutChecks);
    SettingReferences();
    ShowPlayButtons();
    ShowPrizeDetails();
}

// --- what it is and what it brings

void ChallengePopupInfo::SettingReferences() {
    const SceneObject& base = *Child("Container_Base");
    Find<Label>("Label_Event_Name")->SetText(m_event->Name);
    const SceneObject& icons = *base.Child("Container_Icon_Event");
    icons.Find<engine::Sprite>("Banner")->SetSprite(EventLook::Banner(*m_event));
    icons.Find<Label>("Base_Text/Label_Descripton")->SetText(m_event->Description);
    EventLook::ShowIcons(icons, *m_event);
    EventLook::ShowHistory(*icons.Child("Container_History"), *m_event);
    const std::string time = EventLook::TimeText(*m_event);
    base.Child("Base_TimeOn")->SetActive(!time.empty());
    base.Find<Label>("Base_TimeOn/Label_TimeEndsIn")->SetText(time);

    const SceneObject& prizes = *base.Child("Table_Prizes_Info");
    const SceneObject& coins = *prizes.Child("Container_Prizes");
    coins.Find<Label>("Container_TopPrize/Label_Item")->SetNumber(m_event->TotalCoinsReward);
    coins.Find<Label>("Container_TopPrize/Label_K_AtXWins")->SetText(WithValue("K_AtXWins", m_event->TotalStages));
    coins.Find<Label>("Container_GuaranteedPrize/Label_Item")->SetNumber(m_event->MinCoinRewards);
    coins.Find<Label>("Container_GuaranteedPrize/Label_K_AtXWins")
        ->SetText(WithValue("K_AtXWins", ChallengeData::MinStageSecureReward));
    prizes.Child("Container_Prizes")->SetActive(!m_event->IsPaidWithSoftCoins);
    prizes.Find<Label>("Container_Items/Base_Icon_Prize/Label_K_AtXWins")
        ->SetText(WithValue("K_AtXWins", m_event->TotalStages));
    m_event->AreALotOfRewards() ? SettingsPackReward() : SettingSpecialReward();
    prizes.Require<engine::Layout>().Reposition();
}

void ChallengePopupInfo::SettingsPackReward() {
    const SceneObject& item = *Child("Container_Base/Table_Prizes_Info/Container_Items/Item");
    const bool isKitAlone = m_event->IsKitAlone();
    item.Find<engine::Sprite>("Icon")->SetSprite(EventLook::PrizeSprite(*m_event));
    item.Find<Label>("Label_Item")
        ->SetText(isKitAlone ? EventLook::Shirt(*m_event).name
                             : engine::format("x{}", m_event->CountFinalRewardsJson()));
    item.Child("Button_Info")->SetActive(!isKitAlone);
}

void ChallengePopupInfo::SettingSpecialReward() {
    const SceneObject& item = *Child("Container_Base/Table_Prizes_Info/Container_Items/Item");
    const GiftLook look = EventLook::Prize(*m_event);
    item.Find<engine::Sprite>("Plate")->SetPaint(engine::Theme::GetPaint(look.paint));
    item.Find<engine::Sprite>("Icon")->SetSprite(look.sprite.empty() ? "1f381" : look.sprite);
    item.Find<Label>("Label_Item")->SetText(look.name);
}

// Behind the small button on the prize. The next tap anywhere closes them.
void ChallengePopupInfo::ShowPrizeDetails() {
    SceneObject* layer = Child("Container_Base/Panel_Info_Item");
    layer->Find<Button>("Base_Collider")->Tapped.Add([layer] { layer->SetActive(false); });
    SceneObject* info = Child("Container_Base/Table_Prizes_Info/Container_Items/Item/Button_Info");
    info->Require<Button>().Tapped.Add([layer] { layer->SetActive(true); });

    const bool hasFacts = !PrizeFacts::Of(*m_event).facts.empty();
    if (!m_event->AreALotOfRewards()) info->SetActive(hasFacts);
    layer->Child("Container_Facts")->SetActive(hasFacts);
    if (hasFacts) layer->Find<ChallengePrizeCard>("Container_Facts")->ShowFacts(*m_event);
    const FinalRewardData* set = m_event->GetCurrentFinalRewardJson();
    if (!set) return;
    SceneObject* table = layer->Child("Table_Pack_Info");
    for (const auto& [type, names] : set->Data)
        for (const std::string& name : names)
            engine::Instantiate(m_prizeCard, table)->Require<ChallengePrizeCard>().ShowPrize(*m_event, type, name);
    table->Require<engine::Layout>().Reposition();
}

// --- joining

void ChallengePopupInfo::ShowPlayButtons() {
    const SceneObject& base = *Child("Container_Base");
    const bool isLevelEnough = ChallengeEntry::IsLevelPlayerGreaterThanMinLevel();
    SceneObject *paid = base.Child("Button_PlayEvent"), *free = base.Child("Button_PlayFree");
    const bool isFree = m_entry && (m_entry->IsFree() || m_event->EntryPrice == 0);
    paid->SetActive(m_entry && !isFree);
    free->SetActive(isFree);
    base.Child("Container_Challenge_LevelTooLow")->SetActive(m_entry && !isLevelEnough);
    base.Find<Label>("Container_Challenge_LevelTooLow/Label_K_Challenge_LevelTooLow")
        ->SetText(
            WithValue("K_Challenge_LevelTooLow", ChallengeMNG::Required().State().ListChallengesData.MinLevelLimit));
    for (SceneObject* button : {paid, free}) {
        button->Require<Button>().Tapped.Add(this, &ChallengePopupInfo::PlayChallenge);
        button->ShowEither("Button_On", "Button_Off", isLevelEnough);
    }
    for (const char* look : {"Button_On", "Button_Off"}) {
        auto* price = paid->Child(look)->Find<Label>("Price/Label_Price");
        if (m_event->IsPaidWithSoftCoins) price->Find<engine::Sprite>("Icon")->SetSprite("Icon_Coin");
        ShowPrice(*price, m_event->EntryPrice);
    }
    const ChallengeInfoState& state = ChallengeMNG::Required().State();
    const bool playsAnother =
        !m_entry && state.IsPlayerInscribedInChallenge() && state.CurrentChallenge() != m_event.get();
    base.Child("Label_OneAtATime")->SetActive(playsAnother);
    constexpr float InfoHeight = 912, ReasonHeight = 1010, WholeHeight = 1100;
    const float height = m_entry ? WholeHeight : playsAnother ? ReasonHeight : InfoHeight;
    auto* card = base.Find<engine::Widget>("Base_Center");
    card->Object().SetLocalPosition(card->Object().LocalPosition() +
                                    engine::Vector3{0, (card->Height() - height) / 2, 0});
    card->SetHeight(height);
}

void ChallengePopupInfo::PlayChallenge() {
    if (!m_entry || m_entry->IsJoined() || Guard::IsChallengeButtonsLocked() ||
        Guard::IsLockedInterface(Guard::TYPE_LOCK::BLOCK_UNTIL_INTERNET_CHECK))
        return;
    Guard::LockChallengeButton();
    if (!ChallengeEntry::IsLevelPlayerGreaterThanMinLevel()) return LaunchPlayerLevelNotAllowMessage();
    ChallengePopupInfo::CheckInternetConnectionBeforeCallback([this] {
        if (IsOver(*m_entry)) return ClosePopUpWithoutChecks();
        if (m_entry->CanBuyEvent()) return GoOnJoining();
        OvPopUpMNG& popups = OvPopUpMNG::Required();
        if (m_event->IsPaidWithSoftCoins)
            popups.ShowPopUpBuyWithGems(Localized("K_BuyMissingCoins"), Localized("K_NotEnoughCoins"),
                                        m_entry->CalculateGemsNeededToReachCoinsCost(),
                                        [self = engine::Ref<ChallengePopupInfo>(this)](PopUpButtons button) {
                                            OvPopUpMNG::Required().DismissPopUp();
                                            if (self && button == PopUpButtons::BT_OK) self->OnPayGems();
                                        });
        else
            popups.ShowNotEnoughGems();
    });
}

bool ChallengePopupInfo::IsOver(ChallengeEntry& entry) {
    const bool isOver = !entry.IsOpen();
    if (isOver) OvPopUpMNG::Required().ShowNoSale(Localized("K_Offer_Over"));
    return isOver;
}

void ChallengePopupInfo::OnPayGems() {
    if (IsOver(*m_entry)) return ClosePopUpWithoutChecks();
    if (m_entry->CanPayMissingCoinsWithGems())
        GoOnJoining();
    else
        OvPopUpMNG::Required().ShowNotEnoughGems();
}

void ChallengePopupInfo::GoOnJoining() {
    if (m_entry->ChoosesTeam())
        engine::Instantiate(m_popupInfoEventTeams, Object().Parent())->Require<ChallengePopupInfoTeam>().Show(m_entry);
    else if (m_entry->InscribeInChallenger())
        m_entry->RefleshDataChallenge();
    ClosePopUpWithoutChecks();
}

void ChallengePopupInfo::LaunchPlayerLevelNotAllowMessage() const {
    OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(
        WithValue("K_Challenge_LevelTooLow", ChallengeMNG::Required().State().ListChallengesData.MinLevelLimit), true);
}

void ChallengePopupInfo::ClosePopUpWithoutChecks() {
    Guard::LockChallengeButton();
    Object().Destroy();
}

// The events lie on the device, so there is nothing to wait for, and no overlay.
void ChallengePopupInfo::CheckInternetConnectionBeforeCallback(std::function<void()> callback,
                                                               std::function<void()> errorCallback) {
    Guard::LockInterfaceButtons(Guard::TYPE_LOCK::BLOCK_UNTIL_INTERNET_CHECK);
    const auto& next = ChallengeMNG::Required().IsInternetConnected ? callback : errorCallback;
    Guard::UnlockInterfaceButtons(Guard::TYPE_LOCK::BLOCK_UNTIL_INTERNET_CHECK);
    if (next) next();
}

void ChallengePopupInfo::ShowInfoChallengeToInfo(ChallengeGUIPopup& panel, std::shared_ptr<ChallengeData> event,
                                                 const std::string& popupTemplate) {
    ShowInfoChallengeToBuy(panel, std::move(event), popupTemplate, {});
}

void ChallengePopupInfo::ShowInfoChallengeToBuy(ChallengeGUIPopup& panel, std::shared_ptr<ChallengeData> event,
                                                const std::string& popupTemplate, std::function<void()> onJoined) {
    panel.ShowProgressAfterMatch();
    engine::Instantiate(popupTemplate, panel.Object().Parent())
        ->Require<ChallengePopupInfo>()
        .Show(std::move(event), std::move(onJoined));
}

}  // namespace kickvane
