#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"
#include "game/pages/Navigation/SceneDirector.h"

namespace kickvane {

class TestingJugadasMNG;
class BallShooter;

// The scene director: knows the selected career, on which every file and setting of a career depends, and brings the
// player from the menu to matches, trainings and careers and back. All of its flows run on by themselves.
class OvGameManager : public SceneDirector, public engine::Single<OvGameManager> {
public:
    using engine::Single<OvGameManager>::Instance, engine::Single<OvGameManager>::Required;

    // Addresses of the scenes. SplashScene only names the start of the game as the place that one comes from.
    static constexpr const char* GlobalPersistant = "Assets/Scene/Ov/Ov_MODULES/Global/Global_Persistant";
    static constexpr const char* MainMenuScene = "Assets/Scene/Ov/Ov_MODULES/CareerSimulation/Menu_Production";
    static constexpr const char* TrainingScene = "Assets/Scene/Ov/Ov_MODULES/3DSimulation/Entrenamiento3D";
    static constexpr const char* MatchScene = "Assets/Scene/Ov/Ov_MODULES/3DSimulation/PartidoJugadas3D";
    static constexpr const char* NewCareerScene = "Assets/Scene/Ov/Ov_MODULES/Intro/Intro";
    static constexpr const char* SplashScene = "Splash";

    std::string LOCAL_VERSION = "1.0.0";
    bool AdNeededOnMainNav = false;                  // an advert is due when the main navigation opens next
    engine::Ref<kickvane::BallShooter> BallShooter;  // of the running play

    engine::Event<> OnMatchUnloadCallback, OnTrainingLoadCallback, OnTrainingUnloadCallback;

    bool IsMenu() const override;
    bool IsMatch() const override;
    bool IsTraining() const override;
    bool UpdatedVersion() const { return true; }

    // --- from one scene to another
    engine::Ref<TestingJugadasMNG> TestingJugadas;
    void StartGame();
    void StartMatch() override;
    void StartMatchTuto() override;
    void FinishMatch() override;
    void StartTraining(MiniGameType kind, int level) override;
    void StartBootsTesting(const std::string& bootsId) override;
    void FinishTraining() override;
    void StartNewCareer() override;
    void StartIntroTutorial(const std::string& playerName, int nationId, int shirtNumber) override;
    void BackToProfileSelection() override;
    void LoadCareer() override;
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
