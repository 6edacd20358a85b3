#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/scene/SceneObject.h"

namespace kickvane {

using ChannelAnswer = std::function<void(bool)>;

// What a channel's wrapper of the game can do. This class is for builds without one: it answers every request with
// success at once. A request waits in a slot of its kind until its answer comes; a new request of the kind takes its
// place.
class ChannelSDK {
public:
    virtual ~ChannelSDK() = default;
    std::string channelName = "unknown";

    // --- requests
    virtual void InitializeChannelSDK() {}
    virtual void InitSDK(ChannelAnswer done);
    virtual void Login(ChannelAnswer done) { done(true); }
    virtual void VerifyPlayer(ChannelAnswer done) { m_verify = std::move(done); }
    virtual void ShowRewardedVideoAd(ChannelAnswer watched) { watched(true); }
    virtual void ShowComment(ChannelAnswer rated) { rated(true); }
    virtual void GetCanRate(int /*maxCount*/, ChannelAnswer can) { can(true); }
    virtual void ShowRecommend(ChannelAnswer done) { done(true); }
    virtual void ExitApplication();
    virtual void Update(float /*seconds*/) {}
    virtual void ShowBannerVideoAd() {}
    virtual void CloseBannerVideoAd() {}
    virtual void ShowOpenAd() {}
    virtual void ShowInsertAd() {}
    virtual void Vibrate() {}
    virtual void GetSafeArea(engine::SceneObject& /*area*/) {}
    virtual bool SupportComment() { return true; }
    virtual bool SupportCommentReward() { return true; }
    virtual bool SupportCommentGood() { return true; }
    virtual std::string GetLanguage();
    virtual std::string GetNickName() { return ""; }
    virtual std::string GetPlayerId() { return "player"; }
    virtual void RegisterBackEndCallBack(std::function<void()> entered, std::function<void()> left);

    // --- answers
    virtual void OnInitSDKSucceed(const std::string& channel);
    virtual void OnLoginSuccess(const std::string& text);
    virtual void OnLoginFail(const std::string& text);
    virtual void OnVerifyPlayerCallBack(const std::string&) { Answer(m_verify, true); }
    virtual void VideoFinishCallBack(const std::string& text) { Answer(m_video, text == "1"); }
    virtual void VideoCloseCallBack(const std::string& text);
    virtual void OnCanRateCallBack(const std::string& text) { Answer(m_rate, text == "true"); }
    virtual void OnShowCommentCallBack(const std::string& text) { Answer(m_comment, text == "true"); }
    virtual void OnEnterBackEnd();
    virtual void OnExitBackEnd();

    // --- storage of the channel; the game itself uses the settings store and files directly
    virtual void LocalStorageSetItem(const std::string& key, const std::string& text);
    virtual std::string LocalStorageGetItem(const std::string& key, const std::string& fallback);
    virtual void LocalStorageRemoveItem(const std::string& key);
    virtual void LocalStorageClear();
    virtual void LocalStorageSave();
    virtual bool LocalStorageContainsKey(const std::string& key);
    virtual bool WriteAllBytes(const std::string& path, const std::string& bytes);
    virtual std::optional<std::string> ReadAllBytes(const std::string& path);
    virtual bool WriteAllText(const std::string& path, const std::string& text) { return WriteAllBytes(path, text); }
    virtual std::optional<std::string> ReadAllText(const std::string& path) { return ReadAllBytes(path); }
    virtual bool DeleteFile(const std::string& path);
    virtual bool DeleteDirectory(const std::string& path);  // an empty one only
    virtual bool CreateDirectory(const std::string& path);
    virtual bool ExistsFile(const std::string& path);
    virtual bool ExistsDirectory(const std::string& path);
    virtual std::string GetStreamingAssetsPath() { return GetDataPath() + "/content"; }
    virtual std::string GetDataPath();  // where the program lies
    virtual std::string GetPersistentDataPath();

protected:
    // Empties the slot before it answers: one answer pays once.
    static void Answer(ChannelAnswer& slot, bool result);

    ChannelAnswer m_init, m_login, m_verify, m_video, m_rate, m_comment;
    std::function<void(const std::string&)> m_videoClosed;
    std::function<void()> m_entered, m_left;
};

}  // namespace kickvane
