#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Json.h"

namespace kickvane {

class CompeticionBase;
class Encuentro;

// Where a career stands with its guided start. What the guide does is TutorialManager's.
class GuideProgress : public engine::Component, public engine::Single<GuideProgress> {
public:
    enum class TutorialSteps {  // named so in templates and in the career's record
        ConfigPlayer,
        TutorialMatch,
        SelectTeam,
        FirstMatch,
        TrainingAndEnergy,
        SecondMatch,
        Boots,
        ThirdMatch,
        PostMatchRelations,
        Boosters,
        End,
        ProfileCustomization,
        Negotiation
    };
    engine::Event<> OnTutorialEndCallback;
    TutorialSteps CurrentStep = TutorialSteps::ConfigPlayer;
    std::shared_ptr<CompeticionBase> TutorialCompetition;  // of the first match of all
    std::shared_ptr<Encuentro> TutorialFixture;
    bool TutorialBoosterMatchEnable = false;  // the match waits for his first tactic, once he may play one

    bool PlayingTutorial() const { return m_playingTutorial; }
    int CurrentStepProgress() const { return m_currentStepProgress; }
    bool IsAt(TutorialSteps step) const { return m_playingTutorial && CurrentStep == step; }
    bool OnTutorialMatch() const { return IsAt(TutorialSteps::TutorialMatch); }
    void SetTutorialProgress(TutorialSteps step, int progress, bool save);
    void FinishTutorial();

protected:
    void SaveTutorialProgress() const;
    void SaveTutorialProgressAsEnds() const;
    engine::Json Record(TutorialSteps step) const;

    bool m_playingTutorial = false;
    int m_currentStepProgress = 0;
    bool m_boosterTutorialCompleted = false;
};

}  // namespace kickvane
