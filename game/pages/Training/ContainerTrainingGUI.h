#pragma once

#include <optional>

#include "engine/tasks/Scheduler.h"
#include "game/widgets/Parts/CareerView.h"
#include "game/widgets/Parts/ServiceButton.h"

namespace kickvane {

enum class MiniGameType;

// The training page of the main menu: the four skills, when each was trained last, and the way to trainer and boots.
// The levels of a skill slide in and it makes room; after a drill they are there at once.
class ContainerTrainingGUI : public CareerView {
public:
    void OnTrainButtonClicked(MiniGameType kind);
    void OnTrainingLevelsBackButtonClicked();
    void NotifyTrainingLevelsTabSwitchClose();  // another page comes
    bool IsOpen() const { return m_isOpen; }    // the levels
    void PrepareTrainingLevelsAfterReturn();
    void ConfirmTrainingLevelsLayoutAfterReturn();

    void OnCreated() override;

protected:
    void Fill() override;

private:
    void UpdateTrainingWeeksData();
    void UpdateTrainerAndBoots();
    void CloseLevels();
    void HideLevels();
    engine::SceneObject& Levels() const;
    engine::SceneObject& Column() const;
    engine::Task<> SlideIn(MiniGameType kind, float delay);
    engine::Task<> SlideOut();
    std::optional<ServiceButton> m_trainer, m_boots;
    std::optional<engine::Vector3> m_columnPlace;  // in the strip; while it has slid aside
    engine::TaskHandle m_slides;
    bool m_isOpen = false;
};

}  // namespace kickvane
