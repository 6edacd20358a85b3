#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"

namespace kickvane {

class TestingJugadasMNG;
class BallShooter;
enum class MiniGameType;

// Pages of the main navigation.
enum class MainNavContainer { None, HOME, TRAINING, SOCIAL, SHOP };

// The scene director: knows the selected career, on which every file and setting of a career depends, and brings the
// player from the menu to matches, trainings and careers and back. All of its flows run on by themselves.
class OvGameManager : public engine::Component, public engine::Single<OvGameManager> {
public:
    // Addresses of the scenes. SplashScene only names the start of the game as the place that one comes from.
    static constexpr const char* GlobalPersistant = "Assets/Scene/Ov/Ov_MODULES/Global/Global_Persistant";
    static constexpr const char* MainMenuScene = "Assets/Scene/Ov/Ov_MODULES/CareerSimulation/Menu_Production";
    static constexpr const char* TrainingScene = "Assets/Scene/Ov/Ov_MODULES/3DSimulation/Entrenamiento3D";
    static constexpr const char* MatchScene = "Assets/Scene/Ov/Ov_MODULES/3DSimulation/PartidoJugadas3D";
    static constexpr const char* NewCareerScene = "Assets/Scene/Ov/Ov_MODULES/Intro/Intro";
    static constexpr const char* SplashScene = "Splash";

    int selectedProfile = -1;  // index of the career; -1 while none is selected
    int SelectedProfile() const { return selectedProfile; }

    std::string LOCAL_VERSION = "1.0.0";
    int LOCAL_BUNDLE = 1;
    bool Enable_Encryption = true;  // off: save files are written as plain text
    bool LastMatchSkipped = false;
    bool IsLevelUpAfterTraining = false;
    bool AdNeededOnMainNav = false;  // an advert is due when the main navigation opens next
    bool FirstLoad = true;           // until the main navigation was enabled for the first time
    MainNavContainer CurrentCenteredNavContainer = MainNavContainer::None;
    engine::Ref<kickvane::BallShooter> BallShooter;  // of the running play

    engine::Event<> OnMenuLoadCallback, OnMenuUnloadCallback, OnMatchLoadCallback, OnMatchUnloadCallback,
        OnTrainingLoadCallback, OnTrainingUnloadCallback;

    bool IsMenu() const;
    bool IsMatch() const;
    bool IsTraining() const;
    bool UpdatedVersion() const { return true; }

    // --- from one scene to another
    engine::Ref<TestingJugadasMNG> TestingJugadas;
    void StartGame();
    void StartMatch();
    void StartMatchTuto();
    void FinishMatch();
    void StartTraining(MiniGameType kind, int level);  // levels count from 1
    void StartBootsTesting(const std::string& bootsId);
    void FinishTraining();
    void StartNewCareer();
    void StartIntroTutorial(const std::string& playerName, int nationId, int shirtNumber);
    void BackToProfileSelection();
    void LoadCareer();
    // Starts the whole game anew.
    engine::Task<> ReloadGlobalPersistant();
    // Past the queue of popups, unless he has accepted it before. Nothing starts it yet.
    static engine::Task<> ShowDelayedPrivacyPolicy();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

private:
    engine::Task<> LoadTestPlay();
    engine::Task<> LoadMenu(std::string from);
    void ShowScreenAfter(const std::string& from, bool challengeMatch, bool renamePending);
    engine::Task<> LoadMatch();
    engine::Task<bool> LoadTrainingScene();
    engine::Task<> LoadTraining(MiniGameType kind, int level);
    engine::Task<> LoadTraining(std::string bootsId);
    engine::Task<> LoadNewCareerScene();
    engine::Task<> LoadGlobalPersistant();
    static bool IsMainMenuSceneLoaded();
    engine::Task<> UnloadMenuProductionScenesAsync();
    // False when the scene is missing or broken. He is told then, on the home page where he has one.
    engine::Task<bool> LoadScene(std::string address);
    engine::Task<> PlayMatchIntro();
    void ActivateScoreIntro();

    bool EnterTraining();
    engine::Task<> FinishMatchFlow();
    engine::Task<> FinishTrainingFlow();
    engine::Task<> StartIntroTutorialFlow(std::string playerName, int nationId, int shirtNumber);
    engine::Task<> LoadCareerFlow();
    engine::Task<> DoLoadCareer();
    void BeginTransition(const std::string& sceneToUnload);
    // Waits until the new scene is seen.
    engine::Task<> TransitionShown();

    engine::Ref<LoadingScreenHelper> m_loadingHelper;
    bool m_isEnteringTraining = false;
};

}  // namespace kickvane
