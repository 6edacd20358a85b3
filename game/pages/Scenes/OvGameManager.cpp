#include "game/pages/Scenes/OvGameManager.h"

#include <exception>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/graphics/Recent.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/CompetitionManager.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Match/PendingRewardsMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/pages/AfterMatch/PostMatchLevelUpGUI.h"
#include "game/pages/Competitions/EndCompeSeasonGUIHelper.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Match/MatchIntro.h"
#include "game/pages/Match/PartidoJugadas3D_LS.h"
#include "game/pages/Menu/Menu_Production_LS.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/pages/NewCareer/LoadCareerGUI.h"
#include "game/pages/Testing/TestingJugadasMNG.h"
#include "game/pages/Training/BootsTestingMNG.h"
#include "game/pages/Training/Drill.h"
#include "game/pages/Training/Entrenamiento3D_LS.h"
#include "game/system/Content/AssetLoaders.h"
#include "game/system/Content/PackageOperations.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/system/Services/Services.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {
namespace {

ENGINE_LASTING(OvGameManager);

using Steps = TutorialManager::TutorialSteps;
constexpr float IntroSeconds = 1, OutroSeconds = 1;

bool IsMenuScene(const engine::Scene& scene) {
    return scene.Address().find("Menu_Production") != std::string::npos || scene.Name() == "Menu_Production" ||
           scene.Name() == "Menu";
}

}  // namespace

void OvGameManager::DescribeFields(engine::FieldList& fields) {
    fields("testingJugadas", TestingJugadas);
    fields("version", LOCAL_VERSION);
    fields("bundle", LOCAL_BUNDLE);
    fields("encryption", Enable_Encryption);
}

void OvGameManager::OnCreated() {
    m_loadingHelper = Get<LoadingScreenHelper>();
    engine::Input::SetMultiTouch(false);
}

bool OvGameManager::IsMatch() const { return PartidoJugadas3D_LS::Instance(); }
bool OvGameManager::IsTraining() const { return Entrenamiento3D_LS::Instance(); }
bool OvGameManager::IsMenu() const { return Menu_Production_LS::Instance() && !IsMatch() && !IsTraining(); }

void OvGameManager::BeginTransition(const std::string& sceneToUnload) {
    m_loadingHelper->Loading(sceneToUnload, IntroSeconds, OutroSeconds);
}

engine::Task<> OvGameManager::TransitionShown() {
    co_await engine::Until([this] { return m_loadingHelper->IsTimeFinished(); });
}

// --- loading scenes

void OvGameManager::StartGame() {
    engine::Random::Seed(static_cast<std::uint32_t>(engine::Clock::Now().ticks));
    if (TestingJugadas->IsTesting()) {
        Run(LoadTestPlay());
        return;
    }
    const int careers = ProfileManager::Required().TotalProfiles();
    engine::Settings::SetInt(PlayerPrefKeys::COUNT_TOTAL_CAREERS(), careers);
    if (careers < 1 && TutorialManager::Required().ResumeAfterFinal()) return;
    Run(careers < 1 ? LoadNewCareerScene() : LoadMenu(SplashScene));
    MessagesMNG::Required().LoadMessages();
}

engine::Task<bool> OvGameManager::LoadScene(std::string address) {
    co_await engine::Recent::Approach(address);
    if (co_await Services::Loader().LoadAdditiveSceneAsync(address)) co_return true;
    engine::LogError("the scene {} can't be loaded", address);
    m_isEnteringTraining = false;
    co_await engine::Until([this] { return m_loadingHelper->IsIntroOver(); });  // the old scene has gone by then
    const bool goesHome = (address == MatchScene || address == TrainingScene) && selectedProfile >= 0 &&
                          !TutorialManager::Required().OnTutorialMatch() && !PartidoMNG::IsEventMatch();
    if (goesHome)
        co_await LoadMenu(MainMenuScene);
    else
        m_loadingHelper->SetLoadFinished();
    if (goesHome && !IsMenu()) co_return false;  // the menu has failed too, and said so
    const auto goOn = [goesHome](PopUpButtons) {
        OvPopUpMNG::Required().DismissPopUp();
        if (!goesHome) engine::Forget(Required().ReloadGlobalPersistant(), "the restart after a broken scene");
    };
    if (!goesHome) RefusePackageVersions();  // with the same content the restart would only end here again
    OvPopUpMNG::Required().ShowPopUpOk(engine::Localized("K_SceneFailed"), engine::Localized("K_Error"),
                                       engine::Localized("K_Ok"), goOn, !goesHome);
    co_return false;
}

