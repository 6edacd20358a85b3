#include "game/pages/Platform/LoginPanel.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "game/pages/Platform/AndroidSDK.h"
#include "game/pages/Platform/ChannelSDKManager.h"
#include "game/pages/Platform/DialogRealNamePanel.h"
#include "game/pages/Scenes/ProcedureLogin.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/system/Services/Services.h"
#include "game/system/Services/UISystem.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(LoginPanel);
}

void LoginPanel::DescribeFields(engine::FieldList& fields) {
    UIPanelEntity::DescribeFields(fields);
    fields("loginButton", m_loginButton);
    fields("progressPlate", m_progressPlate);
    fields("progressBar", m_progressBar);
    fields("failure", m_failure);
    fields("ageNoticeButton", m_ageNoticeButton);
    fields("ageNoticePanelButton", m_ageNoticePanelButton);
}

void LoginPanel::OnInit(IPanelArgs* args) {
    UIPanelEntity::OnInit(args);
    m_loginButton->Tapped.Add(this, &LoginPanel::Login);
    m_ageNoticeButton->Tapped.Add(this, &LoginPanel::ShowAgeNoticePanel);
    m_ageNoticePanelButton->Tapped.Add(this, &LoginPanel::HideAgeNoticePanel);
}

void LoginPanel::OnOpen(IPanelArgs* args) {
    UIPanelEntity::OnOpen(args);
    ShowIdle();
    m_failure->SetActive(false);
    HideAgeNoticePanel();
    SoundMNG::Required().PlayBackgroundMusic(SoundMNG::BackGroundMusic::MainMenu);
}

bool LoginPanel::TakeBack() {
    const bool isReadingNotice = m_ageNoticePanelButton->Object().IsActive();
    HideAgeNoticePanel();
    return isReadingNotice;
}

void LoginPanel::ShowAgeNoticePanel() { m_ageNoticePanelButton->Object().SetActive(true); }
void LoginPanel::HideAgeNoticePanel() { m_ageNoticePanelButton->Object().SetActive(false); }
void LoginPanel::UpdateProgress(float progress) { m_progressBar->SetValue(std::clamp(progress, 0.0F, 1.0F)); }

void LoginPanel::ShowIdle() {
    m_isLoggingIn = false;
    m_loginButton->Object().SetActive(true);
    m_loginButton->SetInteractive(true);
    m_progressPlate->SetActive(false);
}

void LoginPanel::Login() {
    if (std::exchange(m_isLoggingIn, true)) return;
    m_loginButton->SetInteractive(false);
    m_loginButton->Object().SetActive(false);
    m_failure->SetActive(false);
    m_progressPlate->SetActive(true);
    m_waitingProgress.Stop();
    m_waitingProgress = OpenFlows().Run(WaitingProgress(), "the login's progress bar");
    ChannelSDKManager::Required().InitSDK([panel = engine::Ref(this)](bool ready) {
        if (panel) panel->OnInitSdkComplete(ready);
    });
}

// Nobody knows how long it takes; the bar comes near its end and waits there.
engine::Task<> LoginPanel::WaitingProgress() {
    for (float passed = 0; passed < FakeProgressDuration; passed += engine::Clock::RealFrameSeconds()) {
        UpdateProgress(FakeProgressMax * passed / FakeProgressDuration);
        co_await engine::NextFrame();
    }
    UpdateProgress(FakeProgressMax);
}

void LoginPanel::HandleLoginFailed() {
    engine::LogWarning("登录失败");
    m_waitingProgress.Stop();
    ShowIdle();
    m_failure->SetActive(true);
}

void LoginPanel::OnInitSdkComplete(bool ready) {
    if (!ready) {
        engine::LogWarning("初始化sdk失败");
        return HandleLoginFailed();
    }
    ChannelSDKManager::Required().IsOfficialChannel() ? PassRealNameGate() : LogIntoChannel();
}

void LoginPanel::LogIntoChannel() {
    ChannelSDKManager::Required().Login([panel = engine::Ref(this)](bool loggedIn) {
        if (panel) loggedIn ? panel->OnChannelPassed() : panel->HandleLoginFailed();
    });
}

void LoginPanel::PassRealNameGate() {
    const auto passed = [panel = engine::Ref(this)] {
        AndroidSDK::InitAdSdkAfterLogin();
        if (panel) panel->OnChannelPassed();
    };
    if (engine::Settings::GetInt(PlayerPrefKeys::REAL_NAME_COMPLIANCE_OK) != 0) return passed();
    Services::UI->OpenPanel<DialogRealNamePanel>(UILayer::Main, DialogRealNameArgs::Create(passed));
}

void LoginPanel::OnChannelPassed() {
    m_waitingProgress.Stop();
    UpdateProgress(std::max(m_progressBar->Value(), 0.5F));
    Run(EnterGame());
}

engine::Task<> LoginPanel::EnterGame() {
    auto* procedure = dynamic_cast<ProcedureLogin*>(Services::Procedure->CurrentProcedure());
    if (!procedure || !co_await procedure->Login()) {
        HandleLoginFailed();
        co_return;
    }
    co_await FillToEnd();
    m_isLoggingIn = false;
    Close();
}

engine::Task<> LoginPanel::FillToEnd() {
    const float start = m_progressBar->Value();
    for (float passed = 0; passed < CompleteProgressDuration; passed += engine::Clock::RealFrameSeconds()) {
        UpdateProgress(start + (1 - start) * passed / CompleteProgressDuration);
        co_await engine::NextFrame();
    }
    UpdateProgress(1);
}

}  // namespace kickvane
