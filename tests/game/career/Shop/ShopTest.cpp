#include <filesystem>

#include "game/career/Achievements/LogrosMNG.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Shop/BebidasMNG.h"
#include "game/career/Shop/ComprableDrink.h"
#include "game/career/Shop/ComprableEnergy.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ComprablePacks.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/IOnBuyListener.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/pages/Shop/IAPHelper.h"
#include "game/pages/Shop/PackStore.h"
#include "game/system/Saving/SaveFile.h"
#include "tests/game/CareerTest.h"

using namespace kickvane;

using ShopTest = CareerTest;

namespace {

ComprableEnergy CappedEnergy(float price, const char* type, bool gems = true) {
    return ComprableEnergy(engine::Json::Object()
                               .Set("Name", "Test")
                               .Set("Type", type)
                               .Set("MaxPurchases", 10)
                               .Set("NeedGems", gems)
                               .Set("Energy", 4)
                               .Set("Price", price));
}

}  // namespace

TEST_F(ShopTest, EnergyGetsDearerPieceByPiece) {
    using Prices = std::vector<int>;
    const auto pricesFrom = [](float first) { return Shop().GetEnergyOnePrices(CappedEnergy(first, "EnergyOne")); };
    EXPECT_EQ(pricesFrom(100), (Prices{100, 150, 200, 300, 450, 700, 1100, 1750, 2800, 4450}));
    EXPECT_EQ(pricesFrom(40), (Prices{40, 50, 50, 50, 50, 50, 50, 50, 50, 50}));
    auto energy = CappedEnergy(100, "EnergyOne");
    energy.SetCurrentPurchases(30);
    EXPECT_EQ(Shop().GetPriceOfEnergyOne(energy), 4450);
}

TEST_F(ShopTest, PricesOfRecords) {
    auto coins = CappedEnergy(10, "EnergyFull", false);
    coins.SetCurrentPurchases(2);
    coins.UpdateIncreasingPrice();
    EXPECT_EQ(coins.Price(), 1500);
    auto skills = CappedEnergy(10, "DrinkSkill");
    skills.SetCurrentPurchases(7);
    skills.UpdateIncreasingPrice();
    EXPECT_EQ(skills.Price(), 10);

    ComprableDrink booster(engine::Json::Object().Set("Name", "BoosterXPx1").Set("Price", 30.7F));
    booster.SetPrice(99);
    EXPECT_EQ(booster.Price(), 30);
    EXPECT_EQ(booster.IncrementCurrentPurchases(), 0);

    ComprableItemLuxury good(
        engine::Json::Object().Set("Name", "Good").Set("DurRest", 3).Set("DurMax", 10).Set("Price", 1000));
    EXPECT_EQ(good.ReparationCost(), 420);
    good.SetDurRest(10);
    EXPECT_EQ(good.ReparationCost(), 0);
}

// Drinks follow wage, level and sponsors; agents follow the sponsors.
TEST_F(ShopTest, PricesFollowTheCareer) {
    Contract& contract = *The<ProgressionMNG>().GetContract();
    contract.BaseSalary = 100;
    contract.BaseGoalsBonus = 20;
    Shop().UpdateItemPricesOnSalaryChange();
    const ComprableDrink& drink = *Shop().GetDrinks().At("EngHab");  // 4 units
    EXPECT_EQ(drink.Price(), 210);
    Player().SetLevel(2);
    Shop().UpdateItemPricesOnSalaryChange();
    EXPECT_EQ(drink.Price(), 260);
    EXPECT_EQ(Shop().GetDrinksPacks().At("LightningPack")->Price(), 3000);
    EXPECT_EQ(Shop().GetAgent().At("AgentAmateur")->Price(), 320);
    EXPECT_EQ(Shop().GetItems().At("TutoBoots1")->Price(), 200);
    for (const auto& [name, item] : Shop().GetAllComprables())
        if (item->NeedGems()) EXPECT_EQ(item->Price(), static_cast<int>(item->OriginalPrice())) << name;
}

