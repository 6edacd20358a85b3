#pragma once

#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/widgets/Parts/TapLock.h"

namespace kickvane {

// The offer to try a failed play again: two buttons that run out of time.
class ReplayGUI : public engine::Component, public engine::Single<ReplayGUI> {
public:
    void Open();
    bool IsOpen() const { return m_panel->IsActiveSelf(); }
    void Withdraw();  // the play goes on after all
    void OnDecline();
    void OnReplayClic();
    void OnVideoReplayClick();
    void OnPopUpButton();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

private:
    void FillPanel();
    void ShowTimeLeft(float share);
    void StartCountdown();
    engine::Task<> Countdown();
    void TimeOut();
    void LaunchReplay(bool forVideo);
    void Close();
    bool TakeTap();

    engine::Ref<engine::SceneObject> m_panel;
    engine::TaskHandle m_countdown;
    float m_elapsed = 0;  // seconds of the countdown
    TapLock m_buttonLock;
};

}  // namespace kickvane
