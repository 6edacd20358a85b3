#include "game/pages/Challenges/ChallengeGUIPopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/Localization.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Tween.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/pages/Challenges/ChallengeGUI.h"
#include "game/pages/Challenges/ChallengePopupInfo.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Rewards/RewardsPanel.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ChallengeGUIPopup);

using State = ChallengeInfoState::ChallengeState;
using Guard = ChallengeFlagsLockerButtons;
using enum ChallengeFlagsLockerButtons::TYPE_LOCK;

void ChallengeGUIPopup::DescribeFields(engine::FieldList& fields) {
    fields("containerEvent", m_containerEvent);
    fields("popupInfoEvent", m_popupInfoEvent);
}

void ChallengeGUIPopup::OnStart() {
    Find<engine::Button>("Panel_Events/Bottom/Button_Prev")->Tapped.Add(this, &ChallengeGUIPopup::ClosePopUp);
    constexpr float Seconds = 10;
    Every(Seconds, Seconds, &ChallengeGUIPopup::FollowClock);
}

void ChallengeGUIPopup::Reflesh() {
    ChallengeMNG::Required().State().CurrentChallengeState = State::MatchChallengeMenu;
    ChallengeMNG::Required().State().FollowOwnClub();
    if (m_containerEventGUIList) m_containerEventGUIList->InitReset();
    auto* scroll = Find<engine::ScrollView>("Panel_Events/Container_Scroll_Events/ScrollView");
    m_containerEventGUIList =
        std::make_unique<ContainerEventGUIList>(*scroll, *scroll->Child("Table"), m_containerEvent);
    m_containerEventGUIList->AddEvents([this](ChallengeData& event) { OpenInfoEventPopUp(event); },
                                       [this](ChallengeData& event) { OpenInfoEventPopUpButtonInfoCase(event); });
}

// Events begin and end while one looks at them.
void ChallengeGUIPopup::FollowClock() {
    if (!Guard::IsLockedInterface(GUI_OPEN) ||
        ChallengeMNG::Required().State().CurrentChallengeState != State::MatchChallengeMenu)
        return;
    if (ChallengeMNG::Required().State().IsCatalogueOutdated())
        ChallengeMNG::Required().State().Reflesh([this] { Reflesh(); });
    else
        m_containerEventGUIList->UpdateTimes();
}

// --- sliding in and out

void ChallengeGUIPopup::Open(bool afterHome) {
    const bool isLocked = Guard::IsLockedInterface(GUI_OPEN) || Guard::IsLockedInterface(BLOCK_UNTIL_INTERNET_CHECK);
    if (!isLocked || !m_containerEventGUIList) Reflesh();
    if (isLocked) return;
    Slide(true, afterHome);
    Guard::LockInterfaceButtons(GUI_OPEN);
}

void ChallengeGUIPopup::Slide(bool in, bool afterHome) {
    auto* navigation = MenuScene::Required().GetMainNavigationGUI();
    constexpr const char *Home = "Panel_MainNav/ScrollView/Table/Container_Home",
                         *Bar = "Panel_MainNav/Container_MainNav";
    auto* home = navigation->Find<engine::TweenPosition>(Home);
    if (in) {
        home->SetFrom(home->Object().LocalPosition());
        home->SetTo(home->From() - engine::Vector3{PageWidth, 0, 0});
    }
    constexpr float AfterHome = 0.5F, AfterPanel = 0.35F;
    for (auto* tween : {home, navigation->Find<engine::TweenPosition>(Bar)}) {
        tween->SetDelay(in ? 0 : AfterPanel);
        tween->Play(in);
        tween->SetDelay(0);  // other pages move the bar, too
    }
    navigation->Find<engine::ScrollView>("Panel_MainNav/ScrollView")->SetEnabled(!in);
    auto& panel = Require<engine::TweenPosition>();
    panel.SetDelay(in && afterHome ? AfterHome : 0);
    panel.Play(in);
    // After a match the loading screen goes at once: the page stands by then.
    if (!in || afterHome) return;
    for (auto* tween : {home, navigation->Find<engine::TweenPosition>(Bar), &panel}) tween->JumpToEnd();
}

void ChallengeGUIPopup::ClosePopUp() {
    if (!IgnoresTaps() && Guard::IsLockedInterface(GUI_OPEN)) ClosePopUpWithoutCheckFlags();
}