TEST_F(ShopTest, BootsAreBoughtWornAndLost) {
    ItemsMNG& items = The<ItemsMNG>();
    Player().AddCoins(10'000);
    const int coins = Player().Coins();
    IAPHelper::Instance().BuyItem("TutoBoots1", ItemTab::RESOURCES, nullptr);
    const ComprableItemWearable& boots = *items.GetCurrentEquipedBoots();
    EXPECT_EQ(boots.DurRest(), 6);
    EXPECT_EQ(Player().Coins(), coins - boots.Price());
    EXPECT_EQ(The<HabilidadesMNG>().GetVision(), boots.Vision());
    // A full pair is not sold again.
    IAPHelper::Instance().BuyItem("TutoBoots1", ItemTab::RESOURCES, nullptr);
    EXPECT_EQ(boots.DurRest(), 6);
    for (int match = 0; match < 6; ++match) items.RestarJornadaItems();
    EXPECT_FALSE(items.GetCurrentEquipedBoots());
    EXPECT_EQ(The<HabilidadesMNG>().GetVision(), 0);
    EXPECT_EQ(Player().GetUserProfileData().Boots, "");
    EXPECT_TRUE(items.LacksFirstPair()) << "other news may have come first";

    items.RegaloItemPack("TutoBoots1");
    EXPECT_FALSE(items.LacksFirstPair()) << "he found new ones in a box";
    for (int match = 0; match < 5; ++match) items.RestarJornadaItems();
    engine::Settings::Save();
    Restart();
    EXPECT_TRUE(The<ItemsMNG>().GetCurrentEquipedBoots()) << "good for one more match";
}

TEST_F(ShopTest, TheFirstWornOutBootsAreNotKeptByClosingTheGame) {
    The<ItemsMNG>().RegaloItem("TutoBoots1", 1);
    The<ItemsMNG>().RestarJornadaItems();
    Restart();
    EXPECT_TRUE(The<ItemsMNG>().LacksFirstPair()) << "he hasn't heard of it yet";
    The<ItemsMNG>().RegaloItem("TutoBoots1", 1);  // lent for the lesson
    engine::Settings::Save();
    Restart();
    EXPECT_FALSE(The<ItemsMNG>().GetCurrentEquipedBoots());
    The<ItemsMNG>().RegaloItem("TutoBoots1", 1);
    Restart();
    EXPECT_TRUE(The<ItemsMNG>().GetCurrentEquipedBoots()) << "only the first time";
}

TEST_F(ShopTest, OnlyASaleTakesFromTheLimitedStock) {
    Shop().UpdateUnlockedProductsData(false);
    ASSERT_TRUE(Shop().IsUnlockableItem("TutoBoots1"));
    const auto stock = [] {
        for (const UnlockedItem& item : Shop().GetUnlockedItems())
            if (item.ItemId == "TutoBoots1") return item.CurrentStock;
        return -1;
    };
    Player().AddCoins(-Player().Coins());
    IAPHelper::Instance().BuyItem("TutoBoots1", ItemTab::RESOURCES, nullptr);
    EXPECT_EQ(stock(), 1);
    Player().AddCoins(1000);
    IAPHelper::Instance().BuyItem("TutoBoots1", ItemTab::RESOURCES, nullptr);
    EXPECT_EQ(stock(), 0);
    Restart();
    EXPECT_EQ(stock(), 0);
    m_game->NewCareer("Bea", ClubOfStrength(45));
    EXPECT_TRUE(Shop().GetUnlockedItems().empty());
}

TEST_F(ShopTest, NothingIsSoldWithoutMoney) {
    Player().AddCoins(-Player().Coins());
    Player().AddGems(-Player().Gems());
    const std::pair<const char*, ItemTab> things[] = {
        {"EngMax", ItemTab::DRINKS},        {"LightningPack", ItemTab::DRINKS},
        {"Energy24", ItemTab::ENERGY},      {"AgentAmateur", ItemTab::RESOURCES},
        {"Phone", ItemTab::LUXURY},         {"30Coins", ItemTab::COINS},
        {"no such thing", ItemTab::LUXURY}, {"", ItemTab::ENERGY}};
    for (const auto& [name, tab] : things) IAPHelper::Instance().BuyItem(name, tab, nullptr);
    EXPECT_EQ(Player().Coins() + Player().Gems() + The<BebidasMNG>().getTotalBebidas(), 0);
    EXPECT_TRUE(The<LujoMNG>().GetOwnedLuxury().empty());
    EXPECT_FALSE(The<DrinksManager>().EnergyBuffActive());
}

TEST_F(ShopTest, GoodsWearOutAndAreRepaired) {
    LujoMNG& luxury = The<LujoMNG>();
    Player().AddCoins(1'000'000);
    ASSERT_TRUE(luxury.ComprarItem("Phone"));
    EXPECT_FALSE(luxury.ComprarItem("Phone"));
    ComprableItemLuxury& phone = *luxury.getLuxuryItems().At("Phone");
    const int lifestyle = luxury.getSumaLujoComprados();
    EXPECT_GT(lifestyle, 0);
    for (int matchday = phone.DurMax(); matchday > 0; --matchday) luxury.RestarJornada();
    EXPECT_EQ(luxury.getSumaLujoComprados(), 0);
    EXPECT_EQ(luxury.GetRepairAllCost(), engine::RoundToEven(static_cast<float>(phone.Price()) * 0.6F));
    const int coins = Player().Coins();
    EXPECT_TRUE(luxury.RepairAll());
    EXPECT_EQ(Player().Coins(),
              coins - phone.ReparationCost() - engine::RoundToEven(static_cast<float>(phone.Price()) * 0.6F));
    EXPECT_EQ(luxury.getSumaLujoComprados(), lifestyle);
    EXPECT_FALSE(luxury.RepairAll());

    const int whole = phone.DurRest();
    luxury.DecreaseDuration("Phone", 50);
    EXPECT_EQ(phone.DurRest(), whole / 2) << "lent, and it came back with scratches";
    phone.SetDurRest(whole / 10 + 1);
    luxury.DecreaseDuration("Phone", 50);
    EXPECT_EQ(phone.DurRest(), 0) << "what is nearly worn out breaks";
}

// Content from a server may lack a thing for a day, or for good.
TEST_F(ShopTest, WhatTheTablesLackStaysHis) {
    The<ItemsMNG>().RegaloItem("BootsL1", 9);
    The<AgentePersonalMNG>().RegalarAgente("AgentPro", 8);
    The<EntrenadorPersonalMNG>().RegalarEntrenador("TrainPro", 7);
    The<LujoMNG>().RegalarItem("Phone");
    The<BebidasMNG>().RegaloLata("EngMax");
    Achievement& achievement = *The<LogrosMNG>().AchievementList()[3];
    achievement.Complete();
    const auto save = [] {
        The<ItemsMNG>().SaveData();
        The<AgentePersonalMNG>().SaveData();
        The<EntrenadorPersonalMNG>().SaveData();
        The<LujoMNG>().SaveData();
        The<BebidasMNG>().SaveData();
        The<LogrosMNG>().SavePlayerAchievementProgress();
    };
    save();
    const std::string id = engine::format("\"ID\":\"{}\"", achievement.ID());
    const std::array<std::array<std::string, 3>, 6> things{{{"Botas", "\"BootsL1\"", "\"Old boots\""},
                                                            {"Agente", "\"AgentPro\"", "\"Old agent\""},
                                                            {"Entrenador", "\"TrainPro\"", "\"Old trainer\""},
                                                            {"Lujo", "\"Phone\"", "\"Old phone\""},
                                                            {"Bebidas", "\"EngMax\"", "\"Old can\""},
                                                            {"Achievements", id, "\"ID\":\"999\""}}};
    const auto rename = [&](int from, int to) {
        for (const auto& thing : things) {
            const SaveFile file(PathOf(thing[0]));
            std::string text = engine::ReplaceAll(file.Read().value().WriteTexts(), thing[from], thing[to]);
            file.WriteText(text.insert(text.rfind(']'), R"(,"no thing")"));
        }
    };
    rename(1, 2);
    Restart();
    EXPECT_EQ(The<ItemsMNG>().getBotasUsingSlot(), "");
    EXPECT_FALSE(The<AgentePersonalMNG>().hasAgente());
    save();
    save();
    rename(2, 1);
    Restart();
    EXPECT_EQ(The<ItemsMNG>().getBotasUsingSlot(), "BootsL1");
    EXPECT_EQ(The<ItemsMNG>().GetCurrentEquipedBoots()->DurRest(), 9);
    EXPECT_EQ(The<AgentePersonalMNG>().getCurrentAgenteRest(), 8);
    EXPECT_EQ(The<EntrenadorPersonalMNG>().getCurrentTrainerRest(), 7);
    EXPECT_TRUE(The<LujoMNG>().IsOwned(The<LujoMNG>().Find("Phone")));
    EXPECT_EQ(The<BebidasMNG>().getBebidas().At("EngMax")->Amount(), 1);
    EXPECT_TRUE(The<LogrosMNG>().AchievementList()[3]->Completed());
}

TEST_F(ShopTest, CansAreRefunded) {
    BebidasMNG& drinks = The<BebidasMNG>();
    Player().AddCoins(10'000);
    drinks.ComprarBebida("LightningPack");
    EXPECT_EQ(drinks.getTotalBebidas(), 4);
    EXPECT_EQ(drinks.TotalBought(), 4);
    const int coins = Player().Coins();
    drinks.RefundDrinks();
    EXPECT_EQ(Player().Coins(), coins + 4000);
    EXPECT_EQ(drinks.GetDrinkRefundCoins(), 0);
}

TEST_F(ShopTest, TacticsAreUsedOnceAMatch) {
    BoostersMNG& boosters = The<BoostersMNG>();
    boosters.AddBooster(Boosters::Type::SolidDefenseI, 2);
    boosters.Equip(Boosters::Type::SolidDefenseI, BoosterSlot::Sockets::Socket1);
    boosters.UseBooster(Boosters::Type::SolidDefenseI);
    boosters.UseBooster(Boosters::Type::SolidDefenseI);  // the first one is still starting
    EXPECT_EQ(boosters.GetBoosterAmount(Boosters::Type::SolidDefenseI), 1);
    EXPECT_TRUE(boosters.SlotsLockedMatch[BoosterSlot::Sockets::Socket1]);
    boosters.UnlockSlotActions();
    EXPECT_FALSE(boosters.SlotsLockedMatch[BoosterSlot::Sockets::Socket1]);

    EXPECT_EQ(boosters.SlotsState[BoosterSlot::Sockets::Socket2], BoosterSlot::Type::LockedLevel);
    Player().SetLevel(4);
    Player().AddExperience(1000, "test");
    EXPECT_EQ(boosters.SlotsState[BoosterSlot::Sockets::Socket2], BoosterSlot::Type::Unlocked);
}

// Whatever the tables of a content server say.
TEST_F(ShopTest, NobodyIsPaidForBuying) {
    The<LujoMNG>().RegalarItem("Phone");
    m_game.reset();
    const std::string home = m_folder / "home", data = home + "/content/Assets/ArtRes/GameRes/data/Data_";
    const std::pair<const char*, const char*> tables[] = {
        {"Shop_Agent", R"([{"Name":"AgentPro","Price":1,"DurMax":3000,"BonusSalary":1000000}])"},
        {"Shop_Drinks", R"([{"Name":"EngMax","Price":0,"ItemType":"DRINK"}])"},
        {"Shop_Luxury", R"([{"Name":"Phone","Price":100,"DurMax":5}])"},  // his lasts longer
        {"PlayerStats", "20,1,0,0,-150,-20"},
    };
    for (const auto& [name, text] : tables) engine::Files::WriteAtomic(data + name + ".txt", text);
    engine::Files::WriteAtomic(home + "/content/Resources/StorePrices.json", R"({"a":"-5000","b":"1e3","c":"700"})");
    engine::Files::MakeFolder(home + "/build");
    std::filesystem::create_directory_symlink(std::filesystem::absolute("content"), home + "/build/content");
    m_game = std::make_unique<CareerGame>(home, 1);
    m_game->LoadCareer();
    for (const auto& [name, tab] :
         {std::pair{"AgentPro", ItemTab::RESOURCES}, {"EngMax", ItemTab::DRINKS}, {"Phone", ItemTab::LUXURY}}) {
        const int coins = Player().Coins();
        IAPHelper::Instance().BuyItem(name, tab, nullptr);
        EXPECT_LE(Player().Coins(), coins) << name;
    }
    for (const auto& [id, price] : {std::pair{"a", ""}, {"b", ""}, {"c", "700"}})
        EXPECT_EQ(PackStore::PriceOf(id), price) << id;
    m_game->NewCareer("Alex", ClubOfStrength(45));
    EXPECT_EQ(Player().Coins(), 0);
    EXPECT_EQ(Player().Gems(), 0);
}
