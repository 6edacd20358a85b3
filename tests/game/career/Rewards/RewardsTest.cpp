#include "game/career/Rewards/Rewards.h"

#include <cmath>
#include <map>

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/scene/Template.h"
#include "engine/storage/Json.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Contracts/Contract.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Rewards/CrateDropTablesLoader.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Rewards/DailyRewardMNG.h"
#include "game/career/Rewards/PackContent.h"
#include "game/career/Rewards/PiggyBankMNG.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Rewards/WeightedCrateRewardPicker.h"
#include "game/career/Shop/BebidasMNG.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/Shop/ComprableItemPersonalTrainer.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/pages/Rewards/OfferCard.h"
#include "game/pages/Rewards/RewardsGUI.h"
#include "game/pages/Shop/IAPHelper.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Saving/ShopKeys.h"
#include "game/widgets/Parts/GiftLook.h"
#include "tests/game/CareerTest.h"
#include "tests/support/ExpectedLog.h"

using namespace kickvane;

namespace {

class RewardsTest : public CareerTest {
protected:
    static RewardsMNG& Boxes() { return The<RewardsMNG>(); }
};

void Give(const char* code) { CrateLocalRewardFlow::ApplyCrateRewardsAndShowGacha(code, Crate::Type::BIG); }

}  // namespace

TEST_F(RewardsTest, CodesGiveWhatTheyName) {
    const int coins = Player().Coins(), gems = Player().Gems();
    Give("Coins,100,7;;Gems,5;Coins;Tacticbooster,UpliftI");
    EXPECT_EQ(Player().Coins(), coins + 100);
    EXPECT_EQ(Player().Gems(), gems + 5);
    EXPECT_EQ(The<BoostersMNG>().GetBoosterAmount(Boosters::Type::UpliftI), 1);
    Give("Coins,-100;Gems,-5");
    EXPECT_EQ(Player().Coins(), coins + 100);
    EXPECT_EQ(Player().Gems(), gems + 5);
}

TEST_F(RewardsTest, AnUnknownGiftLosesOnlyItself) {
    const ExpectedLog unknown("NoSuchThing");
    const int gems = Player().Gems();
    Give(
        "Item,NoSuchThing;Luxury,NoSuchThing;Agent,NoSuchThing;Trainer,NoSuchThing;Drink,NoSuchThing;"
        "Appearance,NoSuchThing;Tacticbooster,NoSuchThing;gems,NoSuchThing;Gems,1");
    EXPECT_EQ(Player().Gems(), gems + 1);
    EXPECT_EQ(unknown.Count(), 8);
}

TEST_F(RewardsTest, ALookThatHeHasBecomesMoney) {
    for (const char* name : {"CamisaFuera03", "Tattoo_01"}) {
        const std::string code = engine::format("Appearance,{}", name);
        const Comprable* look = Gift::Of(code).Thing();
        ASSERT_TRUE(look) << name;
        for (const bool wasHis : {false, true, true}) {
            const int coins = Player().Coins(), gems = Player().Gems();
            const auto gifts = Rewards::SaveRewardCode(code);
            ASSERT_EQ(gifts.size(), 1U);
            EXPECT_EQ(gifts[0].wasHis, wasHis);
            EXPECT_EQ(Player().Coins(), coins + (wasHis ? look->DuplicatedRewardSC() : 0));
            EXPECT_EQ(Player().Gems(), gems + (wasHis ? look->DuplicatedRewardHC() : 0));
        }
    }
}

TEST_F(RewardsTest, WhatWouldBringHimNothingBecomesCoins) {
    const auto coinsOf = [](int amount) { return Gift{.kind = Gift::Kind::Coins, .amount = amount}; };
    Player().SetLevel(OvValues::MAX_PLAYER_LEVEL);
    The<LujoMNG>().RegalarItem("Phone");
    for (const char* code : {"Energypieces,4", "Luxury,Phone", "Xpbooster,BoosterXPx1"}) {
        const int coins = Player().Coins();
        const auto gifts = Rewards::SaveRewardCode(code);
        EXPECT_GT(Player().Coins(), coins) << code;
        EXPECT_EQ(gifts, std::vector{coinsOf(Player().Coins() - coins)});
    }
    Player().AddEnergyPieces(-3);
    EXPECT_EQ(Rewards::SaveRewardCode("Energypieces,4"),
              (std::vector<Gift>{{.kind = Gift::Kind::Energypieces, .amount = 3}, coinsOf(50)}));
    EXPECT_TRUE(Player().HasMaxEnergy());

    const int coins = Player().Coins();
    const auto gifts = Rewards::OpenReward({.Type = "Luxury", .Item = "Phone"}, RewardTypes::LevelUp);
    ASSERT_EQ(gifts.size(), 3U);
    EXPECT_EQ(gifts[2], coinsOf(Shop().FindComprable("Phone")->DuplicatedRewardSC()));
    EXPECT_EQ(Player().Coins(), coins + gifts[1].amount + gifts[2].amount);
}

