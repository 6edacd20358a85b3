#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"

namespace engine {
class Json;
}

namespace kickvane {

class CompeticionBase;
class Encuentro;
enum class RewardTypes;

// Where a career stands with its guided start, and everything that the guide does. Many screens ask it whether they may
// show up yet.
class TutorialManager : public engine::Component, public engine::Single<TutorialManager> {
public:
    enum class TutorialSteps {
        ConfigPlayer, TutorialMatch, SelectTeam, FirstMatch, TrainingAndEnergy, SecondMatch, Boots, ThirdMatch,
        PostMatchRelations, Boosters, End, ProfileCustomization, Negotiation
    };
    engine::Event<> OnTutorialEndCallback;
    std::function<void()> OnGoBackToTutorial;  // after "no" to a question, while a step waits for it
    TutorialSteps CurrentStep = TutorialSteps::ConfigPlayer;
    std::shared_ptr<Encuentro> TutorialFixture;  // of the first match of all
    std::shared_ptr<CompeticionBase> TutorialCompetition;
    bool TutorialBoosterMatchEnable = false;  // the match waits while tactics are explained
    engine::Event<> OnBoosterTutorialMatchFinished;

    // --- where he stands
    bool PlayingTutorial() const { return m_playingTutorial; }
    int CurrentStepProgress() const { return m_currentStepProgress; }
    bool OnTutorialMatch() const { return m_playingTutorial && CurrentStep == TutorialSteps::TutorialMatch; }
    void SetTutorialProgress(TutorialSteps step, int progress, bool save);
    void FinishTutorial();
    // Leaves out all that is left of it.
    void SkipTutorial();

    // --- from a new player to his first club
    void StartTutorialMatch(const std::string& playerName, int nationId, int shirtNumber);
    void HandleTutorialMatch() {}
    void StartTutorialSelectTeam();
    bool IsGainCustomersRenameTutorialPending() const { return false; }

    // --- the guided first career
    void StartFirstMatchTutorial() {}
    void RelationsTutorialStart() {}
    void WaitToTutorialLastStep(RewardTypes) {}

    // --- tactics
    bool IsBoosterTutorialCompleted();
    void MarkBoosterTutorialCompleted();
    bool TryBeginBoosterTutorialFromMenu() { return false; }
    void StartBoosterTutorial() {}
    void HideBoosterTutorial() {}

    // --- later lessons
    void OnBackToMainNavigation() {}
    void StartNegotiationTutorial() {}
    void ClearNegotiationTutorial() {}
    void StartBootsLostTutorial() {}
    void StartBenchTutorial() {}

    void OnStart() override;

private:
    // --- the career's record of it
    void LoadTutorial(int profile);
    void CheckTutorialData();
    bool LoadData();
    bool HasTutorialData() const;
    void ForceTutorialData();
    void SaveTutorialProgress() const;
    void SaveTutorialProgressAsEnds() const;
    engine::Json Record(TutorialSteps step) const;
    void Take(const engine::Json& record);

    bool m_playingTutorial = false;
    int m_currentStepProgress = 0;
    bool m_boosterTutorialCompleted = false;
};

}  // namespace kickvane
