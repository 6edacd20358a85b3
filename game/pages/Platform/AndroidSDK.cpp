#include "game/pages/Platform/AndroidSDK.h"

#include <exception>

#include "engine/core/Log.h"
#include "engine/input/Input.h"
#include "game/pages/Navigation/SceneDirector.h"
#include "game/pages/Platform/HostActivity.h"
#include "game/system/Services/Services.h"
#include "game/system/Services/UISystem.h"

namespace kickvane {

void AndroidSDK::InitAdSdkAfterLogin() {
    try {
        HostActivity::Call("initAdSDK");
        HostActivity::Call("initVideo");
    } catch (const std::exception& error) {
        engine::LogWarning("[ChannelSDK] InitAdSdkAfterLogin failed: {}", error.what());
    }
}

void AndroidSDK::InitSDK(ChannelAnswer done) {
    m_init = std::move(done);
    HostActivity::Call("initSDK");
}
void AndroidSDK::Login(ChannelAnswer done) {
    m_login = std::move(done);
    HostActivity::Call("startLogin");
}
void AndroidSDK::ShowRewardedVideoAd(ChannelAnswer watched) {
    m_video = std::move(watched);
    HostActivity::Call("showVideo");
}
void AndroidSDK::ShowComment(ChannelAnswer rated) {
    m_comment = std::move(rated);
    HostActivity::Call("rateToStore");
}
void AndroidSDK::GetCanRate(int maxCount, ChannelAnswer can) {
    m_rate = std::move(can);
    HostActivity::Call("isCanRate", maxCount);
}
void AndroidSDK::ExitApplication() { HostActivity::Call("quitGame"); }

// From the menu on, the game itself asks before it ends.
void AndroidSDK::Update(float) {
    if (engine::Input::BackPressed() && !SceneDirector::Instance() && !(Services::UI && Services::UI->TakeBack()))
        ExitApplication();
}

void AndroidSDK::OnLoginSuccess(const std::string& text) {
    InitAdSdkAfterLogin();
    ChannelSDK::OnLoginSuccess(text);
}

}  // namespace kickvane
