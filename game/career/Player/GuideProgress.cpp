#include "game/career/Player/GuideProgress.h"

#include "engine/core/EnumNames.h"
#include "game/career/Saving/CareerFile.h"

namespace kickvane {

using Steps = GuideProgress::TutorialSteps;
static const CareerFile ProgressFile("Tutorial");

void GuideProgress::SetTutorialProgress(TutorialSteps step, int progress, bool save) {
    CurrentStep = step;
    m_currentStepProgress = progress;
    m_playingTutorial = step < Steps::End;
    if (save) SaveTutorialProgress();
}

void GuideProgress::FinishTutorial() {
    SetTutorialProgress(Steps::End, 0, true);
    OnTutorialEndCallback();
}

engine::Json GuideProgress::Record(TutorialSteps step) const {
    return engine::Json()
        .Set("PlayingTutorial", m_playingTutorial)
        .Set("TutorialStep", engine::EnumName(step))
        .Set("StepProgress", m_currentStepProgress)
        .Set("BoosterTutorialCompleted", m_boosterTutorialCompleted);
}

void GuideProgress::SaveTutorialProgress() const { ProgressFile.Save(Record(CurrentStep)); }
void GuideProgress::SaveTutorialProgressAsEnds() const { ProgressFile.Save(Record(Steps::End)); }

}  // namespace kickvane
