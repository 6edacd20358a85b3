/*
 * Moves the game between menu, match, training and new career. A public call usually begins a
 * transition on the loading helper and starts a coroutine that loads the next scene, sets it up
 * and reports the load as finished. Ways back to the menu meet in LoadMenu, where the scene the
 * player came from decides the screen to show. Each path has to end in SetLoadFinished, or the
 * loading panel stays up; LoadScene sees to that when a scene fails.
 */
#include "game/Framework/OvGameManager.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/graphics/Light.h"
#include "engine/scene/Template.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "game/Career/PlayerMNG.h"
#include "game/Challenges/ChallengeInfoState.h"
#include "game/CompetitionSystem/CompetitionManager.h"
#include "game/Match/PartidoMNG.h"
#include "game/MatchScreens/PartidoJugadas3D_LS.h"
#include "game/MatchScreens/PostMatch/PostMatchLevelUpGUI.h"
#include "game/Menus/Menu_Production_LS.h"
#include "game/Messages/MessagesMNG.h"
#include "game/Persistence/PlayerPrefKeys.h"
#include "game/Persistence/ProfileManager.h"
#include "game/Presentation/SoundMNG.h"
#include "game/Training/BootsTestingMNG.h"
#include "game/Training/Entrenamiento3D_LS.h"
#include "game/Training/EntrenamientoMNG.h"
#include "game/Tutorial/TutorialManager.h"