TEST_F(RewardsTest, APackPaysForWhatHeHasAsACrateDoesAndSaysSoBefore) {
    const std::vector<PackContent> pack{{"APPEARANCE", "CamisaFuera03"}, {"LUXURY", "Phone"}};
    const Comprable* look = Shop().FindComprable("CamisaFuera03");
    const auto* card = engine::Instantiate("Assets/ArtRes/Prefabs/Offers/OfferCard");
    const auto promise = [&] {
        EXPECT_TRUE(card->Require<OfferCard>().Show(pack[0]));
        return card->Find<engine::Label>("Label_Info")->Text();
    };
    const std::string promised = promise();
    EXPECT_FALSE(Contains(PackContent::Give(pack), true, &Gift::wasHis));
    EXPECT_NE(promise(), promised);
    EXPECT_EQ(GiftLook::Offered(pack[0].AsGift()).name, engine::Localized("K_Offer_Owned"));
    const int coins = Player().Coins(), gems = Player().Gems();
    The<LujoMNG>().DecreaseDuration("Phone", 50);
    EXPECT_FALSE(Contains(PackContent::Give(pack), false, &Gift::wasHis));
    EXPECT_EQ(Player().Coins(), coins + look->DuplicatedRewardSC());
    EXPECT_EQ(Player().Gems(), gems + look->DuplicatedRewardHC());
}

TEST_F(RewardsTest, BoxesPayInWages) {
    The<ProgressionMNG>().GetContract()->BaseSalary = 1000;
    const std::tuple<float, RewardTypes, int> cases[] = {
        {0.0F, RewardTypes::Free, 50},        {0.5F, RewardTypes::Free, 500},
        {0.0625F, RewardTypes::Goals, 62},    {0.0635F, RewardTypes::Goals, 64},
        {100.0F, RewardTypes::LevelUp, 1500}, {100.0F, RewardTypes::Competition, 3750}};
    for (const auto& [wages, source, coins] : cases) {
        const int before = Player().Coins();
        Rewards::OpenReward({.Coins = wages}, source);
        EXPECT_EQ(Player().Coins() - before, coins) << wages << " wages";
    }
}

TEST_F(RewardsTest, BoxesOpenOnTimeAndOnce) {
    Boxes().CheckAvailability();
    Boxes().GetQuick();
    const int coins = Player().Coins();
    Boxes().GetQuick();
    EXPECT_EQ(Player().Coins(), coins);
    Restart();
    Boxes().CheckAvailability();
    EXPECT_FALSE(Boxes().QuickReward);
    EXPECT_EQ(Boxes().quickCounter, 1);
    for (const bool isDue : {false, true}) {
        CareerGame::PassTime(engine::TimeSpan::Minutes(isDue ? 2 : 239));
        Boxes().CheckAvailability();
        EXPECT_EQ(Boxes().QuickReward, isDue);
    }

    Boxes().AddGoals(5);
    Boxes().GetSlow();
    EXPECT_EQ(Boxes().slowCounter, 0);
    Boxes().AddGoals(2);
    Boxes().GetSlow();
    EXPECT_EQ(Boxes().slowCounter, 1);
    Boxes().AddGoals(6);  // the next wait has begun: they don't count
    EXPECT_EQ(Boxes().GoalCounter(), 0);
}

TEST_F(RewardsTest, WithoutAMenuABoxIsPaidAllTheSame) {
    for (const auto& open : std::initializer_list<std::function<void()>>{
             [] { RewardsGUI::OpenLevelUpBoxInstant(true, true); },
             [] { RewardsGUI::OpenCompetitionRewardBoxInstant(true, true); }, &RewardsGUI::OpenSideBarRedBoxInstant}) {
        const int coins = Player().Coins();
        open();
        EXPECT_GT(Player().Coins(), coins);
    }
}

