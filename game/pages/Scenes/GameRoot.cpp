#include "game/pages/Scenes/GameRoot.h"

#include <algorithm>

#include "engine/core/EnumNames.h"
#include "engine/core/Log.h"
#include "engine/graphics/Recent.h"
#include "engine/scene/Scenes.h"
#include "game/pages/Platform/PlatformSystems.h"
#include "game/pages/Scenes/LaunchPanel.h"
#include "game/pages/Scenes/ProcedureLaunch.h"
#include "game/pages/Scenes/ProcedureLogin.h"
#include "game/system/Content/AssetLoaders.h"
#include "game/system/Content/LocalizationEarlyLoader.h"
#include "game/system/Content/PatchEntity.h"
#include "game/system/Platform/LMPlatformSDKSystem.h"
#include "game/system/Saving/BuildSettings.h"
#include "game/system/Saving/DataSystem.h"
#include "game/system/Services/EventCenterComponent.h"
#include "game/system/Services/Fsm.h"
#include "game/system/Services/LogComponent.h"
#include "game/system/Services/ObjectPoolEntity.h"
#include "game/system/Services/UISystem.h"

namespace kickvane {
namespace {

ENGINE_LASTING(GameRoot);

constexpr const char* PackageName = "GameResPackage";

}  // namespace

void GameRoot::DescribeFields(engine::FieldList& fields) {
    fields("lmPlatformSDKSystem", lmPlatformSDKSystem);
    fields("ttSideBarSystem", ttSideBarSystem);
    fields("ttShareSystem", ttShareSystem);
    fields("ttFeedSystem", ttFeedSystem);
    fields("dataSystem", dataSystem);
    fields("pathEntity", pathEntity);
    fields("channelType", channelType);
    fields("appVersion", AppVersion);
    fields("isTest", isTest);
}

void GameRoot::OnStart() {
    LmPlatformSDKSystem = lmPlatformSDKSystem;
    TTSideBarSystem = ttSideBarSystem;
    TTShareSystem = ttShareSystem;
    TTFeedSystem = ttFeedSystem;
    DataSystem = dataSystem;
    Transform = &Object();
    RegisterServices();
    launchPanel = engine::Scenes::FindComponent<LaunchPanel>();
    UI = Find<kickvane::UISystem>("UISystem");
    LocalizationEarlyLoader::ApplySavedLanguage();
    InitAssetPackages();
}

// The order matters: each may use those before it. After a reload of this scene the services of the first start go on.
void GameRoot::RegisterServices() {
    Log = ComponentFactory::GetOrAddSingletonComponent<LogComponent>();
    Reference = ComponentFactory::GetOrAddSingletonComponent<ReferenceComponent>();
    Fsm = ComponentFactory::GetOrAddSingletonComponent<FsmComponent>();
    if (ComponentFactory::HasSingletonComponent<ProcedureComponent>()) {
        // It stands where the last start ended.
        ComponentFactory::UnregisterSingletonComponent<ProcedureComponent>();
        ComponentFactory::Release(Procedure);
    }
    Procedure = ComponentFactory::GetOrAddSingletonComponent<ProcedureComponent>();
    ObjectPool = ComponentFactory::GetOrAddSingletonComponent<ObjectPoolEntity>();
    Event = ComponentFactory::GetOrAddSingletonComponent<EventCenterComponent>();
    Resource = ComponentFactory::GetOrAddSingletonComponent<AssetLoaders>();
}

void GameRoot::OnPaused(bool paused) {
    if (const auto& action = paused ? OnApplicationPauseAction : OnApplicationResumeAction) action();
}

std::string GameRoot::ContentFolder(ChannelType channel, const std::string& appVersion, bool isTest) {
    return engine::format("{}/wx/Kickvane/{}/{}/{}/GameResPackage", BuildSettings::ContentServer(),
                          engine::EnumName(channel), appVersion, isTest ? "Test" : "Release");
}

void GameRoot::InitAssetPackages() {
    Log->Info("开始更新");
    const std::string folder = ContentFolder(channelType, AppVersion, isTest);
    engine::LogInfo("更新地址: {}", folder);
    auto downloader = std::make_unique<DefaultCreateDownloaderOperation>();
    downloader
        ->BuildOnNeedUpdateCallback([this](int count, const std::function<void()>& proceed) {
            Log->Info(engine::format("发现新更新：{}", count));
            proceed();
            launchPanel->StartProgress();
        })
        .BuildDownloaderUpdate([this](int total, int current, long long, long long) {
            Log->Info(engine::format("下载进度：{} / {}", current, total));
            launchPanel->UpdateProgress(static_cast<float>(current) / static_cast<float>(std::max(total, 1)));
        });
    pathEntity->SetAssetPackageCreateDownloaderOperation(std::move(downloader));
    pathEntity->StartPatch([this] { OnPackagesReady(); },
                           [this](const std::string& error) {
                               engine::LogWarning("更新失败：{}", error);
                               launchPanel->ShowFailure(error.contains(engine::PackageDownloader::CannotWrite));
                           },
                           std::make_shared<DefaultRemoteServices>(folder, folder));
}

void GameRoot::OnPackagesReady() {
    Resource->SetDefaultPackage(PackageName);
    Resource->ReleaseBundleAssets();  // a restart may have brought other content
    engine::Template::ForgetAll();
    engine::Recent::ForgetAll();
    Run(StartProcedures());
}

engine::Task<> GameRoot::StartProcedures() {
    launchPanel->EndProgress();
    co_await LocalizationEarlyLoader::LoadAsync();
    RegisterProcedure();
}

void GameRoot::RegisterProcedure() {
    Procedure->AddProcedure(std::make_unique<ProcedureLogin>());
    Procedure->AddProcedure(std::make_unique<ProcedureLaunch>());
    Procedure->StartProcedure();
}

}  // namespace kickvane
