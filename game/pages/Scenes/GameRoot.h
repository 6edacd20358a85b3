#pragma once

#include <functional>
#include <string>

#include "engine/core/Ref.h"
#include "engine/scene/Component.h"

namespace kickvane {

class AssetLoaders;
class DataSystem;
class EventCenterComponent;
class FsmComponent;
class LaunchPanel;
class LMPlatformSDKSystem;
class LogComponent;
class ObjectPoolEntity;
class OnlineParms;
class PatchEntity;
class ProcedureComponent;
class ReferenceComponent;
class TTFeedSystem;
class TTShareSystem;
class TTSideBarSystem;
class UISystem;

// The channel through which this build is distributed; its name is part of the content server's folder.
enum class ChannelType { Harmony, IOS, TT, Android };

// The root of the app: starts the framework's services, brings the content packages up to date and hands over to the
// login procedure. The services are reached through its static members; they live as long as the process.
class GameRoot : public engine::Component {
public:
    static constexpr const char* Version = "1.0.0";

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

    // The folder below the content server's address that holds this build's packages.
    static std::string ContentFolder(ChannelType channel, const std::string& appVersion, bool isTest);

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;
    void OnPaused(bool paused) override;

private:
    void RegisterServices();
    void InitAssetPackages();
    void OnPackagesReady();
    engine::Task<> StartProcedures();
    static void RegisterProcedure();

    engine::Ref<kickvane::LMPlatformSDKSystem> lmPlatformSDKSystem;
    engine::Ref<kickvane::TTSideBarSystem> ttSideBarSystem;
    engine::Ref<kickvane::TTShareSystem> ttShareSystem;
    engine::Ref<kickvane::TTFeedSystem> ttFeedSystem;
    engine::Ref<kickvane::LaunchPanel> launchPanel;
    engine::Ref<kickvane::DataSystem> dataSystem;
    engine::Ref<kickvane::PatchEntity> pathEntity;
    ChannelType channelType = ChannelType::Android;
    std::string AppVersion = Version;
    bool isTest = false;
};

}  // namespace kickvane
