#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Label.h"
#include "game/career/Training/HabilidadesMNG.h"

namespace kickvane {

// The result of a drill: its stars, what they brought, and the way back.
class ContainerPopUpTraining : public engine::Component {
public:
    void SetTrainingResult(int stars, int previousStars, bool rewarded);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ShowGain();
    static void CompareWithNextRival(SkillTypes skill, engine::SceneObject& row);
    void ShowReward();
    void TellWhatIsNext(bool opensNext, bool hasAllStars);
    engine::Task<> ScaleStars(int stars);
    void OnAccept();
    void OnVideoReplay();
    void OnLevelUpdated();
    bool m_accepted = false;
};

}  // namespace kickvane
