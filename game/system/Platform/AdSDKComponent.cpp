#include "game/system/Platform/AdSDKComponent.h"

#include <utility>

#include "engine/core/Log.h"

namespace kickvane {

AdPlayBuilder& AdPlayBuilder::OnLoaded(std::function<void()> callback) {
    m_loaded = std::move(callback);
    return *this;
}
AdPlayBuilder& AdPlayBuilder::OnError(std::function<void(const AdErrorEventArgs&)> callback) {
    m_error = std::move(callback);
    return *this;
}
AdPlayBuilder& AdPlayBuilder::OnError(std::function<void(int, const std::string&)> callback) {
    return OnError([callback = std::move(callback)](const AdErrorEventArgs& error) {
        callback(error.ErrorCode, error.ErrorMessage);
    });
}
AdPlayBuilder& AdPlayBuilder::OnComplete(std::function<void(bool)> callback) {
    m_complete = std::move(callback);
    return *this;
}
void AdPlayBuilder::Show() const { m_owner->ExecutePlay(*this); }

void AdSDKComponent::OnAcquire(const std::any& userData) {
    ServiceComponent::OnAcquire(userData);
    OnInitialize();
}

void AdSDKComponent::Dispose() {
    DestroyAd();
    ServiceComponent::Dispose();
}

void AdSDKComponent::InvokeLoaded(const AdPlayBuilder& request) {
    if (request.m_loaded) request.m_loaded();
}
void AdSDKComponent::InvokeError(const AdPlayBuilder& request, int code, const std::string& message) {
    if (request.m_error) request.m_error({code, message});
}
void AdSDKComponent::InvokeComplete(const AdPlayBuilder& request, bool done) {
    if (request.m_complete) request.m_complete(done);
}
void AdSDKComponent::FinishWithError(const AdPlayBuilder& request, int code, const std::string& message) {
    InvokeError(request, code, message);
    InvokeComplete(request, false);
}

void MockRewardADSDKComponent::OnPlay(const AdPlayBuilder& request) {
    engine::LogInfo("[MockRewardAD] Play simulateComplete={}", SimulateWatchComplete);
    InvokeLoaded(request);
    InvokeComplete(request, SimulateWatchComplete);
}

void MockInterstitialAdSDKComponent::OnPlay(const AdPlayBuilder& request) {
    engine::LogInfo("[MockInterstitial] Show");
    InvokeLoaded(request);
    InvokeComplete(request, true);
}

}  // namespace kickvane
