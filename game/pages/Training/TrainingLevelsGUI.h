#pragma once

#include "engine/scene/FieldList.h"
#include "engine/scene/Scenes.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/widgets/Parts/CareerView.h"

namespace kickvane {

class ProgressBarUpdater;
class TrainingButtonData;
enum class MiniGameType;

// The fifty levels of one kind of drill, in groups of five that open with the player's level.
class TrainingLevelsGUI : public CareerView, public engine::Single<TrainingLevelsGUI> {
public:
    static constexpr int MAX_TRAININGS_PERLEVEL = HabilidadesMNG::PointsAtOnce,
                         UNLOCK_EVERY_N_LEVELS = HabilidadesMNG::LevelsBetween;
    // At which level of the player a drill opens, the first one being 0.
    static int OpensAt(int drill) { return UNLOCK_EVERY_N_LEVELS * (drill / MAX_TRAININGS_PERLEVEL); }

    // Icon and label of the skill that a drill trains.
    static void ShowNameOf(MiniGameType drill, engine::SceneObject& row);

    void SetTrainingType(MiniGameType kind);
    MiniGameType TrainingType() const { return m_kind; }
    void PopulateLevels(MiniGameType kind);
    void Clean();
    // From 0, with the stars that it has.
    void OnButtonTraining(int level, int stars);
    void SetLevelButtonsInteractable(bool interactable);

    void DescribeFields(engine::FieldList& fields) override;

protected:
    void Fill() override;  // how many drills are left

private:
    void ShowSkill();
    void FillButton(TrainingButtonData& button, int level, int reachable);

    engine::TemplateName m_group;
    engine::Ref<ProgressBarUpdater> m_bar;  // of the skill, on the header
    MiniGameType m_kind{};
};

}  // namespace kickvane