bool OvGameManager::IsMainMenuSceneLoaded() {
    for (const engine::Scene* scene : engine::Scenes::Loaded())
        if (IsMenuScene(*scene)) return scene->IsLoaded();
    return false;
}

engine::Task<> OvGameManager::UnloadMenuProductionScenesAsync() {
    std::vector<engine::Scene*> scenes = engine::Scenes::Loaded();
    for (auto scene = scenes.rbegin(); scene != scenes.rend(); ++scene)
        if (IsMenuScene(**scene)) co_await engine::Scenes::Unload(*scene);
    co_await engine::EndOfFrame();
}

engine::Task<> OvGameManager::LoadMenu(std::string from) {
    const bool challengeMatch = PartidoMNG::IsEventMatch();
    if (from == TrainingScene) co_await UnloadMenuProductionScenesAsync();
    if (!IsMainMenuSceneLoaded() && !co_await LoadScene(MainMenuScene)) co_return;
    co_await engine::EndOfFrame();
    OnMenuLoadCallback();

    const TutorialManager& tutorial = TutorialManager::Required();
    const bool covered = m_loadingHelper->IsLoading();
    ShowScreenAfter(from, challengeMatch, tutorial.IsGainCustomersRenameTutorialPending());
    co_await engine::EndOfFrame();
    const bool choosesClub = tutorial.PlayingTutorial() && tutorial.CurrentStep <= Steps::SelectTeam;
    if (from != SplashScene && !choosesClub) CompetitionManager::Required().InitCurrentTemporadaGUI();
    // After a challenge match its own screen does so, and so does one that has covered itself to load the only career.
    const bool coversItself = !covered && m_loadingHelper->IsLoading();
    if (!challengeMatch && !coversItself) m_loadingHelper->SetLoadFinished();
}

void OvGameManager::ShowScreenAfter(const std::string& from, bool challengeMatch, bool renamePending) {
    Menu_Production_LS& menu = Menu_Production_LS::Required();
    if (from == TrainingScene) {
        if (const auto boots = std::exchange(BootsTestingMNG::Required().TestingBootsID, {}); !boots.empty())
            menu.ShowShopBoots(boots);
        else
            menu.ShowTrainingLevels();
        OnTrainingUnloadCallback();
    } else if (from == MatchScene) {
        OnMatchUnloadCallback();
        AdNeededOnMainNav = true;
        if (challengeMatch)
            menu.ShowChallengePostMatch();
        else if (!renamePending && !TutorialManager::Required().IsAt(Steps::SelectTeam))
            menu.ShowPostMatch(true);
    } else if (from == MainMenuScene) {  // he never got where he wanted
        menu.ShowMainNavPanel(true);
        menu.CenterOnHome();
    } else {
        menu.ShowLoadCareerGUI();
    }
}

engine::Task<> OvGameManager::LoadTestPlay() {
    if (TestingJugadas->Testing_MatchScene && !IsMatch()) co_return co_await LoadMatch();
    if (!IsMatch() && !IsTraining() && !co_await LoadTrainingScene()) co_return;
    m_loadingHelper->SetLoadFinished();
    TestingJugadas->StartTestingMatch();
}

