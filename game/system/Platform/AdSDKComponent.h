#pragma once

#include <functional>
#include <string>

#include "game/system/Services/ServiceComponent.h"

namespace kickvane {

struct AdErrorEventArgs {
    int ErrorCode = 0;
    std::string ErrorMessage;
};

class AdSDKComponent;

// One request to play an advertisement, rewarded or between pages: Play().OnComplete(…).Show().
class AdPlayBuilder {
public:
    explicit AdPlayBuilder(AdSDKComponent& owner) : m_owner(&owner) {}
    AdPlayBuilder& OnLoaded(std::function<void()> callback);
    AdPlayBuilder& OnError(std::function<void(const AdErrorEventArgs&)> callback);
    AdPlayBuilder& OnError(std::function<void(int code, const std::string& text)> callback);
    // True when it was watched to its end; of one between pages, when it was shown.
    AdPlayBuilder& OnComplete(std::function<void(bool)> callback);
    void Show() const;

private:
    friend class AdSDKComponent;
    AdSDKComponent* m_owner;
    std::function<void()> m_loaded;
    std::function<void(const AdErrorEventArgs&)> m_error;
    std::function<void(bool)> m_complete;
};

// Plays a platform's advertisements. Nothing makes one yet.
class AdSDKComponent : public ServiceComponent {
public:
    bool IsInitialized() const { return m_isInitialized; }
    AdPlayBuilder Play() { return AdPlayBuilder(*this); }
    void ExecutePlay(const AdPlayBuilder& request) { OnPlay(request); }

    void OnAcquire(const std::any& userData) override;
    void Dispose() override;

protected:
    virtual void OnInitialize() { m_isInitialized = true; }
    virtual void OnPlay(const AdPlayBuilder& request) = 0;
    virtual void DestroyAd() {}

    static void InvokeLoaded(const AdPlayBuilder& request);
    static void InvokeError(const AdPlayBuilder& request, int code, const std::string& message);
    static void InvokeComplete(const AdPlayBuilder& request, bool done);
    static void FinishWithError(const AdPlayBuilder& request, int code, const std::string& message);

private:
    bool m_isInitialized = false;
};

class RewardADSDKComponent : public AdSDKComponent {};
class InterstitialAdSDKComponent : public AdSDKComponent {};

// Both answer at once and show nothing.
class MockRewardADSDKComponent : public RewardADSDKComponent {
public:
    bool SimulateWatchComplete = true;

protected:
    void OnPlay(const AdPlayBuilder& request) override;
};
class MockInterstitialAdSDKComponent : public InterstitialAdSDKComponent {
protected:
    void OnPlay(const AdPlayBuilder& request) override;
};

}  // namespace kickvane
