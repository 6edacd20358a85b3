#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/Scenes.h"
#include "game/pages/Platform/ChannelSDK.h"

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

    void GetSafeArea(engine::SceneObject& area) { Sdk("SafeArea").GetSafeArea(area); }
    bool SupportComment() { return Sdk("Comment").SupportComment(); }
    bool SupportCommentReward() { return Sdk("Comment").SupportCommentReward(); }
    bool SupportCommentGood() { return Sdk("Comment").SupportCommentGood(); }
    std::string GetLanguage() { return Sdk("User").GetLanguage(); }
    std::string GetNickName() { return Sdk("User").GetNickName(); }
    std::string GetPlayerId() { return Sdk("User").GetPlayerId(); }
    void RegisterBackEndCallBack(std::function<void()> entered, std::function<void()> left) {
        Sdk("Focus").RegisterBackEndCallBack(std::move(entered), std::move(left));
    }

    // --- files and settings, which a channel may keep in its own way. The game itself doesn't go through here.
    bool WriteAllBytes(const std::string& path, const std::string& bytes) {
        return Storage().WriteAllBytes(path, bytes);
    }
    std::optional<std::string> ReadAllBytes(const std::string& path) { return Storage().ReadAllBytes(path); }
    bool WriteAllText(const std::string& path, const std::string& text) { return Storage().WriteAllText(path, text); }
    std::optional<std::string> ReadAllText(const std::string& path) { return Storage().ReadAllText(path); }
    bool DeleteFile(const std::string& path) { return Storage().DeleteFile(path); }
    bool DeleteDirectory(const std::string& path) { return Storage().DeleteDirectory(path); }
    bool CreateDirectory(const std::string& path) { return Storage().CreateDirectory(path); }
    bool ExistsFile(const std::string& path) { return Storage().ExistsFile(path); }
    bool ExistsDirectory(const std::string& path) { return Storage().ExistsDirectory(path); }
    std::string GetStreamingAssetsPath() { return Storage().GetStreamingAssetsPath(); }
    std::string GetDataPath() { return Storage().GetDataPath(); }
    std::string GetPersistentDataPath() { return Storage().GetPersistentDataPath(); }
    bool HasKey(const std::string& key) { return Storage().LocalStorageContainsKey(key); }
    void DeleteKey(const std::string& key) { Storage().LocalStorageRemoveItem(key); }
    void DeleteAll() { Storage().LocalStorageClear(); }
    void Save() { Storage().LocalStorageSave(); }
    void SetString(const std::string& key, const std::string& text) { Storage().LocalStorageSetItem(key, text); }
    std::string GetString(const std::string& key, const std::string& fallback) {
        return Storage().LocalStorageGetItem(key, fallback);
    }
    void SetInt(const std::string& key, int value) { SetString(key, std::to_string(value)); }
    void SetFloat(const std::string& key, float value);
    void SetBool(const std::string& key, bool value) { SetString(key, value ? "1" : "0"); }
    int GetInt(const std::string& key, int fallback);
    float GetFloat(const std::string& key, float fallback);
    bool GetBool(const std::string& key, bool fallback) { return GetString(key, fallback ? "1" : "0") == "1"; }

    // --- answers of the host
    void OnInitSuccess(const std::string& channel);
    void OnLoginSuccess(const std::string& text) { m_sdk->OnLoginSuccess(text); }
    void OnLoginFail(const std::string& text) { m_sdk->OnLoginFail(text); }
    void OnVerifyPlayerCallBack(const std::string& text) { m_sdk->OnVerifyPlayerCallBack(text); }
    void OnVideoPlayFinish(const std::string& text);
    void VideoFinishCallBack(const std::string& text) { m_sdk->VideoFinishCallBack(text); }
    void VideoCloseCallBack(const std::string& text) { m_sdk->VideoCloseCallBack(text); }
    void OnCanRateCallBack(const std::string& text) { m_sdk->OnCanRateCallBack(text); }
    void OnShowCommentCallBack(const std::string& text) { m_sdk->OnShowCommentCallBack(text); }
    // One of these by its name. Other names are refused.
    void Receive(std::string_view message, const std::string& text);

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnFrame() override;
    void OnFocus(bool focused) override;
    ~ChannelSDKManager() override;

private:
    ChannelSDK& Sdk(const char* area);
    ChannelSDK& Storage() { return Sdk("FileSystem"); }
    void StartParameters(const std::string& channel);

    std::unique_ptr<ChannelSDK> m_sdk;
    std::unique_ptr<OnlineParms> m_parameters;
};

}  // namespace kickvane
