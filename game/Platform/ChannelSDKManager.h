#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/Scenes.h"
#include "game/Platform/ChannelSDK.h"

namespace kickvane {

class OnlineParms;

enum class ChannelName { Taptap, Hykb, Xiaomi, Guanbao, YYB };
// Guanbao is the official channel.
std::string_view ToDisplayString(ChannelName name);

// The game's door to the channel that ships it: user login, videos, ratings. Answers come back as messages.
class ChannelSDKManager : public engine::Component, public engine::Single<ChannelSDKManager> {
public:
    bool isDebugMode = true;

    void InitSDK(ChannelAnswer done) { Sdk("InitSDK").InitSDK(std::move(done)); }
    void Login(ChannelAnswer done) { Sdk("Login").Login(std::move(done)); }
    void VerifyPlayer(ChannelAnswer done) { Sdk("Login").VerifyPlayer(std::move(done)); }
    void ShowRewardedVideoAd(ChannelAnswer watched) { Sdk("Video").ShowRewardedVideoAd(std::move(watched)); }
    void ShowComment(ChannelAnswer rated) { Sdk("Comment").ShowComment(std::move(rated)); }
    void GetCanRate(int maxCount, ChannelAnswer can) { Sdk("Comment").GetCanRate(maxCount, std::move(can)); }
    void ShowRecommend(ChannelAnswer done) { Sdk("Comment").ShowRecommend(std::move(done)); }
    void ExitApplication() { Sdk("Exit").ExitApplication(); }
    void Vibrate() { Sdk("Vibrate").Vibrate(); }
    void ShowBannerVideoAd() { Sdk("Video").ShowBannerVideoAd(); }
    void CloseBannerVideoAd() { Sdk("Video").CloseBannerVideoAd(); }
    void ShowOpenAd() { Sdk("Video").ShowOpenAd(); }
    void ShowInsertAd() { Sdk("Video").ShowInsertAd(); }
    const std::string& GetChannelName() const { return m_sdk->channelName; }
    bool IsOfficialChannel() const { return GetChannelName() == ToDisplayString(ChannelName::Guanbao); }

    // Files, settings and the rest that a channel may do in its own way.
    ChannelSDK& Storage() { return Sdk("FileSystem"); }
    void SetInt(const std::string& key, int value) { Storage().LocalStorageSetItem(key, std::to_string(value)); }
    void SetFloat(const std::string& key, float value);
    void SetBool(const std::string& key, bool value) { Storage().LocalStorageSetItem(key, value ? "1" : "0"); }
    int GetInt(const std::string& key, int fallback);
    float GetFloat(const std::string& key, float fallback);
    bool GetBool(const std::string& key, bool fallback);

    // An answer of the host: the name of an operation and one text. Other names are refused.
    void Receive(std::string_view message, const std::string& text);

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnFrame() override;
    void OnFocus(bool focused) override;
    ~ChannelSDKManager() override;

private:
    ChannelSDK& Sdk(const char* area);
    void OnInitSuccess(const std::string& channel);
    void StartParameters(const std::string& channel);

    std::unique_ptr<ChannelSDK> m_sdk;
    std::unique_ptr<OnlineParms> m_parameters;
};

}  // namespace kickvane
