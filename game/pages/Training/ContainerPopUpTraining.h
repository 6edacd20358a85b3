#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Label.h"
#include "game/career/Training/HabilidadesMNG.h"

namespace kickvane {

struct DrillResult;

// The result of a drill: its stars, what they brought, and the way back.
class ContainerPopUpTraining : public engine::Component {
public:
    void SetTrainingResult(const DrillResult& result);

    void OnCreated() override;

private:
    void ShowGain(const DrillResult& result);
    static void CompareWithNextRival(SkillTypes skill, engine::SceneObject& row);
    void ShowReward(int coins, int experience);
    void TellWhatIsNext(int next, bool opensNext, bool hasAllStars);
    engine::Task<> ScaleStars(int stars);
    void OnAccept();
    void OnVideoReplay();
    bool m_accepted = false;
};

}  // namespace kickvane