TEST_F(RewardsTest, BoxesThatNoPageOpenedWait) {
    Player().AddExperience(Player().getMaxExperience(), "Match");
    RewardsMNG::OweCompetitionBox();
    Restart();
    EXPECT_EQ(RewardsMNG::LevelBoxesOwed(), 1);
    Boxes().GetLevelUpRewards();
    EXPECT_EQ(RewardsMNG::LevelBoxesOwed(), 0);
    EXPECT_TRUE(RewardsMNG::OwesCompetitionBox());
    The<ProgressionMNG>().SetLastMatchCompetitionEnd(NextCompetition()->ID());
    EXPECT_FALSE(RewardsMNG::OwesCompetitionBox()) << "its own page opens this one";
    ProgressionMNG::SetNextEndPage(ProgressionMNG::EndPage::None);
    Boxes().GetCompetitionRewards();
    EXPECT_FALSE(RewardsMNG::OwesCompetitionBox());

    engine::Settings::SetInt(PlayerPrefKeys::LEVEL_BOXES_OWED(), 1'000'000);  // of a forged career
    int boxes = 0;
    for (; boxes < 100 && RewardsMNG::LevelBoxesOwed() > 0; ++boxes) Boxes().GetLevelUpRewards();
    EXPECT_LE(boxes, 5);
}

TEST_F(RewardsTest, ThePiggyBankFillsWithGoalsAndIsBoughtOnce) {
    const auto bank = []() -> PiggyBankMNG& { return The<PiggyBankMNG>(); };
    bank().AddGoals(5);
    EXPECT_EQ(bank().GetAccumulatedHc(), 0) << "below its level";
    Player().SetLevel(PiggyBankMNG::MIN_LEVEL_ACTIVATION);
    Player().SaveData();
    bank().AddGoals(13);
    EXPECT_FALSE(bank().CanPurchase());
    bank().AddGoals(1);
    EXPECT_TRUE(bank().CanPurchase());
    Restart();
    CareerGame::Frames(120);
    EXPECT_EQ(bank().GetAccumulatedHc(), 210) << "the first one keeps what he saved";
    for (const int days : {-365, 365}) {  // for one start the clock is wrong
        CareerGame::PassTime(engine::TimeSpan::Days(days));
        bank().LoadData(0);
        CareerGame::Frames(120);
        EXPECT_EQ(bank().GetAccumulatedHc(), 210) << days;
    }
    bank().AddGoals(100);
    EXPECT_EQ(bank().GetAccumulatedHc(), PiggyBankMNG::MAX_HC_LIMIT);

    const int gems = Player().Gems();
    IAPHelper::Instance().OnPackBought(PiggyBankMNG::STORE_ID);
    IAPHelper::Instance().OnPackBought(PiggyBankMNG::STORE_ID);
    EXPECT_EQ(Player().Gems(), gems + PiggyBankMNG::MAX_HC_LIMIT);
    EXPECT_FALSE(bank().IsActive());
    CareerGame::PassTime(engine::TimeSpan::Days(11));
    bank().LoadData(0);
    CareerGame::Frames(120);
    EXPECT_TRUE(bank().IsActive());
    EXPECT_EQ(bank().GetAccumulatedHc(), 0);
    bank().AddGoals(13);
    CareerGame::PassTime(engine::TimeSpan::Days(11));
    bank().LoadData(0);
    CareerGame::Frames(120);
    EXPECT_EQ(bank().GetAccumulatedHc(), 0) << "it doesn't wait for ever";
}

TEST_F(RewardsTest, TheFirstPiggyBankStaysBoughtAtTheNextStart) {
    Player().SetLevel(PiggyBankMNG::MIN_LEVEL_ACTIVATION);
    Player().SaveData();
    The<PiggyBankMNG>().AddGoals(19);
    IAPHelper::Instance().OnPackBought(PiggyBankMNG::STORE_ID);
    const int gems = Player().Gems();
    Restart();
    CareerGame::Frames(120);
    EXPECT_FALSE(The<PiggyBankMNG>().IsActive());
    IAPHelper::Instance().OnPackBought(PiggyBankMNG::STORE_ID);
    EXPECT_EQ(Player().Gems(), gems);
}

