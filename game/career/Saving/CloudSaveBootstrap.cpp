#include "game/career/Saving/CloudSaveBootstrap.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"
#include "game/career/Saving/CloudSaveService.h"
#include "game/system/Platform/PassportSession.h"

namespace kickvane {

ENGINE_LASTING(CloudSaveBootstrap);

constexpr double PauseBetweenThrottledPushes = 30;

void CloudSaveBootstrap::EnsureCreated() {
    if (engine::Scenes::FindComponent<CloudSaveBootstrap>()) return;
    engine::SceneObject* object = engine::SceneObject::Make("[CloudSaveBootstrap]");
    engine::Scenes::KeepAlways(object);
    object->Add<CloudSaveBootstrap>();
    engine::LogInfo("[CloudSave] Bootstrap 已创建");
}

void CloudSaveBootstrap::OnFrame() {
    CloudSaveService::Push push;
    if (!CloudSaveService::TryConsumeScheduledPush(push) || PassportSession::GetTokenForRequest().empty()) return;
    std::string ids;
    for (const std::string& id : push.fileIds) ids += (ids.empty() ? "" : ",") + id;
    engine::LogInfo("[CloudSave] 触发上传（防抖合并）profileId={}, reason={}, files={}, ids={}", push.profileId,
                    push.reason, push.fileIds.size(), ids);
    engine::Forget(CloudSaveService::Instance().PushFilesAsync(push.profileId, std::move(push.fileIds)), "[CloudSave]");
}

void CloudSaveBootstrap::OnPaused(bool paused) {
    if (paused) TryPushThrottled();
}

void CloudSaveBootstrap::TryPushThrottled() {
    const double now = engine::Clock::RealTime();
    if (now < m_nextAllowedPushTime) return;
    m_nextAllowedPushTime = now + PauseBetweenThrottledPushes;
    CloudSaveService::Push push;
    if (PassportSession::GetTokenForRequest().empty() || !CloudSaveService::TryConsumeScheduledPush(push)) return;
    engine::Forget(CloudSaveService::Instance().PushFilesAsync(push.profileId, std::move(push.fileIds)), "[CloudSave]");
}

}  // namespace kickvane
