#include "game/pages/Challenges/ChallengeGUI.h"

#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Localization.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/pages/Challenges/ChallengeGUIPopup.h"
#include "game/pages/Challenges/ChallengePopupInfo.h"
#include "game/pages/Competitions/PreMatchClasificationGUI.h"
#include "game/pages/Competitions/PreMatchMapGUI.h"
#include "game/pages/Match/HeaderMatchGUI.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pitch/Kits/MaterialsMNG.h"
#include "game/system/Saving/SeasonKeys.h"
#include "game/widgets/Bars/GUIUpdatersMNG.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/Parts/LockScreen.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ChallengeGUI);

using engine::SceneObject;
using engine::Settings;
using Guard = ChallengeFlagsLockerButtons;
using enum ChallengeFlagsLockerButtons::TYPE_LOCK;

namespace {

ChallengeInfoState& Events() { return ChallengeMNG::Required().State(); }

}  // namespace

void ChallengeGUI::DescribeFields(engine::FieldList& fields) { fields("eventGUI", m_eventGUI); }

void ChallengeGUI::OnCreated() {
    Guard::UnlockInterfaceButtons(GUI_OPEN);
    m_button = Child("Container_State/Button_Event");
    m_notification = m_button->Child("Notification");
    m_notificationNewEvent = m_button->Child("Container_NewEvent");
    m_button->Require<engine::Button>().Tapped.Add(this, &ChallengeGUI::OpenChallengeGUI);
}

void ChallengeGUI::OnStart() {
    ChallengeMNG& events = ChallengeMNG::Required();
    events.IsInternetConnected = true;
    events.OnChallengeMatchPrepared.Add(this, [this] { Run(PreparePreMatch()); });
    events.State().BackFromPreMatch.Add(this, &ChallengeGUI::LeavePreMatch);
    Object().RequireInParents<MainMenu>().OnEnabledCallback.Add(this, &ChallengeGUI::Initialize);
    Initialize();
}

void ChallengeGUI::OnDestroyed() { Guard::UnlockInterfaceButtons(GUI_OPEN); }

void ChallengeGUI::Initialize() {
    // Another career was loaded over the panel.
    if (Events().CurrentChallengeState != ChallengeInfoState::ChallengeState::MatchChallengeMenu) CloseChallengeGUI();
    ShowNotification();
}

// --- the button

void ChallengeGUI::ShowNotification() {
    const ChallengeDataList& catalogue = Events().ListChallengesData;
    if (catalogue.Length() == 0) return;
    const std::string known = PlayerPrefKeys::CHALLENGE_BUTTON_ENABLE();
    if (catalogue.IsEnabledEvents || Settings::Has(known)) {
        Settings::SetText(known, known);
        m_button->SetActive(true);
    }
    const bool hasNew = ThereAreNewEvents();
    m_notificationNewEvent->SetActive(hasNew);
    if (hasNew || Events().IsPlayerInscribedInChallenge()) m_notification->SetActive(true);
}

bool ChallengeGUI::ThereAreNewEvents() { return ChallengeMNG::Required().IsThereSomeUserNotification(); }

std::string ChallengeGUI::StrToSaveInPlayerPref(engine::DateTime date) {
    return engine::format("{}/{}/{} {}:{}", date.Day(), date.Month(), date.Year(), date.Hour(), date.Minute());
}

// --- the panel

void ChallengeGUI::OpenChallengeGUI() {
    if (LockScreen::Locked() || Guard::IsChallengeButtonsLocked() || Guard::IsLockedInterface() ||
        Object().RequireInParents<MainMenu>().IsDraggingPanel())
        return;
    LockScreen::Lock();
    Guard::LockChallengeButton();
    ChallengePopupInfo::CheckInternetConnectionBeforeCallback([this] { OpenChallengeEventGUI(true); });
}

void ChallengeGUI::OpenChallengeEventGUI(bool isTweenDelayActive) {
    if (Events().IsCatalogueOutdated()) Events().Reflesh();
    const ChallengeDataList& catalogue = Events().ListChallengesData;
    if (catalogue.Length() == 0)
        return OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(engine::Localized("K_NoEventAvailable"), true);
    Settings::SetText(PlayerPrefKeys::LAST_TIME_BEGIN_CHALLENGE_LIST(),
                      StrToSaveInPlayerPref(catalogue.GetBeginDateOfChallengeMostFar()));
    m_notification->SetActive(false);
    m_notificationNewEvent->SetActive(false);
    m_challengePopup = InstantiateEventGuiPrefab();
    m_challengePopup->Open(isTweenDelayActive);
}

ChallengeGUIPopup* ChallengeGUI::InstantiateEventGuiPrefab() {
    SceneObject* root = Object().RequireInParents<MainMenu>().Child("Panel_MainNav");
    SceneObject* panel = root->ChildOptional("EventsGUI");
    if (!panel) panel = engine::Instantiate(m_eventGUI, root);
    return panel->Get<ChallengeGUIPopup>();
}

void ChallengeGUI::CloseChallengeGUI() {
    if (m_challengePopup && Guard::IsLockedInterface(GUI_OPEN)) m_challengePopup->ClosePopUpWithoutCheckFlags();
}

void ChallengeGUI::OpenAfterMatch() {
    // The page slides out from where it stands, and back to there.
    MainMenu::Required().CentreAtOnce(MainNavContainer::HOME);
    OpenChallengeEventGUI(false);
    Run(EndLoadingAfterPlayIntroAnims());
}

engine::Task<> ChallengeGUI::EndLoadingAfterPlayIntroAnims() {
    const LoadingScreenHelper& loading = LoadingScreenHelper::Required();
    while (loading.IsCovering()) co_await engine::NextFrame();
    co_await engine::Seconds(1);
    if (m_challengePopup) m_challengePopup->ShowProgressAfterMatch();
}

// --- before a match

// The map of a league match loads behind the table, this one behind the events.
engine::Task<> ChallengeGUI::PreparePreMatch() {
    constexpr float LongestSeconds = 5;
    LockScreen::Lock(LongestSeconds);
    auto& map = PreMatchClasificationGUI::Required().Require<PreMatchMapGUI>();
    map.LoadMap();
    co_await engine::Until([map = engine::Ref(&map)] { return !LockScreen::Locked() || !map || !map->IsMapLoading(); });
    LockScreen::UnlockImmediate();
    ShowPreMatch();
}

void ChallengeGUI::ShowPreMatch() {
    if (m_challengePopup) m_challengePopup->Object().SetActive(false);
    MaterialsMNG& kits = MaterialsMNG::Required();
    kits.ResetTShirtSprites();
    kits.SetEquipaciones(*Events().MatchData);
    kits.SetupTShirtsSprites(*Events().MatchData);
    MenuScene::Required().EnableCliqueableObjInMainNavPanel(false);
    GUIUpdatersMNG::Required().OnPrematch();
    PreMatchClasificationGUI& preMatch = PreMatchClasificationGUI::Required();
    preMatch.ShowPanel();
    preMatch.Require<HeaderMatchGUI>().GetDataHeader();
    preMatch.Init();
    preMatch.OnButtonContinue();
}

void ChallengeGUI::LeavePreMatch() {
    if (m_challengePopup) m_challengePopup->Object().SetActive(true);
    MenuScene::Required().EnableCliqueableObjInMainNavPanel(true);
    GUIUpdatersMNG::Required().OnMainNavigationEnabled();
}

}  // namespace kickvane
