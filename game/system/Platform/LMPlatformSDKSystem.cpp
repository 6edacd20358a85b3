#include "game/system/Platform/LMPlatformSDKSystem.h"

#include <optional>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Runtime.h"

namespace kickvane {

namespace {

ENGINE_LASTING(LMPlatformSDKSystem);

struct AdTimes {
    double launch = engine::Clock::RealTime(), interstitial = -9999, rewarded = -9999;
};
std::optional<AdTimes> g_adTimes;
const bool g_resetsAdTimes = engine::Runtime::AddResetWork([] { g_adTimes.reset(); });

AdTimes& Times() { return g_adTimes ? *g_adTimes : g_adTimes.emplace(AdTimes{}); }

}  // namespace

void LMPlatformSDKSystem::DescribeFields(engine::FieldList& fields) {
    fields("rewardAdUnitId", m_rewardAdUnitId);
    fields("interstitialAdUnitId", m_interstitialAdUnitId);
}

void LMPlatformSDKSystem::OnCreated() { engine::LogInfo("[广告] 初始化"); }

void InterstitialAdPolicy::ResetLaunchTime() { Times().launch = engine::Clock::RealTime(); }
void InterstitialAdPolicy::RecordInterstitialShown() { Times().interstitial = engine::Clock::RealTime(); }
void InterstitialAdPolicy::RecordRewardedShown() { Times().rewarded = engine::Clock::RealTime(); }

std::string InterstitialAdPolicy::GetBlockReason(double launchDelaySeconds, double minIntervalSeconds) {
    const double now = engine::Clock::RealTime();
    if (now - Times().launch < launchDelaySeconds) return "启动后冷却时间内不可展示插屏";
    if (now - Times().interstitial < minIntervalSeconds) return "距上次插屏展示间隔不足";
    if (now - Times().rewarded < minIntervalSeconds) return "距上次激励视频展示间隔不足";
    return {};
}

}  // namespace kickvane
