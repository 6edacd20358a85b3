#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "engine/scene/Component.h"
#include "game/system/Services/Services.h"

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
class GameRoot : public engine::Component, public Services {
public:
    static constexpr const char* Version = "1.0.0";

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