TEST_F(RewardsTest, OnlyLevelAndTrophyBoxesGiveTheThingOfTheirLine) {
    const std::pair<OvReward, std::function<bool(const std::string&)>> lines[] = {
        {{1, "Agent", "Pro"}, [](auto&) { return Shop().GetAgent().At("AgentPro")->DurRest() > 0; }},
        {{1, "Trainer", "Pro"}, [](auto&) { return Shop().GetTrainer().At("TrainPro")->DurRest() > 0; }},
        {{1, "Helper", "Exp"},
         [](auto&) {
             return Shop().GetAgent().At("AgentExp")->DurRest() + Shop().GetTrainer().At("TrainExp")->DurRest() > 0;
         }},
        {{1, "Luxury", "R1"},
         [](auto& gift) {
             const Comprable* good = Shop().FindComprable(gift);
             return good && dynamic_cast<const ComprableItem*>(good)->DurRest() > 0;
         }},
        {{1, "EnergyBuff", "30"}, [](auto&) { return The<DrinksManager>().EnergyBuffActive(); }},
        {{1, "Tacticbooster", "Corner"},
         [](auto&) { return The<BoostersMNG>().GetBoosterAmount(Boosters::Type::Corner) > 0; }},
        {{1, "R", "1"}, [](auto&) {
             return The<BebidasMNG>().GetDrinkRefundCoins() > 0 || The<ItemsMNG>().GetCurrentEquipedBoots();
         }}};
    for (const auto& [line, has] : lines)
        for (const auto box : {RewardTypes::Free, RewardTypes::Goals, RewardTypes::LevelUp}) {
            const int coins = Player().Coins();
            const auto gifts = Rewards::OpenReward(line, box);
            EXPECT_EQ(gifts.size(), box == RewardTypes::LevelUp ? 3U : 2U) << line.Type;
            EXPECT_EQ(has(gifts.back().name), box == RewardTypes::LevelUp) << line.Type;
            EXPECT_GT(Player().Coins(), coins);
        }
}

TEST_F(RewardsTest, ADayGivesOneGiftWhereverTheClockIsSet) {
    engine::Settings::SetInt(PlayerPrefKeys::DAILY_REWARD_ENABLED(), 1);
    const auto on = [](int month, int day) {
        engine::Clock::SetNow(engine::DateTime::Of(2026, month, day, 12));
        auto& calendar = The<DailyRewardMNG>();
        calendar.HandleDailyReward();
        const int gift = calendar.GetCurrentRewardIndex();
        return calendar.GiveCurrentReward().empty() ? 0 : gift;
    };
    const int coins = Player().Coins();
    EXPECT_EQ(on(8, 1), 1);
    EXPECT_EQ(Player().Coins(), coins + 150);
    const std::tuple<int, int, int, const char*> days[] = {
        {8, 1, 0, "the same day"},        {7, 31, 0, "set back by a day"}, {8, 1, 0, "and right again"},
        {6, 1, 0, "set back before all"}, {8, 2, 2, "the next day"},       {8, 5, 3, "missed days only wait"},
        {8, 20, 4, "weeks ahead"},        {8, 6, 0, "and right again"},    {8, 7, 5, "he doesn't wait two weeks"}};
    for (const auto& [month, day, gift, what] : days) EXPECT_EQ(on(month, day), gift) << what;
    for (int gift = 6; gift <= DailyRewardMNG::MAX_DAILY_REWARDS; ++gift)  // an unknown one would be in the log
        EXPECT_EQ(on(9, gift), gift);
    engine::Clock::SetNow({});
}

TEST_F(RewardsTest, CountdownsTellWhatMatters) {
    const std::pair<double, const char*> cases[] = {
        {59, "59s"}, {61, "1m 1s"}, {150, "2m"}, {3570, "59m"}, {3900, "1h 5m"}};
    for (const auto& [seconds, text] : cases) {
        std::string shown = RewardsGUI::CountdownText(engine::TimeSpan::Seconds(seconds));
        for (const char* tag : {"[FFFFFF]", "[D3D5D2]", "[-]"}) shown = engine::ReplaceAll(shown, tag, "");
        EXPECT_EQ(shown, text);
    }
}

TEST_F(RewardsTest, ATableOfBoxesStartsAgainAtItsMark) {
    Boxes().quickCounter = 500;
    const OvReward& line = Rewards::GetRewardB(500);
    EXPECT_EQ(Boxes().quickCounter, 2);
    EXPECT_EQ(line.Coins, 0.25F);
}

