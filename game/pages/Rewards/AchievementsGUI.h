#pragma once

#include "engine/scene/Scenes.h"
#include "game/widgets/Parts/CareerView.h"
#include "game/widgets/Parts/TapLock.h"

namespace kickvane {

class Achievement;

// The list of achievements, over the home page of the menu. Rewards are collected by a tap on their row.
class AchievementsGUI : public CareerView, public engine::Single<AchievementsGUI> {
public:
    void OnAchievementsClick();
    void OnExitClick();
    void CloseAchievementsGUI();
    bool IsOpen() const { return m_isOpen; }

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;

protected:
    void Fill() override;  // the badge on the home page

private:
    static constexpr float SlideSeconds = 0.35F, PageWidth = 1536;

    void FillGridWithAchievements();
    void OnClickCollect(Achievement& achievement, engine::SceneObject& row);
    void SetAchievementProgress();
    void OnLevelUpdated();
    void ShowLevelUp();
    void HidePanel();

    engine::TemplateName m_row, m_levelUp;
    engine::Ref<engine::SceneObject> m_homeButton, m_bar;
    TapLock m_buttonLock;
    bool m_isOpen = false;
};

}  // namespace kickvane
