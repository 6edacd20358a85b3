#include "engine/core/Clock.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/ui/Button.h"
#include "game/pages/Platform/PlatformSystems.h"
#include "game/pages/Platform/ShareButtons.h"
#include "game/pages/Platform/TTGuideSideBarPanel.h"
#include "game/pages/Platform/TTLogin.h"
#include "game/pages/Platform/TTSubscribePanel.h"
#include "game/pages/Scenes/GameRoot.h"
#include "game/system/Platform/LMPlatformSDKSystem.h"
#include "game/system/Platform/RewardedVideoMNG.h"
#include "game/system/Platform/TTShareRewardData.h"
#include "game/system/Platform/TTSideBarData.h"
#include "game/system/Platform/TTSubscribeData.h"
#include "game/system/Saving/SavableContainer.h"
#include "tests/game/CareerTest.h"
#include "tests/support/ExpectedLog.h"

using namespace kickvane;

namespace {

class MiniGamePlatformTest : public CareerTest {
protected:
    MiniGamePlatformTest() {
        GameRoot::Reference = ComponentFactory::GetOrAddSingletonComponent<ReferenceComponent>();
        auto* records = ComponentFactory::GetOrAddSingletonComponent<SavableContainer>();
        records->Register(std::make_unique<TTSideBarData>(), "TTSideBarData");
        records->Register(std::make_unique<TTSubscribeData>(), "TTSubscribeData");
        TTSDKHelper::IsSimulated = true;
    }
    ~MiniGamePlatformTest() override { TTSDKHelper::IsSimulated = false; }
    template <typename Panel>
    Panel* Open(IPanelArgs* args = nullptr) {
        auto* panel = engine::Instantiate(std::string("Assets/ArtRes/Prefabs/UIPrefabs/") + ShortClassName<Panel>())
                          ->template Get<Panel>();
        panel->OnInit(nullptr);
        panel->OnOpen(args);
        return panel;
    }
    static bool Shows(const UIPanelEntity* panel, const char* child) { return panel->Child(child)->IsActive(); }
    static void Tap(UIPanelEntity* panel, const char* button) { panel->Find<engine::Button>(button)->OnTap(); }
};

}  // namespace

TEST_F(MiniGamePlatformTest, TheSideBarPaysOnceADay) {
    const int gems = Player().Gems();
    auto& data = SavableContainer::Instance()->Get<TTSideBarData>();
    data.SetGetFirstAward();
    for (int day = 0; day < 2; ++day) {
        auto* panel = Open<TTGuideSideBarPanel>();
        EXPECT_TRUE(Shows(panel, "Card/Button_GotoSideBar"));
        panel->Refresh(true);
        EXPECT_TRUE(Shows(panel, "Card/Button_GetAward"));
        Tap(panel, "Card/Button_GetAward");
        panel->Refresh(true);
        EXPECT_FALSE(Shows(panel, "Card/Button_GetAward"));
        EXPECT_EQ(Player().Gems(), gems + 3 * (day + 1));
        engine::Clock::SetNow(engine::Clock::UtcNow() + engine::TimeSpan::Days(1), {});
        EXPECT_TRUE(data.IsGetDailyAward()) << "until the next start";
        engine::ReadBinary(engine::WriteBinary(&data), data);
    }
}

TEST_F(MiniGamePlatformTest, FollowingTheCardsIsPaidAndNoted) {
    const int gems = Player().Gems();
    auto* panel = Open<TTSubscribePanel>(TTSubscribePanelArgs::Create(TTSubscribeType::Energy));
    Tap(panel, "Card/Button_Subscribe");
    EXPECT_FALSE(Shows(panel, "Card/Button_GetAward"));
    panel->Find<engine::Button>("Card/Button_GetAward")->Tapped();
    EXPECT_EQ(Player().Gems(), gems + 10);
    EXPECT_TRUE(SavableContainer::Instance()->Get<TTSubscribeData>().Awards().IsGetEnergySubscribeAward);
}