TEST_F(RewardsTest, CratesDrawByWeight) {
    using Entry = WeightedCrateRewardEntry;
    engine::RandomStream random(3);
    const auto pick = [&](std::vector<Entry> entries) {
        return WeightedCrateRewardPicker::PickWithoutReplacement(std::move(entries), 3, &random);
    };
    EXPECT_EQ(pick({{"a", 5}, {"b", 0}, {"c", -3}}).size(), 1U);
    EXPECT_EQ(pick({{"a", 1}, {"a", 1}, {"b", 1}, {"c", 1}}).size(), 3U);
    int rare = 0;
    for (int i = 0; i < 4000; ++i) rare += pick({{"rare", 1}, {"usual", 3}}).front().ResultItem == "rare";
    EXPECT_NEAR(rare, 1000, 100);
    EXPECT_TRUE(WeightedCrateRewardPicker::PickDefaultRewardsAsKeyValueList(Crate::Type::ONLINE).empty());
}

TEST_F(RewardsTest, CratesHoldWhatTheirOddsPromise) {
    constexpr int Crates = 40000;
    for (const Crate::Type type : {Crate::Type::BIG, Crate::Type::ELITE, Crate::Type::CHAMPION}) {
        std::map<std::string, int> found;
        for (int i = 0; i < Crates; ++i) {
            const auto gifts = WeightedCrateRewardPicker::PickDefaultRewardsAsKeyValueList(type);
            ASSERT_EQ(gifts.size(), 3U);
            ASSERT_TRUE(std::ranges::any_of(gifts, [](const auto& gift) { return gift.first == "Tacticbooster"; }));
            for (const auto& gift : gifts) ++found[gift.second];
        }
        double sum = 0;
        for (const auto& [item, chance] : WeightedCrateRewardPicker::ChancesOf(type)) {
            const double expected = chance * Crates;
            EXPECT_NEAR(found[item], expected, 5 * std::sqrt(expected) + 1) << Crate::IdOf(type) << ": " << item;
            sum += chance;
        }
        EXPECT_NEAR(sum, 3, 1e-6);
    }
}

TEST_F(RewardsTest, EveryGiftOfTheCratesCanBeGivenAndShown) {
    CrateDropTablesLoader::EnsureLoadedSync();
    for (const char* crate : {"BigCrate", "EliteCrate", "ChampionCrate"})
        for (const auto& entry :
             WeightedCrateRewardPicker::ParseNodesFromTablesRoot(CrateDropTablesLoader::TablesRoot(), crate)) {
            const std::string kind = Crate::GetRewardTypeKeyFromItemName(entry.ResultItem);
            const auto given = Rewards::SaveRewardCode(Crate::MakeRewardCode({{kind, entry.ResultItem}}));
            ASSERT_EQ(given.size(), 1U) << entry.ResultItem;
            EXPECT_EQ(given[0].most, 0) << "he knows how much it was: " << entry.ResultItem;
            EXPECT_FALSE(GiftLook::Of(given[0]).sprite.empty()) << entry.ResultItem;
            EXPECT_FALSE(GiftLook::Of(Crate::GiftOf(entry.ResultItem)).sprite.empty()) << entry.ResultItem;
            EXPECT_TRUE(engine::Localization::Has("K_Rewards_Title_" + kind)) << kind;
        }
}

TEST_F(RewardsTest, NamesTellTheKindOfAGift) {
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"500Coins", "Coins", "500"},
        {"5GemsCoins", "Gems", "5Coins"},
        {"Energy24120", "Energy24", "120"},
        {"8Energy", "Energypieces", "8"},
        {"BoosterXPx2", "Boosterxp", "BoosterXPx2"},
        {"UpliftII", "Tacticbooster", "UpliftII"},
        {"AgentPro", "Agent", "AgentPro"},
        {"Phone", "Luxury", "Phone"},
        {"EngHabRel", "Drink", "EngHabRel"},
        {"GafasSol", "Appearance", "GafasSol"},
        {"Boots_Epic_02_L3", "Item", "Boots_Epic_02_L3"}};
    for (const auto& [item, kind, value] : cases) {
        EXPECT_EQ(Crate::GetRewardTypeKeyFromItemName(item), kind);
        EXPECT_EQ(Crate::GetRealGifValueFromCrateItemValue(kind, item), value);
    }
}