void ChallengeGUIPopup::ClosePopUpWithoutCheckFlags() {
    Guard::LockChallengeButton();
    Slide(false, false);
    Guard::UnlockInterfaceButtons(GUI_OPEN);
    ChallengeMNG::Required().State().CurrentChallengeState = State::NoneButInitialized;
    m_containerEventGUIList->StopParticlesAndEffects();
}

bool ChallengeGUIPopup::IgnoresTaps() const {
    return Guard::IsChallengeButtonsLocked() || Guard::IsLockedInterface(GIVING_REWARDS) ||
           Guard::IsLockedInterface(BLOCK_UNTIL_INTERNET_CHECK) ||
           ChallengeMNG::Required().State().CurrentChallengeState != State::MatchChallengeMenu;
}

// --- taps on rows

void ChallengeGUIPopup::OpenInfoEventPopUp(ChallengeData& challengeToShow) {
    if (IgnoresTaps()) return;
    Guard::LockChallengeButton();
    if (!ChallengeMNG::Required().State().IsPlayerInscribedInChallenge()) {
        const std::string event = challengeToShow.IdChallenge;
        ChallengePopupInfo::CheckInternetConnectionBeforeCallback([this, event] {
            if (const auto data = ChallengeMNG::Required().State().ListChallengesData.SearchChallengeDataById(event))
                ChallengePopupInfo::ShowInfoChallengeToBuy(*this, data, m_popupInfoEvent, [this] { Reflesh(); });
        });
    } else if (ChallengeData::IsFinishedCurrentEvent()) {
        ChallengePopupInfo::CheckInternetConnectionBeforeCallback([this] { GiveFinalPrize(); });
    } else if (IsShowPopupOnlyOneOpportunityEvent()) {
        CheckNotPlayAgainMatchPopup();
    } else {
        StartChallengeMatch();
    }
}

void ChallengeGUIPopup::OpenInfoEventPopUpButtonInfoCase(ChallengeData& challengeToShow) {
    if (Guard::IsChallengeButtonsLocked() || Guard::IsLockedInterface(BLOCK_UNTIL_INTERNET_CHECK)) return;
    Guard::LockChallengeButton();
    if (const auto data =
            ChallengeMNG::Required().State().ListChallengesData.SearchChallengeDataById(challengeToShow.IdChallenge))
        ChallengePopupInfo::ShowInfoChallengeToInfo(*this, data, m_popupInfoEvent);
}

bool ChallengeGUIPopup::IsShowPopupOnlyOneOpportunityEvent() {
    return ChallengeMNG::Required().State().CurrentChallengePlayerData()->NumMatchesPlayed() == 0 &&
           ChallengeMNG::Required().State().CurrentChallenge()->IsOnlyOneTimePlay;
}

void ChallengeGUIPopup::CheckNotPlayAgainMatchPopup() {
    OvPopUpMNG::Required().ShowPopUpOk(engine::Localized("K_Message_OneOpportunityEvent"),
                                       engine::Localized("K_OneOpportunityEvent_Title"), engine::Localized("K_Accept"),
                                       OvPopUpMNG::While(this,
                                                         [this](PopUpButtons) {
                                                             OvPopUpMNG::Required().DismissPopUp();
                                                             StartChallengeMatch();
                                                         }),
                                       true);
}

void ChallengeGUIPopup::StartChallengeMatch() {
    ChallengePopupInfo::CheckInternetConnectionBeforeCallback([this] {
        ShowProgressAfterMatch();
        m_containerEventGUIList->StopParticlesAndEffects();
        ChallengeMNG::Required().StartChallengeMatch();
    });
}

void ChallengeGUIPopup::GiveFinalPrize() {
    m_containerEventGUIList->StopParticlesAndEffects();
    const auto gifts = ChallengeMNG::Required().FinishChallengeAndGiveRewards([this] { Reflesh(); });
    if (auto* box = gifts.empty() ? nullptr : RewardsPanel::Create()) box->StartGiftCodeBox(gifts);
}

void ChallengeGUIPopup::ShowProgressAfterMatch() { m_containerEventGUIList->UpdateTweensForUpdateProgress(); }

}  // namespace kickvane
