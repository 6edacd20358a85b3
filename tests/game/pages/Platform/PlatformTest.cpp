#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/scene/Runtime.h"
#include "engine/storage/Content.h"
#include "engine/storage/Secrets.h"
#include "game/pages/Platform/ChannelSDKManager.h"
#include "game/pages/Platform/HostActivity.h"
#include "game/pages/Platform/PlatformSystems.h"
#include "game/pages/Platform/TTLogin.h"
#include "game/pages/Scenes/GameRoot.h"
#include "game/system/Platform/OnlineParms.h"
#include "game/system/Platform/PassportSession.h"
#include "game/system/Platform/RemoteAccountDeleteComponent.h"
#include "game/system/Platform/TouristLogin.h"
#include "game/system/Saving/BuildSettings.h"
#include "services/LocalServices.h"
#include "tests/support/ExpectedLog.h"
#include "tests/support/TestFolder.h"

namespace kickvane {
namespace {

using services::LocalServices;

class PlatformTest : public testing::Test {
protected:
    void SetUp() override {
        engine::Runtime::Reset();
        HostActivity::Settings().delaySeconds = 0;
        BuildSettings::UseLocalServices(engine::InsideAddress);
    }
    void TearDown() override {
        engine::Runtime::Reset();
        BuildSettings::UseLocalServices("");
    }
    // The result of a flow, after as many frames as it takes.
    template <typename T>
    T Await(engine::Task<T> task) {
        std::optional<T> result;
        engine::Forget(Store(std::move(task), result));
        Until([&] { return result.has_value(); });
        return result.value_or(T{});
    }
    template <typename T>
    static engine::Task<> Store(engine::Task<T> task, std::optional<T>& result) {
        result = co_await task;
    }
    static void Until(const std::function<bool()>& done) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!done() && std::chrono::steady_clock::now() < end) {
            engine::Runtime::Step(0.01);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(done());
    }
    TestFolder m_folder;
    LocalServices m_services{{.dataFolder = m_folder / "services", .packagesFolder = m_folder / "packages"}};
};

TEST_F(PlatformTest, AGuestKeepsHisAccountOverRestartsAndCanDeleteIt) {
    TouristLogin login;
    EXPECT_TRUE(Await(login.Login()));
    const std::string token = PassportSession::GetTokenForRequest();
    EXPECT_FALSE(token.empty());
    const std::string user = engine::Settings::GetText("user_id");
    engine::Settings::Save();

    engine::Runtime::Reset();  // the next start
    m_folder.Enter();
    EXPECT_EQ(PassportSession::GetTokenForRequest(), token);
    EXPECT_TRUE(Await(login.Login()));
    EXPECT_EQ(engine::Settings::GetText("user_id"), user);

    m_services.SetMood("/account/v1/logoff", LocalServices::Mood::Refusing);
    EXPECT_FALSE(Await(RemoteAccountDeleteComponent::LogoffAsync()).success);
    EXPECT_FALSE(PassportSession::GetTokenForRequest().empty());
    m_services.SetMood("/account/v1/logoff", LocalServices::Mood::Normal);
    EXPECT_TRUE(Await(RemoteAccountDeleteComponent::LogoffAsync()).success);
    EXPECT_EQ(PassportSession::GetTokenForRequest(), "");
    EXPECT_TRUE(Await(RemoteAccountDeleteComponent::LogoffAsync()).success);  // nothing left to delete
}

TEST_F(PlatformTest, ThePlatformsLoginWaitsForThePlatformAndItsCode) {
    TTLogin login;
    std::optional<bool> result;
    engine::Forget(Store(login.Login(), result));
    std::optional<PlatformUserInfo> user;
    engine::Forget(Store(login.TryGetTTUserInfoAsync(), user));
    login.OnCodes("", "anonymous");
    for (int frame = 0; frame < 10; ++frame) engine::Runtime::Step(0.1);
    EXPECT_FALSE(result || user || TTLogin::LastLoginResponse);

    login.OnUserInfo({.nickName = "Leo", .headImg = ""});
    Until([&] { return user.has_value(); });
    EXPECT_EQ(user.value_or(PlatformUserInfo{}).nickName, "Leo");

    TTSDKHelper::OnInitialized();
    Until([&] { return result.has_value(); });
    EXPECT_EQ(result, true);
    const std::string token = PassportSession::GetTokenForRequest();
    EXPECT_NE(token, "");
    EXPECT_NE(engine::Settings::GetText("user_id"), "");

    const ExpectedLog log("服务端登录失败");
    m_services.SetMood("/account", LocalServices::Mood::Refusing);
    EXPECT_FALSE(Await(login.LoginAsync()));
    EXPECT_EQ(PassportSession::GetTokenForRequest(), token);
}

TEST_F(PlatformTest, AFailedLoginKeepsTheToken) {
    PassportSession::SetToken("old");
    const ExpectedLog failures("[TouristLogin]");
    TouristLogin login;
    for (const auto mood : {LocalServices::Mood::Nonsense, LocalServices::Mood::Cut, LocalServices::Mood::Failing,
                            LocalServices::Mood::Refusing}) {
        m_services.SetMood("/account", mood);
        EXPECT_FALSE(Await(login.Login()));
    }
    EXPECT_EQ(PassportSession::GetTokenForRequest(), "old");
}

TEST_F(PlatformTest, ATokenInTheOpenSettingsLogsNobodyIn) {
    const auto reply = Await(engine::HttpPostJson(BuildSettings::AccountService() + "/account/v1/guest/login",
                                                  R"({"deviceCode":"a stranger's"})", 64 << 10));
    const std::string strangers = GuestLoginResponse::TryParse(reply.body)->data.userToken;
    TouristLogin login;
    ASSERT_TRUE(Await(login.Login()));
    const std::string account = engine::Settings::GetText("user_id");
    for (const char* key : {"PassportUserToken", "GuestUserToken"}) {
        PassportSession::Clear();
        engine::Settings::SetText(key, strangers);
        EXPECT_EQ(PassportSession::GetTokenForRequest(), "");
        EXPECT_TRUE(Await(login.Login()));
        EXPECT_EQ(engine::Settings::GetText("user_id"), account) << "he has his own again";
    }
    const std::string token = PassportSession::GetTokenForRequest();
    for (const std::string& harmful : {std::string("other\r\nX-Evil: 1"), std::string(9000, 'x')}) {
        PassportSession::SetToken(harmful);
        EXPECT_EQ(PassportSession::GetTokenForRequest(), token);
    }
}

TEST_F(PlatformTest, ThePagesOpenWhereverTheGameLies) {
    BuildSettings::UseLocalServices(engine::InsideAddress, "/Games #1/100%25/Fútbol?");
    EXPECT_EQ(BuildSettings::TermsOfService(), "file:///Games%20%231/100%2525/F%C3%BAtbol%3F/terms.html");
}

TEST(AccountReplyTest, ReadsWhatTheServiceMaySay) {
    using Result = RemoteAccountDeleteComponent::Result;
    const auto read = [](std::string_view reply) { return RemoteAccountDeleteComponent::ParseResponse(reply); };
    for (const char* fine : {"", "{}", "[1]", R"({"code":0,"msg":"x"})"})
        EXPECT_EQ(read(fine), (Result{true, ""})) << fine;
    engine::Content::MountFolder("content");
    EXPECT_EQ(read(R"({"code":401,"msg":""})"), (Result{false, "The server refused (code 401)."}));
    EXPECT_EQ(read(R"({"code":5,"msg":"no"})"), (Result{false, "no"}));
    const ExpectedLog broken("响应解析异常");
    EXPECT_EQ(read("<html>"), (Result{false, "The server’s answer can’t be read."}));
    engine::Content::UnmountAll();
    EXPECT_TRUE(GuestLoginResponse::TryParse(R"({"code":200})")->IsSuccess());
    EXPECT_FALSE(GuestLoginResponse::TryParse(R"({"code":1,"msg":"fine"})")->IsSuccess());
}

TEST_F(PlatformTest, TheChannelAnswersEachRequestOnce) {
    auto* channel = engine::SceneObject::Make("ChannelSDKManager")->Add<ChannelSDKManager>();
    channel->isDebugMode = false;
    m_services.SetParameters(R"({"IsPvpOpened":true})");
    int ready = 0;
    channel->InitSDK([&](bool success) { ready += success ? 1 : 100; });
    Until([&] { return ready == 1 && GameRoot::OnlineParms && GameRoot::OnlineParms->IsPvpOpened(); });
    EXPECT_EQ(channel->GetChannelName(), "taptap");
    EXPECT_FALSE(channel->IsOfficialChannel());

    HostActivity::Settings().answers = false;  // from here on the test answers in its place
    int paid = 0;
    channel->ShowRewardedVideoAd([&](bool watched) { paid += watched ? 1 : 0; });
    channel->Receive("OnVideoPlayFinish", "1");
    channel->Receive("VideoFinishCallBack", "1");
    EXPECT_EQ(paid, 1);
    channel->ShowRewardedVideoAd([&](bool watched) { paid += watched ? 1 : 0; });
    channel->Receive("VideoFinishCallBack", "true");
    EXPECT_EQ(paid, 1);

    bool refused = false;
    channel->InitSDK([&](bool success) { refused = !success; });
    channel->Receive("OnInitSuccess", "false");
    EXPECT_TRUE(refused);
    const ExpectedLog unknown("unknown message Destroy");
    channel->Receive("Destroy", "");
}

}  // namespace
}  // namespace kickvane
