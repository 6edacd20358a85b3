#include "engine/core/Clock.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/ui/Button.h"
#include "game/Framework/GameRoot.h"
#include "game/Persistence/SavableContainer.h"
#include "game/Platform/MiniGame/PlatformSystems.h"
#include "game/Platform/MiniGame/TTLogin.h"
#include "game/Platform/MiniGame/TTSideBarData.h"
#include "game/Platform/MiniGame/TTSubscribeData.h"
#include "game/Platform/Screens/TTGuideSideBarPanel.h"
#include "game/Platform/Screens/TTSubscribePanel.h"
#include "tests/game/Career/CareerTest.h"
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
        engine::Content::MountFolder("build/content");
        TTSDKHelper::IsSimulated = true;
    }
    ~MiniGamePlatformTest() override {
        GameRoot::Reference = nullptr;
        TTSDKHelper::IsSimulated = false;
    }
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
    }
}

TEST_F(MiniGamePlatformTest, FollowingTheCardsIsPaidOnce) {
    const int gems = Player().Gems();
    for (int round = 0; round < 2; ++round) {
        auto* panel = Open<TTSubscribePanel>(TTSubscribePanelArgs::Create(TTSubscribeType::Energy));
        Tap(panel, "Card/Button_Subscribe");
        EXPECT_EQ(Shows(panel, "Card/Button_GetAward"), round == 0);
        if (round == 0) Tap(panel, "Card/Button_GetAward");
        EXPECT_EQ(Player().Gems(), gems + 10);
    }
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
        .BuildErrorCallback([&](int error, const std::string&) { code = error; })
        .StoreFeedData(1, {}, "");
    EXPECT_EQ(code, -1);
    EXPECT_EQ(StoreFeedDataSubscribeBuilder::TimeStampOf(engine::DateTime::Of(2024, 1, 1)), 1704067200000 + 30000);
}

TEST(MiniGamePlatform, AdvertisementsKeepTheirDistance) {
    InterstitialAdPolicy ads(0);
    EXPECT_FALSE(ads.CanShow(20));
    EXPECT_TRUE(ads.CanShow(31));
    ads.RecordInterstitialShown(31);
    EXPECT_FALSE(ads.CanShow(76));
    ads.RecordRewardedShown(80);
    EXPECT_FALSE(ads.CanShow(92));
    EXPECT_TRUE(ads.CanShow(141));
}

TEST(MiniGamePlatform, TheLoginReadsEitherFormOfAnAnswer) {
    using Reply = TTLogin::PlatformLoginResponse;
    EXPECT_FALSE(Reply::TryParse(""));
    const auto reply = Reply::TryParse(R"({"code":200,"data":{"token":"","userToken":"t","userId":"","userID":7}})");
    ASSERT_TRUE(reply && reply->IsSuccess());
    EXPECT_EQ(reply->token, "t");
    EXPECT_EQ(reply->userId, "7");
    EXPECT_FALSE(Reply::TryParse(R"({"code":500})")->IsSuccess());
}