engine::Task<> OvGameManager::LoadMatch() {
    if (!co_await LoadScene(MatchScene)) co_return;
    m_loadingHelper->SetLoadFinished();
    if (!TestingJugadas->IsTesting()) co_await TransitionShown();
    engine::Scenes::SetActive(engine::Scenes::FindLoaded(MatchScene));
    PartidoJugadas3D_LS::Required().OnLoad();
    SoundMNG::Required().StopMusica();  // not before the stadium is heard
    if (TestingJugadas->IsTesting()) co_return TestingJugadas->StartTestingMatch();
    OnMatchLoadCallback();
    if (PlayerMNG::Required().MatchSummonStatus() != 0) co_await PlayMatchIntro();
    if (TutorialManager::Required().OnTutorialMatch())
        TutorialManager::Required().HandleTutorialMatch();
    else
        PartidoMNG::Required().StartMatch();
}

// A match without its intro is still a match.
engine::Task<> OvGameManager::PlayMatchIntro() {
    After(1, &OvGameManager::ActivateScoreIntro);
    try {
        co_await MatchIntro::IntroPartido();
    } catch (const std::exception& error) {
        engine::LogError("the intro of the match broke off: {}", error.what());
        MatchIntro::EndIntro();
    }
    // When he has skipped it within that second, the board would stay over the match.
    CancelAfter(&OvGameManager::ActivateScoreIntro);
}

void OvGameManager::ActivateScoreIntro() {
    SoundMNG::Required().Soundsfx_MarcadorIn();
    PartidoJugadas3D_LS::Required().ShowScoreIntro();
}

engine::Task<bool> OvGameManager::LoadTrainingScene() {
    if (!co_await LoadScene(TrainingScene)) co_return false;
    // What a drill makes must not land in the menu, which is unloaded a moment later.
    engine::Scenes::SetActive(engine::Scenes::FindLoaded(TrainingScene));
    OnTrainingLoadCallback();
    co_return true;
}

engine::Task<> OvGameManager::LoadTraining(MiniGameType kind, int level) {
    if (!co_await LoadTrainingScene()) co_return;
    co_await Drill::Required().LanzarMiniJuegoLevel(kind, level);
    m_loadingHelper->SetLoadFinished();
}

engine::Task<> OvGameManager::LoadTraining(std::string bootsId) {
    if (!co_await LoadTrainingScene()) co_return;
    BootsTestingMNG::Required().StartBootsTesting(bootsId);
    m_loadingHelper->SetLoadFinished();
}

engine::Task<> OvGameManager::LoadNewCareerScene() {
    if (IsMenu()) {
        BeginTransition(MainMenuScene);
        co_await engine::Seconds(IntroSeconds);
        OnMenuUnloadCallback();
    }
    if (!co_await LoadScene(NewCareerScene)) co_return;
    co_await engine::Seconds(0.5);
    m_loadingHelper->SetLoadFinished();
}

// --- from one scene to another

void OvGameManager::StartMatch() {
    BeginTransition(MainMenuScene);
    OnMenuUnloadCallback();
    Run(LoadMatch());
}

void OvGameManager::StartMatchTuto() { Run(LoadMatch()); }

void OvGameManager::FinishMatch() {
    engine::Clock::SetScale(1);
    Run(FinishMatchFlow());
}

engine::Task<> OvGameManager::FinishMatchFlow() {
    BeginTransition(MatchScene);
    co_await engine::Seconds(IntroSeconds);
    Run(LoadMenu(MatchScene));
}

bool OvGameManager::EnterTraining() {
    if (m_isEnteringTraining || IsTraining()) return false;
    m_isEnteringTraining = true;
    BeginTransition(MainMenuScene);
    OnMenuUnloadCallback();
    return true;
}

void OvGameManager::StartTraining(MiniGameType kind, int level) {
    if (EnterTraining()) Run(LoadTraining(kind, level));
}

void OvGameManager::StartBootsTesting(const std::string& bootsId) {
    if (EnterTraining()) Run(LoadTraining(bootsId));
}

void OvGameManager::FinishTraining() {
    SoundMNG::Required().StopCrowd();
    engine::Clock::SetScale(1);
    Run(FinishTrainingFlow());
}

