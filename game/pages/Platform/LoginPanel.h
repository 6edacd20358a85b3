#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"
#include "game/system/Services/UIPanelEntity.h"

namespace kickvane {

// One button, and everything between it and the game: the channel, the identity check where one is due, the login.
// Whatever fails brings the button back.
class LoginPanel : public UIPanelEntity {
public:
    static constexpr float FakeProgressMax = 0.85F, FakeProgressDuration = 6, CompleteProgressDuration = 0.3F;

    void Login();
    void ShowAgeNoticePanel();
    void HideAgeNoticePanel();
    void UpdateProgress(float progress);

    void OnInit(IPanelArgs* args) override;
    void OnOpen(IPanelArgs* args) override;
    bool TakeBack() override;
    void DescribeFields(engine::FieldList& fields) override;

private:
    void ShowIdle();
    void OnInitSdkComplete(bool ready);
    void HandleLoginFailed();
    void LogIntoChannel();
    void PassRealNameGate();
    void OnChannelPassed();
    engine::Task<> EnterGame();
    engine::Task<> WaitingProgress();
    engine::Task<> FillToEnd();

    engine::Ref<engine::Button> m_loginButton, m_ageNoticeButton, m_ageNoticePanelButton;
    engine::Ref<engine::SceneObject> m_progressPlate, m_failure;
    engine::Ref<engine::ProgressBar> m_progressBar;
    engine::TaskHandle m_waitingProgress;
    bool m_isLoggingIn = false;
};

}  // namespace kickvane
