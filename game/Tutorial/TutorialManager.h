#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

class CompeticionBase;
class Encuentro;

// Where a new career stands with its guided start. Until the guide is built, it leads from the new player straight to the
// choice of his club.
class TutorialManager : public engine::Component, public engine::Single<TutorialManager> {
public:
    enum class TutorialSteps {
        ConfigPlayer, TutorialMatch, SelectTeam, FirstMatch, TrainingAndEnergy, SecondMatch, Boots, ThirdMatch,
        PostMatchRelations, Boosters, End, ProfileCustomization, Negotiation
    };
    engine::Event<> OnTutorialEndCallback;
    std::function<void()> OnGoBackToTutorial;  // after "no" to a question, while a step waits for it
    TutorialSteps CurrentStep = TutorialSteps::End;
    std::shared_ptr<Encuentro> TutorialFixture;  // of the first match of all
    std::shared_ptr<CompeticionBase> TutorialCompetition;
    bool TutorialBoosterMatchEnable = false;  // the match waits while tactics are explained
    engine::Event<> OnBoosterTutorialMatchFinished;

    bool PlayingTutorial() const { return m_playingTutorial; }
    int CurrentStepProgress() const { return m_currentStepProgress; }
    bool OnTutorialMatch() const { return m_playingTutorial && CurrentStep == TutorialSteps::TutorialMatch; }
    bool IsGainCustomersRenameTutorialPending() const { return false; }
    void SetTutorialProgress(TutorialSteps step, int progress, bool save);

    void StartTutorialMatch(const std::string& playerName, int nationId, int shirtNumber);
    void HandleTutorialMatch() {}
    void StartTutorialSelectTeam();
    bool TryBeginBoosterTutorialFromMenu() { return false; }
    void OnBackToMainNavigation() {}
    void StartBoosterTutorial() {}
    void FinishTutorial();

    void OnStart() override;

private:
    void OnProfileLoaded(int profile);
    bool m_playingTutorial = false;
    int m_currentStepProgress = 0;
};

}  // namespace kickvane