engine::Task<> OvGameManager::FinishTrainingFlow() {
    BeginTransition(TrainingScene);
    co_await engine::Seconds(IntroSeconds);
    Run(LoadMenu(TrainingScene));
    co_await engine::Until([this] { return m_loadingHelper->IsLoadFinished(); });
    m_isEnteringTraining = false;
    if (RewardsMNG::LevelBoxesOwed() > 0 && Menu_Production_LS::Instance()) PostMatchLevelUpGUI::ShowInMenu();
}

void OvGameManager::StartNewCareer() { Run(LoadNewCareerScene()); }

void OvGameManager::StartIntroTutorial(const std::string& playerName, int nationId, int shirtNumber) {
    Run(StartIntroTutorialFlow(playerName, nationId, shirtNumber));
}

engine::Task<> OvGameManager::StartIntroTutorialFlow(std::string playerName, int nationId, int shirtNumber) {
    BeginTransition(NewCareerScene);
    co_await engine::Seconds(IntroSeconds);
    TutorialManager::Required().StartTutorialMatch(playerName, nationId, shirtNumber);
}

void OvGameManager::BackToProfileSelection() {
    BeginTransition(NewCareerScene);
    Run(LoadMenu(SplashScene));
    MessagesMNG::Required().LoadMessages();
}

void OvGameManager::LoadCareer() { Run(LoadCareerFlow()); }

engine::Task<> OvGameManager::LoadCareerFlow() {
    if (ProfileManager::Required().profiles.Size() != 1 || !m_loadingHelper->IsLoading()) BeginTransition("");
    try {
        co_await DoLoadCareer();
        Menu_Production_LS::Required().ShowMainNavPanel(true);
        Menu_Production_LS::Required().CenterOnHome();
        Menu_Production_LS::Required().HideLoadCareerGUI();
        EndCompeSeasonGUIHelper::Required().ShowNextPage();  // between two seasons, home has no match to show
    } catch (const std::exception& error) {
        engine::LogError("the career can't be loaded: {}", error.what());
        Menu_Production_LS::Required().ShowLoadCareerGUI();
        // Content from a server may lack his club. Only what came with the game can tell that his save is damaged.
        const char* text = RefusePackageVersions() ? "K_SceneFailed" : "K_CareerFailed";
        OvPopUpMNG::Required().ShowNotice(engine::Localized(text), engine::Localized("K_Error"));
    }
    m_loadingHelper->SetLoadFinished();
}

engine::Task<> OvGameManager::DoLoadCareer() {
    // What he owns are the shop's records, and his wages depend on its prices.
    co_await ShopMNG::Required().WaitUntilProductsLoadedAsync();
    ProfileManager::Required().LoadCareer();
    CompetitionManager::Required().InitCurrentTemporadaGUI();
    // The menu opens the boxes of levels that the last match may still bring.
    co_await engine::Until([] { return PendingRewardsMNG::Required().IsPaidUp(); });
}

engine::Task<> OvGameManager::ShowDelayedPrivacyPolicy() {
    co_await engine::Seconds(1.75F);
    if (engine::Settings::GetInt(PlayerPrefKeys::POLICY_ACCEPTED()) != 1)
        engine::Instantiate("Assets/ArtRes/Prefabs/PopUps/Popup_Privacy_Policy", engine::Scenes::Find("UI Root"));
}

engine::Task<> OvGameManager::ReloadGlobalPersistant() {
    LoadCareerGUI::SetGameAlreadyInit();
    BeginTransition(MainMenuScene);
    engine::Forget(LoadGlobalPersistant(), "the reload of the game");
    co_await engine::NextFrame();
}

engine::Task<> OvGameManager::LoadGlobalPersistant() {
    // Takes every other scene away, and this object with it.
    co_await Services::Loader().LoadSingleSceneAsync(GlobalPersistant);
}

}  // namespace kickvane
