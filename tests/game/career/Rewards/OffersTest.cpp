#include "engine/core/BesideWork.h"
#include "game/career/Rewards/OffersMNG.h"
#include "game/career/Rewards/PlayerOffersPackSaveData.h"
#include "game/career/Rewards/PriceTextFormatter.h"
#include "game/career/Shop/Comprable.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Shop/IAPHelper.h"
#include "game/system/Saving/DataSystem.h"
#include "game/system/Saving/SavableContainer.h"
#include "game/system/Saving/SaveCoordinator.h"
#include "tests/game/CareerTest.h"

using namespace kickvane;

namespace {

class OffersTest : public CareerTest {
protected:
    OffersTest() {
        The<TutorialManager>().CurrentStep = TutorialManager::TutorialSteps::ThirdMatch;
        Begin();
    }
    ~OffersTest() override { End(); }

    // The game with its records, as after the login.
    void Begin() {
        auto* records = engine::SceneObject::Make("Data")->Add<DataSystem>();
        records->RegisterAllSavableModules();
        engine::Forget(records->LoadAllModulesAsync());
        Pass(0);
        The<ProfileManager>().OnProfileLoadedCallback(0);
        Pass(0);
    }
    void End() {
        m_game.reset();
        ComponentFactory::Reset();
    }
    void StartAgain() {
        End();
        Restart();
        Begin();
    }
    static void ReachLevel(int level) {
        Player().SetLevel(level);
        Player().SaveData();
        Player().LevelUpdated();
        CareerGame::Frames(2);
    }
    static void EndTutorial() {
        The<TutorialManager>().CurrentStep = TutorialManager::TutorialSteps::End;
        The<TutorialManager>().OnTutorialEndCallback();
    }
    // Also lets the records' files be read and written.
    static void Pass(double hours) {
        CareerGame::PassTime(engine::TimeSpan::Hours(hours));
        for (int frame = 0; frame < 40; ++frame) {
            engine::BesideWork::WaitUpTo(10);
            engine::Runtime::Step(0.1);
        }
    }
    static OffersMNG& Offers() { return The<OffersMNG>(); }
    static std::string Active() { return Offers().ActivePack() ? Offers().ActivePack()->Id : "none"; }
    static void Buy(const std::string& pack) { IAPHelper::Instance().OnPackBought(pack); }
};

std::string Hex(const std::string& bytes) {
    std::string text;
    for (const unsigned char byte : bytes) text += engine::format("{:02X} ", byte);
    return text;
}

}  // namespace

TEST_F(OffersTest, TheBestPackOfHisLevelIsOnOffer) {
    EXPECT_EQ(Active(), "none");
    ReachLevel(5);
    EXPECT_EQ(Active(), "LEVEL_PACK_04");
    ReachLevel(6);
    EXPECT_EQ(Active(), "LEVEL_PACK_06");
    EXPECT_TRUE(Offers().Packs().At("LEVEL_PACK_04")->Expired);
    Pass(49);  // the others follow, then the best begins again
    EXPECT_EQ(Active(), "LEVEL_PACK_02");
    Pass(49);
    EXPECT_EQ(Active(), "LEVEL_PACK_06");
    EXPECT_GT(Offers().ActivePack()->ExpirationDate, engine::Clock::UtcNow());
    Pass(49);
    EXPECT_EQ(Active(), "LEVEL_PACK_06");
    EXPECT_GT(Offers().ActivePack()->ExpirationDate, engine::Clock::UtcNow()) << "alone it begins again too";
}

TEST_F(OffersTest, NoPackSellsAGoodThatHeHas) {
    ReachLevel(11);
    EXPECT_EQ(Active(), "LEVEL_PACK_10");
    The<LujoMNG>().RegalarItem("OffRoader");
    Pass(0);
    EXPECT_EQ(Active(), "LEVEL_PACK_08");
    The<LujoMNG>().DecreaseDuration("OffRoader", 50);
    for (int pack = 0; pack < 6; ++pack) {
        Pass(49);
        EXPECT_NE(Active(), "LEVEL_PACK_10") << "nor does it come back";
    }
    The<LujoMNG>().DecreaseDuration("OffRoader", 80);
    Pass(49);
    EXPECT_EQ(Active(), "LEVEL_PACK_10");
}

TEST_F(OffersTest, TheStarterPackComesAfterTheTutorial) {
    ReachLevel(2);
    EXPECT_EQ(Active(), "LEVEL_PACK_02");
    EndTutorial();
    EXPECT_TRUE(Offers().IsStarterActive());
    Pass(1);
    EXPECT_TRUE(Offers().IsStarterActive()) << "the pack of his level must not push it aside";
    Pass(72);
    EXPECT_EQ(Active(), "LEVEL_PACK_02");
    ReachLevel(4);
    The<TutorialManager>().OnTutorialEndCallback();  // of a later lesson
    EXPECT_EQ(Active(), "LEVEL_PACK_04");
}

TEST_F(OffersTest, TheStarterPackPushesNoBetterOneAside) {
    ReachLevel(7);
    EndTutorial();
    Pass(1);
    EXPECT_EQ(Active(), "LEVEL_PACK_06");
}

TEST_F(OffersTest, ItsTimeGoesOnWhileTheGameIsClosed) {
    ReachLevel(4);
    const engine::DateTime end = Offers().ActivePack()->ExpirationDate;
    Pass(1);
    StartAgain();
    EXPECT_EQ(Active(), "LEVEL_PACK_04");
    EXPECT_NEAR((Offers().ActivePack()->ExpirationDate - end).TotalMinutes(), 0, 1);
}

