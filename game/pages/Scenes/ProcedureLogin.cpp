#include "game/pages/Scenes/ProcedureLogin.h"

#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Waits.h"
#include "game/career/Saving/CloudSaveBootstrap.h"
#include "game/career/Saving/CloudSaveService.h"
#include "game/pages/Platform/LoginPanel.h"
#include "game/pages/Platform/PlatformSystems.h"
#include "game/pages/Scenes/LaunchPanel.h"
#include "game/pages/Scenes/ProcedureLaunch.h"
#include "game/system/Content/PackageOperations.h"
#include "game/system/Platform/TouristLogin.h"
#include "game/system/Saving/DataSystem.h"
#include "game/system/Services/Services.h"
#include "game/system/Services/UISystem.h"

namespace kickvane {
namespace {

constexpr double PullLimitSeconds = 120;

engine::Task<> Pull(CloudSaveService::SyncResult& result) {
    result = co_await CloudSaveService::Instance().SyncAllPullOnLoginAsync();
}

engine::Task<> Wait(double seconds) { co_await engine::RealSeconds(seconds); }

// Tells the mini-game platform that its player came back through his feed.
engine::Task<> ReportLaunchScene() {
    for (int tries = 0; tries < 2; ++tries) {
        co_await engine::Seconds(3);
        const engine::Ref<TTFeedSystem>& feed = Services::TTFeedSystem;
        if (!feed) co_return;
        engine::LogInfo("[TTFeed] FeedType: {}", static_cast<int>(feed->FeedType));
        if (!feed->IsInit && tries == 0) continue;
        if (feed->FeedType == FeedType::VisitAgain) TTSDKHelper::ReportLaunchScene();
        co_return;
    }
}

// The opening page stays until the login page is there: between them the window would be black.
engine::Task<> ShowLoginPage() {
    const engine::Ref<engine::SceneObject> launch = engine::Scenes::Find("LaunchUI");
    try {
        co_await Services::UI->OpenAndGetPanel<LoginPanel>(UILayer::Main);
        if (launch) launch->Destroy();
    } catch (const std::exception& error) {
        engine::LogError("the login page can't be shown: {}", error.what());
        RefusePackageVersions();
        if (launch) engine::Scenes::FindComponent<LaunchPanel>()->ShowFailure(false);
    }
}

}  // namespace

ProcedureLogin::ProcedureLogin() = default;
ProcedureLogin::~ProcedureLogin() = default;

void ProcedureLogin::OnInit(Machine& fsm) {
    ProcedureBase::OnInit(fsm);
    m_fsm = &fsm;
    m_login = std::make_unique<TouristLogin>();
}

void ProcedureLogin::OnEnter(Machine& fsm) {
    ProcedureBase::OnEnter(fsm);
    engine::Forget(ShowLoginPage(), "the login page");
}

engine::Task<bool> ProcedureLogin::Login() {
    if (!co_await m_login->Login()) co_return false;
    CloudSaveBootstrap::EnsureCreated();
    CloudSaveService::SuspendUploadsForSeconds(15);
    co_await SyncCloudOnLoginWithTimeoutAsync(PullLimitSeconds);
    // The game starts now, while the rest of this goes on.
    m_fsm->ChangeState<ProcedureLaunch>();
    try {
        Services::DataSystem->RegisterAllSavableModules();
        co_await Services::DataSystem->LoadAllModulesAsync();
    } catch (const std::exception& error) {
        engine::LogError("the records can't be loaded, they start anew: {}", error.what());
    }
    engine::Forget(ReportLaunchScene(), "the launch report");
    co_return true;
}

engine::Task<> ProcedureLogin::SyncCloudOnLoginWithTimeoutAsync(double limitSeconds) {
    try {
        auto result = CloudSaveService::SyncResult::Failed;
        const int first = co_await engine::First(Pull(result), Wait(limitSeconds));
        if (first == 0)
            engine::LogInfo("[CloudSave] 登录同步完成 result={}", static_cast<int>(result));
        else
            engine::LogWarning("[CloudSave] 登录同步超时 {}ms，继续启动", static_cast<int>(limitSeconds * 1000));
    } catch (const std::exception& error) {
        engine::LogWarning("[CloudSave] 登录同步异常，继续启动: {}", error.what());
    }
}

}  // namespace kickvane
