#pragma once

#include <functional>

#include "engine/core/Ref.h"
#include "engine/scene/SceneObject.h"

namespace kickvane {

class AssetLoaders;
class DataSystem;
class EventCenterComponent;
class FsmComponent;
class LMPlatformSDKSystem;
class LogComponent;
class ObjectPoolEntity;
class OnlineParms;
class ProcedureComponent;
class ReferenceComponent;
class TTFeedSystem;
class TTShareSystem;
class TTSideBarSystem;
class UISystem;

// The framework's services, which live as long as the process. The root of the app starts them.
struct Services {
    inline static engine::Ref<LogComponent> Log;
    inline static engine::Ref<ReferenceComponent> Reference;
    inline static engine::Ref<FsmComponent> Fsm;
    inline static engine::Ref<AssetLoaders> Resource;
    inline static engine::Ref<ProcedureComponent> Procedure;
    inline static engine::Ref<ObjectPoolEntity> ObjectPool;
    inline static engine::Ref<EventCenterComponent> Event;
    inline static engine::Ref<kickvane::UISystem> UI;
    inline static engine::Ref<kickvane::OnlineParms> OnlineParms;
    inline static engine::Ref<engine::SceneObject> Transform;
    inline static engine::Ref<kickvane::LMPlatformSDKSystem> LmPlatformSDKSystem;
    inline static engine::Ref<kickvane::TTSideBarSystem> TTSideBarSystem;
    inline static engine::Ref<kickvane::TTShareSystem> TTShareSystem;
    inline static engine::Ref<kickvane::TTFeedSystem> TTFeedSystem;
    inline static engine::Ref<kickvane::DataSystem> DataSystem;
    inline static std::function<void()> OnApplicationPauseAction, OnApplicationResumeAction;

    // Resource, also for tools and scenes that run without a start-up: these get the content that is mounted.
    static AssetLoaders& Loader();
};

}  // namespace kickvane