TEST_F(OffersTest, TheLastPackAlsoComesBackWhenItRanOutWhileTheGameWasClosed) {
    ReachLevel(2);
    EndTutorial();
    Pass(73);
    ASSERT_EQ(Active(), "LEVEL_PACK_02") << "the starter pack has run out";
    End();
    engine::Clock::SetNow(engine::Clock::Now() + engine::TimeSpan::Days(9));
    Restart();
    Begin();
    EXPECT_EQ(Active(), "LEVEL_PACK_02");
    EXPECT_GT(Offers().ActivePack()->ExpirationDate, engine::Clock::UtcNow());
}

TEST_F(OffersTest, ABuyersPackThatCameBackStaysOverAStart) {
    EndTutorial();
    ReachLevel(4);
    for (const char* pack : {"STARTER_PACK", "LEVEL_PACK_02", "LEVEL_PACK_04"}) Buy(pack);
    Player().LevelUpdated();
    Pass(73);
    ASSERT_EQ(Active(), "PREMIUM_PACK_03") << "nothing else is left";
    StartAgain();
    EXPECT_EQ(Active(), "PREMIUM_PACK_03");
}

TEST_F(OffersTest, ABoughtPackIsGivenOnceAndForGood) {
    ReachLevel(6);
    const int gems = Player().Gems();
    ASSERT_TRUE(Offers().FindOnSale("LEVEL_PACK_06"));
    Buy("LEVEL_PACK_06");
    EXPECT_FALSE(Offers().FindOnSale("LEVEL_PACK_06"));
    Buy("LEVEL_PACK_06");
    EXPECT_EQ(Player().Gems(), gems + 60);
    EXPECT_EQ(Shop().FindComprable("AgentPro")->ItemType(), Comprable::AGENT);
    EXPECT_EQ(Active(), "none");

    StartAgain();  // at once, as after a kill
    EXPECT_EQ(Player().Gems(), gems + 60);
    EXPECT_TRUE(Offers().Packs().At("LEVEL_PACK_06")->Owned);
    EXPECT_TRUE(Offers().IsPremiumUser());
    EXPECT_EQ(Active(), "PREMIUM_PACK_03");
    Pass(73);
    EXPECT_FALSE(Offers().IsPremiumUser()) << "he left it";
    EXPECT_EQ(Active(), "LEVEL_PACK_04");
}

TEST_F(OffersTest, AClockThatWasYearsAheadLeavesNoOfferForYears) {
    const engine::DateTime today = engine::Clock::Now();
    engine::Clock::SetNow(today + engine::TimeSpan::Days(3650));
    ReachLevel(4);
    Pass(0);
    engine::Clock::SetNow(today);
    Pass(1);
    ASSERT_EQ(Active(), "LEVEL_PACK_04");
    EXPECT_LE(Offers().ActivePack()->ExpirationDate, engine::Clock::UtcNow() + engine::TimeSpan::Hours(48));
}

TEST_F(OffersTest, AnUnknownPackStaysInTheRecord) {
    auto& record = SavableContainer::Instance()->Get<PlayerOffersPackSaveData>();
    record.OwnedPackIds = {"OF_ANOTHER_VERSION"};
    ReachLevel(4);
    EXPECT_EQ(record.OwnedPackIds, std::vector<std::string>{"OF_ANOTHER_VERSION"});
    EXPECT_EQ(record.InitializedPacks.size(), 1U);
}

TEST(OffersRecordTest, ItsBytesAreFixed) {
    PlayerOffersPackSaveData record;
    EXPECT_EQ(Hex(engine::WriteBinary(&record)), "05 01 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 00 ");
    record.PremiumUser = true;
    record.OwnedPackIds = {"A"};
    EXPECT_EQ(Hex(engine::WriteBinary(&record)),
              "05 01 00 00 00 01 01 00 00 00 FE FF FF FF 01 00 00 00 41 00 00 00 00 00 00 00 00 ");
    record.InitializedPacks = {{"Übung", {.ticks = 5}, {.ticks = 7}}};
    std::string bytes = engine::WriteBinary(&record);
    bytes[bytes.size() - 20] = 9;  // the first date: its ticks say something else
    PlayerOffersPackSaveData read;
    ASSERT_TRUE(engine::ReadBinary(bytes, read));
    ASSERT_EQ(read.InitializedPacks.size(), 1U);
    EXPECT_EQ(read.InitializedPacks[0].Id, "Übung");
    EXPECT_EQ(read.InitializedPacks[0].StartUtc().ticks, 5);
    ASSERT_TRUE(engine::ReadBinary(std::string("\x02\x07\0\0\0\x01", 6), read));
    EXPECT_EQ(read.Version, 7);
    EXPECT_TRUE(read.PremiumUser && read.OwnedPackIds.empty());
}

TEST_F(OffersTest, OldPricesComeFromTheDiscount) {
    const std::tuple<const char*, const char*, const char*, const char*> cases[] = {
        {"$2.99", "80", "$2.99", "$14.95"}, {"30元", "70", "30元", "100元"}, {"$4.50", "55", "$4.5", "$10"},
        {"1100", "40", "1,100", "1,833"},   {"", "80", "", "---"},           {"free", "80", "free", "---"},
        {"$2", "100", "$2", "---"}};
    for (const auto& [price, percent, now, before] : cases) {
        EXPECT_EQ(PriceTextFormatter::ToPlatformDisplayPrice(price), now);
        EXPECT_EQ(PriceTextFormatter::ToPlatformDisplayDerivedOldPrice(price, percent), before);
    }
}
