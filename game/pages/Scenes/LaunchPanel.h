#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Button.h"

namespace engine {
class ProgressBar;
}

namespace kickvane {

// The first thing that the player sees: what is being fetched, and for whom the game is.
class LaunchPanel : public engine::Component {
public:
    void StartProgress();
    void UpdateProgress(float progress);  // 0 to 1
    void EndProgress();
    // Packages are missing and can't be had.
    void ShowFailure(bool isOfDisk);
    void ShowAgeNoticePanel();
    void HideAgeNoticePanel();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

private:
    engine::Ref<engine::SceneObject> m_progressPlate, m_failure;
    engine::Ref<engine::ProgressBar> m_progressBar;
    engine::Ref<engine::Button> m_ageNoticeButton, m_ageNoticePanelButton;
};

}  // namespace kickvane