TEST_F(MiniGamePlatformTest, AShareIsPaidOnceForEachFriendAndThreeTimesADay) {
    TTSDKHelper::IsSimulated = false;
    SavableContainer::Instance()->Register(std::make_unique<TTShareRewardData>(), "TTShareRewardData");
    auto* page = engine::Template::FromText(R"(<template name="Page"><Page/><TTShareSystem/>
        <use template="Assets/ArtRes/Prefabs/Parts/ShareButton" name="ButtonShare"/>
        <use template="Assets/ArtRes/Prefabs/Parts/ShareButton" name="ButtonShareNoReward"/>
        <button name="Button_Continue"/><ShareButtons/></template>)")
                     ->Instantiate();
    GameRoot::TTShareSystem = page->Get<TTShareSystem>();
    ShareAppMessageBuilder& platform = GameRoot::TTShareSystem->ShareAppMessageBuilder;
    struct Case {
        const char* to;  // none: cancelled
        bool isPaidButton;
        int coins, counted;
    };
    for (const Case& one : {Case{"Ann", true, 50, 1},
                            {"Ann", true, 0, 1},
                            {nullptr, true, 0, 1},
                            {"Bo", true, 50, 2},
                            {"Cy", true, 50, 3},
                            {"Di", false, 0, 4}}) {
        const int coins = Player().Coins();
        page->Get<ShareButtons>()->EnableShareButton();
        auto* button = page->Find<engine::Button>(one.isPaidButton ? "ButtonShare" : "ButtonShareNoReward");
        ASSERT_TRUE(button->Object().IsActive());
        button->Tapped();
        if (one.to)
            platform.OnShareSuccess(
                *engine::Json::Parse(std::string(R"({"result":{"data":[{"name":")") + one.to + "\"}]}}"));
        else
            platform.OnShareCancelled();
        EXPECT_EQ(Player().Coins() - coins, one.coins);
        EXPECT_EQ(SavableContainer::Instance()->Get<TTShareRewardData>().ShareTimesToday(), one.counted);
    }
}

TEST_F(MiniGamePlatformTest, AdvertisementsKeepTheirDistance) {
    const auto canShowAfter = [](int seconds) {
        for (int step = 0; step < seconds * 10; ++step) engine::Runtime::Step(0.1);
        return InterstitialAdPolicy::CanShow();
    };
    InterstitialAdPolicy::ResetLaunchTime();
    EXPECT_FALSE(canShowAfter(20));
    EXPECT_TRUE(canShowAfter(11));
    InterstitialAdPolicy::RecordInterstitialShown();
    EXPECT_FALSE(canShowAfter(45));
    InterstitialAdPolicy::RecordRewardedShown();
    EXPECT_FALSE(canShowAfter(20));
    EXPECT_TRUE(canShowAfter(41));
}

TEST(MiniGamePlatform, RequestsAnswerOnceOrNever) {
    int answers = 0;
    CheckSceneBuilder request;
    request.BuildSuccessCallback([&](bool) { ++answers; }).Check();
    EXPECT_EQ(answers, 0);  // there is no platform
    TTSDKHelper::IsSimulated = true;
    request.Check();
    request.Check();
    TTSDKHelper::IsSimulated = false;
    EXPECT_EQ(answers, 1);

    int code = 0;
    const ExpectedLog log("contentID");
    StoreFeedDataSubscribeBuilder()
        .BuildFailedCallback([&](int error, const std::string&) { code = error; })
        .StoreFeedData(1, {}, "", "");
    EXPECT_EQ(code, -1);
    EXPECT_EQ(StoreFeedDataSubscribeBuilder::TimeStampOf(engine::DateTime::Of(2024, 1, 1)), 1704067200000 + 30000);
}

TEST(MiniGamePlatform, AdvertisementsThatShowNothingAnswerInOrder) {
    std::string heard;
    const auto note = [&heard](const char* word) { return [&heard, word] { heard += word; }; };
    const auto play = [&](AdSDKComponent& ad) {
        ad.Play()
            .OnLoaded(note("loaded "))
            .OnComplete([&heard](bool done) { heard += done ? "done " : "left "; })
            .Show();
    };
    MockRewardADSDKComponent rewarded;
    rewarded.SimulateWatchComplete = false;
    play(rewarded);
    MockInterstitialAdSDKComponent between;
    play(between);
    RewardedVideoMNG::RequestVideo(RewardedVideoMNG::Placement::GEMS, note("paid"), note("cancelled"), note("none"),
                                   note("before "));
    EXPECT_EQ(heard, "loaded left loaded done before paid");
}

TEST(MiniGamePlatform, TheLoginReadsEitherFormOfAnAnswer) {
    using Reply = PlatformLoginResponse;
    EXPECT_FALSE(Reply::TryParse(""));
    const auto reply = Reply::TryParse(R"({"code":200,"data":{"token":"","userToken":"t","userId":"","userID":7}})");
    ASSERT_TRUE(reply && reply->IsSuccess());
    EXPECT_EQ(reply->data->userToken, "t");
    EXPECT_EQ(reply->data->userID, 7);
    EXPECT_FALSE(Reply::TryParse(R"({"code":500})")->IsSuccess());
}