namespace kickvane {
namespace {

ENGINE_COMPONENT(OvGameManager);

using Steps = TutorialManager::TutorialSteps;
constexpr float IntroSeconds = 1, OutroSeconds = 1;

void SetFog(const char* color, float end) {
    engine::Fog::Current() = {.on = true, .color = *engine::Color::Parse(color), .start = 0, .end = end};
}

bool TutorialIsAt(Steps step) {
    const TutorialManager* tutorial = TutorialManager::Instance();
    return tutorial && tutorial->PlayingTutorial() && tutorial->CurrentStep == step;
}

bool IsMenuScene(const engine::Scene& scene) {
    return scene.Address().find("Menu_Production") != std::string::npos || scene.Name() == "Menu_Production" ||
           scene.Name() == "Menu";
}

}  // namespace

void OvGameManager::DescribeFields(engine::FieldList& fields) {
    fields("version", LOCAL_VERSION);
    fields("bundle", LOCAL_BUNDLE);
    fields("encryption", Enable_Encryption);
}

void OvGameManager::OnCreated() { m_loadingHelper = Get<LoadingScreenHelper>(); }

bool OvGameManager::IsMatch() const { return PartidoJugadas3D_LS::Instance(); }
bool OvGameManager::IsTraining() const { return Entrenamiento3D_LS::Instance(); }
// The menu may still be loaded while a match or a drill runs, so its instance alone doesn't prove
// that the player is in it.
bool OvGameManager::IsMenu() const { return Menu_Production_LS::Instance() && !IsMatch() && !IsTraining(); }

void OvGameManager::Start(engine::Task<> flow) { Run(std::move(flow)); }

void OvGameManager::BeginTransition(const std::string& sceneToUnload) {
    m_loadingHelper->Loading(sceneToUnload, IntroSeconds, OutroSeconds);
}

engine::Task<> OvGameManager::TransitionShown() {
    co_await engine::Until([this] { return m_loadingHelper->IsTimeFinished(); });
}

// --- loading scenes

void OvGameManager::StartGame() {
    engine::Random::Seed(static_cast<std::uint32_t>(engine::Clock::Now().ticks));
    const int careers = ProfileManager::Required().TotalProfiles;
    engine::Settings::SetInt(PlayerPrefKeys::COUNT_TOTAL_CAREERS(), careers);
    // Without a career there is nothing to list, so the game opens on the new career instead of
    // the menu.
    Start(careers < 1 ? LoadNewCareerScene() : LoadMenu(SplashScene));
    if (MessagesMNG* messages = MessagesMNG::Instance()) messages->LoadMessages();
}

engine::Task<bool> OvGameManager::LoadScene(std::string address) {
    // On false the panel is already lifted and the way back to the menu started, so callers just
    // return. The training flag is cleared too, or EnterTraining would refuse from then on.
    if (co_await engine::Scenes::Load(address)) co_return true;
    // Without this the player would look at the loading panel for ever.
    engine::LogError("the scene {} can't be loaded; back to the menu", address);
    m_isEnteringTraining = false;
    m_loadingHelper->SetLoadFinished();
    // A menu that fails to load isn't tried again from here, as that could go round for ever.
    if (address != MainMenuScene) Start(LoadMenu(SplashScene));
    co_return false;
}

bool OvGameManager::IsMainMenuSceneLoaded() {
    for (const engine::Scene* scene : engine::Scenes::Loaded())
        if (IsMenuScene(*scene)) return scene->IsLoaded();
    return false;
}

engine::Task<> OvGameManager::UnloadMenuProductionScenesAsync() {
    // Works on its own copy of the list, from the end, so scenes that go away during the waits
    // don't upset the loop.
    std::vector<engine::Scene*> scenes = engine::Scenes::Loaded();
    for (auto scene = scenes.rbegin(); scene != scenes.rend(); ++scene)
        if (IsMenuScene(**scene)) co_await engine::Scenes::Unload(*scene);
    co_await engine::EndOfFrame();
}

engine::Task<> OvGameManager::LoadMenu(std::string from) {
    // Read before the first wait and kept, so that the choice of screen and the decision at the
    // end about the loading panel rest on the same answer.
    const bool challengeMatch =
        ChallengeInfoState::IsChallengeState(ChallengeInfoState::ChallengeState::PlayingMatchChallenge);
    // After training the menu is taken down and loaded anew. From elsewhere a menu that is still
    // loaded is used again.
    if (from == TrainingScene) co_await UnloadMenuProductionScenesAsync();
    if (!IsMainMenuSceneLoaded() && !co_await LoadScene(MainMenuScene)) co_return;
    co_await engine::EndOfFrame();
    OnMenuLoadCallback();

    const TutorialManager* tutorial = TutorialManager::Instance();
    // Has to be read before ShowScreenAfter, which may put up the loading panel itself. False here
    // and true afterwards means the screen did so and will lift it; true here means that this flow
    // still has to.
    const bool covered = m_loadingHelper->IsLoading();
    ShowScreenAfter(from, challengeMatch, tutorial && tutorial->IsGainCustomersRenameTutorialPending());
    co_await engine::EndOfFrame();
    // Up to the SelectTeam step the player has no club yet, so the season's display isn't set up.
    const bool choosesClub = tutorial && tutorial->PlayingTutorial() && tutorial->CurrentStep <= Steps::SelectTeam;
    if (from != SplashScene && !choosesClub) CompetitionManager::Required().InitCurrentTemporadaGUI();
    // After a challenge match its own screen does so, and so does one that has covered itself to load the only career.
    const bool coversItself = !covered && m_loadingHelper->IsLoading();
    if (!challengeMatch && !coversItself) m_loadingHelper->SetLoadFinished();
}

void OvGameManager::ShowScreenAfter(const std::string& from, bool challengeMatch, bool renamePending) {
    Menu_Production_LS& menu = Menu_Production_LS::Required();
    if (from == TrainingScene) {
        BootsTestingMNG* boots = BootsTestingMNG::Instance();
        // The exchange uses the flag up: a boots test leads back to the shop once, and the next
        // training ends at the levels again.
        if (boots && std::exchange(boots->Testing, false))
            menu.ShowShopBoots(boots->TestingBootsID());
        else
            menu.ShowTrainingLevels();
        OnTrainingUnloadCallback();
    } else if (from == MatchScene) {
        OnMatchUnloadCallback();
        AdNeededOnMainNav = true;
        if (challengeMatch)
            menu.ShowChallengePostMatch();
        else if (!renamePending && !TutorialIsAt(Steps::SelectTeam))
            menu.ShowPostMatch(true);
    } else {
        menu.ShowLoadCareerGUI();
    }
}

engine::Task<> OvGameManager::LoadMatch() {
    if (!co_await LoadScene(MatchScene)) co_return;
    m_loadingHelper->SetLoadFinished();
    // StartMatch doesn't wait out the transition as FinishMatchFlow does, so the wait is here,
    // before the match scene is made active and set up.
    co_await TransitionShown();
    SetFog("#4C5F83FF", 1000);
    engine::Scenes::SetActive(engine::Scenes::FindLoaded(MatchScene));
    if (PartidoJugadas3D_LS* script = PartidoJugadas3D_LS::Instance()) script->OnLoad();
    OnMatchLoadCallback();
    // Asked once and kept, so the intro and the start below follow the same branch even if the
    // tutorial moves on during the intro.
    const bool tutorialMatch = TutorialIsAt(Steps::TutorialMatch);
    // A player who wasn't summoned goes straight to StartMatch. The tutorial match has its intro
    // whatever the summons says.
    if (tutorialMatch || PlayerMNG::Required().MatchSummonStatus() != 0) co_await PlayMatchIntro();
    if (tutorialMatch)
        TutorialManager::Required().HandleTutorialMatch();
    else
        PartidoMNG::Required().StartMatch();
}

// A match without its intro is still a match.
engine::Task<> OvGameManager::PlayMatchIntro() {
    ActivateScoreIntro();
    try {
        co_await PartidoMNG::Required().IntroPartido();
    } catch (const std::exception& error) {
        engine::LogError("the intro of the match broke off: {}", error.what());
    }
}

void OvGameManager::ActivateScoreIntro() {
    SoundMNG::Required().StopMusica();
    SoundMNG::Required().Soundsfx_MarcadorIn();
    if (PartidoJugadas3D_LS* script = PartidoJugadas3D_LS::Instance()) script->ShowScoreIntro();
}

engine::Task<bool> OvGameManager::LoadTrainingScene() {
    if (!co_await LoadScene(TrainingScene)) co_return false;
    // What a drill makes must not land in the menu, which is unloaded a moment later.
    engine::Scenes::SetActive(engine::Scenes::FindLoaded(TrainingScene));
    OnTrainingLoadCallback();
    SetFog("#B6CCDFFF", 2000);
    co_return true;
}

engine::Task<> OvGameManager::LoadTraining(MiniGameType kind, int level) {
    if (!co_await LoadTrainingScene()) co_return;
    co_await EntrenamientoMNG::Required().LanzarMiniJuegoLevel(kind, level);
    // The panel lifts only when the drill has been set up, so the player doesn't see the bare
    // scene.
    m_loadingHelper->SetLoadFinished();
}

engine::Task<> OvGameManager::LoadTraining(std::string bootsId) {
    if (!co_await LoadTrainingScene()) co_return;
    if (BootsTestingMNG* boots = BootsTestingMNG::Instance()) boots->StartBootsTesting(bootsId);
    m_loadingHelper->SetLoadFinished();
}

engine::Task<> OvGameManager::LoadNewCareerScene() {
    // Only a visible menu is covered and told that it is being left. At the start of the game
    // there is none, and the scene loads at once.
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
    Start(LoadMatch());
}

// Unlike StartMatch, this begins no transition and doesn't report the menu as left.
// StartIntroTutorialFlow, for one, has begun its own before it calls the tutorial.
void OvGameManager::StartMatchTuto() { Start(LoadMatch()); }

void OvGameManager::FinishMatch() {
    // Ends whatever pace the match ran at before the flow starts its timed waits.
    engine::Clock::SetScale(1);
    Start(FinishMatchFlow());
}

engine::Task<> OvGameManager::FinishMatchFlow() {
    BeginTransition(MatchScene);
    co_await engine::Seconds(IntroSeconds);
    Start(LoadMenu(MatchScene));
}

bool OvGameManager::EnterTraining() {
    // The flag covers the time before the training scene exists, IsTraining the time after. A
    // second tap in between would otherwise load two drills.
    if (m_isEnteringTraining || IsTraining()) return false;
    m_isEnteringTraining = true;
    BeginTransition(MainMenuScene);
    OnMenuUnloadCallback();
    return true;
}

void OvGameManager::StartTraining(MiniGameType kind, int level) {
    if (EnterTraining()) Start(LoadTraining(kind, level));
}

void OvGameManager::StartBootsTesting(const std::string& bootsId) {
    if (EnterTraining()) Start(LoadTraining(bootsId));
}

void OvGameManager::FinishTraining() {
    engine::Clock::SetScale(1);
    Start(FinishTrainingFlow());
}

engine::Task<> OvGameManager::FinishTrainingFlow() {
    BeginTransition(TrainingScene);
    co_await engine::Seconds(IntroSeconds);
    Start(LoadMenu(TrainingScene));
    // LoadMenu runs on its own, and this flow goes on once the load is reported finished. Until
    // then training can't be entered again.
    co_await engine::Until([this] { return m_loadingHelper->IsLoadFinished(); });
    SoundMNG::Required().StopCrowd();
    m_isEnteringTraining = false;
    // The flag is used up even when the menu is missing, so an old level-up can't appear after a
    // later training.
    if (!std::exchange(IsLevelUpAfterTraining, false) || !Menu_Production_LS::Instance()) co_return;
    engine::SceneObject* page = Menu_Production_LS::Required().Child("UI Root");
    engine::Instantiate("Assets/ArtRes/Prefabs/Match/Container_LevelUp", page)
        ->Get<PostMatchLevelUpGUI>()
        ->SubirNivel(true, false);
}

void OvGameManager::StartNewCareer() { Start(LoadNewCareerScene()); }

void OvGameManager::StartIntroTutorial(const std::string& playerName, int nationId, int shirtNumber) {
    Start(StartIntroTutorialFlow(playerName, nationId, shirtNumber));
}

// The name is taken by value, as the flow goes on after its caller has returned and a reference
// could dangle by then.
engine::Task<> OvGameManager::StartIntroTutorialFlow(std::string playerName, int nationId, int shirtNumber) {
    BeginTransition(NewCareerScene);
    co_await engine::Seconds(IntroSeconds);
    TutorialManager::Required().StartTutorialMatch(playerName, nationId, shirtNumber);
}

void OvGameManager::BackToProfileSelection() {
    BeginTransition(NewCareerScene);
    Start(LoadMenu(SplashScene));
    if (MessagesMNG* messages = MessagesMNG::Instance()) messages->LoadMessages();
}

void OvGameManager::LoadCareer() {
    // A lone career can be loaded while the panel is still up from the step before, and that cover
    // is then used on. In other cases a new one is begun, with no scene named to unload.
    if (ProfileManager::Required().profiles.Size() != 1 || !m_loadingHelper->IsLoading()) BeginTransition("");
    try {
        DoLoadCareer();
        Menu_Production_LS::Required().ShowMainNavPanel(true);
        Menu_Production_LS::Required().CenterOnHome();
        Menu_Production_LS::Required().HideLoadCareerGUI();
    } catch (const std::exception& error) {
        engine::LogError("the career can't be loaded: {}", error.what());
        // After a failure the player gets the list of careers back. The panel is lifted below
        // either way.
        Menu_Production_LS::Required().ShowLoadCareerGUI();
    }
    m_loadingHelper->SetLoadFinished();
}

void OvGameManager::DoLoadCareer() {
    CompetitionManager& competitions = CompetitionManager::Required();
    const std::string seasonEnds = PlayerPrefKeys::IS_END_SEASON_FLOW();
    competitions.InitCurrentTemporada();
    // The mark is cleared only after the next season has been made. If StartNextSeason throws, it
    // stays at 1 and the next load tries again.
    if (engine::Settings::GetInt(seasonEnds) == 1) {
        competitions.StartNextSeason();
        competitions.InitCurrentTemporadaGUI();
        engine::Settings::SetInt(seasonEnds, 0);
    } else {
        competitions.InitCurrentTemporadaGUI();
    }
    // Comes last, so a career whose season couldn't be set up isn't reported as loaded.
    // selectedProfile must have been set before.
    ProfileManager::Required().ProfileLoaded(selectedProfile);
}

engine::Task<> OvGameManager::ReloadGlobalPersistant() {
    BeginTransition(MainMenuScene);
    // Detached instead of started through Start, since a flow run by this object would be lost
    // with it halfway through the load.
    engine::Forget(LoadGlobalPersistant(), "the reload of the game");
    co_await engine::NextFrame();
}

engine::Task<> OvGameManager::LoadGlobalPersistant() {
    // Takes every other scene away, and this object with it.
    co_await engine::Scenes::Load(GlobalPersistant, engine::SceneLoad::Single);
}

}  // namespace kickvane
