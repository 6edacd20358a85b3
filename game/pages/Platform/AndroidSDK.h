#pragma once

#include "game/pages/Platform/ChannelSDK.h"

namespace kickvane {

// Asks the host activity that surrounds the game.
class AndroidSDK : public ChannelSDK {
public:
    static void InitAdSdkAfterLogin();

    void InitSDK(ChannelAnswer done) override;
    void Login(ChannelAnswer done) override;
    void ShowRewardedVideoAd(ChannelAnswer watched) override;
    void ShowComment(ChannelAnswer rated) override;
    void GetCanRate(int maxCount, ChannelAnswer can) override;
    void ExitApplication() override;
    void Update(float seconds) override;
    void OnLoginSuccess(const std::string& text) override;
};

}  // namespace kickvane
