#include "engine/core/Clock.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Tween.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Shop/ComprableCoin.h"
#include "game/career/Shop/ComprableItemLuxury.h"
#include "game/career/Shop/ComprableItemPersonalAgent.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Shop/XPBooster.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/pages/Relations/SocialRelationsPopupController.h"
#include "game/pages/Shop/EnergyPurchaseGUI.h"
#include "game/pages/Shop/ShopBootsConfigurer.h"
#include "game/pages/Shop/ShopDrinkCards.h"
#include "game/pages/Shop/ShopGUI.h"
#include "game/pages/Shop/ShopHelperCards.h"
#include "game/pages/Shop/ShopPopUpGUI.h"
#include "game/pages/Training/BootsTestingMNG.h"
#include "game/pages/Training/TrainingSkillsPopupController.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"
#include "tests/game/CareerTest.h"
#include "tests/support/ExpectedLog.h"

namespace kickvane {
namespace {

using engine::Label;
using engine::SceneObject;

// The shop's page alone over a new career, with popups.
class ShopScreensTest : public CareerTest {
protected:
    ShopScreensTest() {
        m_root = engine::Template::FromText(R"(<template name="Menu_ROOT"><object name="UI Root"><Page/>
            <object name="Menu"><use template="Assets/ArtRes/Prefabs/Menus/Shop"/><ShopGUI findChildPrefix="Container_Shop"/></object>
            </object></template>)")
                     ->Instantiate();
        Wait(0.1);
    }
    static void Wait(double seconds) { CareerGame::Frames(static_cast<int>(seconds * 60 + 0.5)); }
    ShopGUI& Page() const { return *m_root->GetInChildren<ShopGUI>(); }
    SceneObject& Table(const char* tab) const { return *m_root->Descendant(std::string("Table_") + tab); }
    static void Tap(const SceneObject& object, const std::string& button) {
        object.Find<engine::Button>(button)->Tapped();
    }
    static void SetMoney(int coins, int gems) {
        Player().AddCoins(coins - Player().Coins());
        Player().AddGems(gems - Player().Gems());
    }
    static std::string PopUpText() {
        Wait(0.3);
        const auto* popup = OvPopUpMNG::Required().CurrentPopUp();
        return popup ? popup->Find<Label>("Container_Base/Label_Txt")->Text() : "";
    }  // Rows for the catalogue, on top of those that ship.
    void AddRows(const std::map<std::string, std::string>& tables) const {
        for (const std::string name :
             {"Boots", "Agent", "Coins", "Luxury", "Trainer", "Drinks", "Energy", "Appearance"})
            engine::Files::WriteAtomic(m_folder / ("more/Assets/ArtRes/GameRes/data/Data_Shop_" + name + ".txt"),
                                       tables.contains(name) ? tables.at(name) : "[]");
        engine::Files::Settle();
        engine::Content::MountFolder(m_folder / "more");
        engine::Forget(Shop().LoadProductsData());
        Wait(0.1);
    }

    SceneObject* m_root;
};

std::string Shown(const SceneObject& label) {
    const auto* text = label.Get<Label>();
    return text->GetKey().empty() ? text->Text() : text->GetKey();
}

// What a player reads on a card's lower half: "buy 300, left 3, gives 10".
std::string Offers(const SceneObject& card) {
    std::string all;
    const auto add = [&](const std::string& part) { all += (all.empty() ? "" : ", ") + part; };
    for (const char* name : {"Button_Buy", "Button_Buy_Gem", "Button_02", "Button_TryIt"}) {
        const SceneObject* button = card.ChildOptional(name);
        if (!button || !button->IsActive()) continue;
        for (const SceneObject* child : button->Children())
            if (child->IsActive() && child->Get<Label>()) add(std::string(name).substr(7) + " " + Shown(*child));
    }
    const SceneObject* given = card.ChildOptional("Container_Boots_Base/Calendar_Num");
    if (!given) given = card.ChildOptional("Calendar_Num");
    if (given->IsActive()) add("gives " + Shown(*given->Child("Label")));
    if (const SceneObject* left = card.ChildOptional("Calendar_Num_User"); left->IsActive())
        add("left " + Shown(*left->Child("Label")));
    const SceneObject* conditions = card.ChildOptional("Container_Unlock");
    for (const char* name : {"Level", "Goals", "Starman"}) {
        const SceneObject* row = conditions ? conditions->ChildOptional(std::string("Container_") + name) : nullptr;
        if (row && row->IsActive())
            add(Shown(*row->Child(std::string("Label_") + name + "_Num")) +
                (row->Child("Tick")->IsActive() ? " done" : ""));
    }
    return all;
}

}  // namespace

TEST_F(ShopScreensTest, BootsCards) {
    Player().SetLevel(14);
    SceneObject::Make("BootsTestingMNG")->Add<BootsTestingMNG>();
    DataManager::Required().ClubCareerStats().Goals = 31;
    DataManager::Required().NationCareerStats().Starman = 2;
    struct Case {
        const char* what;
        const char* row;
        const char* offers;
    };
    const Case cases[] = {
        {"within reach", R"({"UnlockLevel": 14})", "Buy 300, TryIt K_Shop_TryIt, gives 10"},
        {"for gems", R"({"UnlockLevel": 14, "NeedGems": true})", "Buy_Gem 300, TryIt K_Shop_TryIt, gives 10"},
        {"enough awards", R"({"UnlockLevel": 12, "Starman": 2})", "Buy 300, TryIt K_Shop_TryIt, gives 10"},
        {"awards missing", R"({"UnlockLevel": 12, "Starman": 5, "Goals": 30})",
         "TryIt K_Shop_TryIt, 12 done, 30/30 done, 2/5"},
        {"level missing", R"({"UnlockLevel": 16, "Starman": 1})", "16, 2/1 done"},
        {"partly used", R"({"DurRest": 3, "UnlockLevel": 16})", "Buy 300, 02 K_Equip, gives 10, left 3"},
        {"outgrown", R"({"DurRest": 3, "UnlockLevel": 13})", "Buy K_Equip, left 3"},
        {"a gift", R"({"DurRest": 3, "UnlockLevel": 16, "OnlyInPack": true})", "Buy K_Equip, left 3"},
        {"more than full", R"({"DurRest": 12, "UnlockLevel": 16})", "Buy K_Equip, left 12"},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        engine::Json row = engine::Json::ParseOrThrow(one.row);
        row.Set("Name", "Test").Set("DurMax", 10).Set("Price", 300).Set("Localization", "K_BasicBoots");
        const ComprableItemWearable boots(row);
        SceneObject* card = engine::Instantiate("Assets/ArtRes/GameRes/shopcontainers/Container_Shop_Boots_Common",
                                                &Table("Resources"));
        Table("Resources").SetActive(true);
        card->Get<ShopBootsConfigurer>()->SetConfig(boots, nullptr, &Page());
        EXPECT_EQ(Offers(*card), one.offers);
        card->Destroy();
    }
}

TEST_F(ShopScreensTest, BootsAreListedForTheLevelAndTheNext) {
    Player().SetLevel(5);
    Shop().GetItems().At("Boots_Common_02_L1")->SetDurRest(2);
    Shop().GetItems().At("BootsL4")->SetDurRest(1);  // a gift
    Page().SetBootsFilter();
    Page().SetResourcesTabSelected();
    const auto list = Page().GetSortedShopItems();
    int lastLevel = 0;
    for (const auto* boots : list) {
        if (boots->DurRest() > 0) continue;
        EXPECT_TRUE(boots->UnlockLevel() == 5 || boots->UnlockLevel() == 6) << boots->Name();
        EXPECT_FALSE(boots->OnlyInPack()) << boots->Name();
        EXPECT_GE(boots->UnlockLevel(), lastLevel) << "the next level comes last";
        lastLevel = boots->UnlockLevel();
    }
    for (const char* owned : {"Boots_Common_02_L1", "BootsL4"})
        EXPECT_EQ(std::ranges::count(list, std::string(owned), &ComprableItemWearable::Name), 1) << owned;

    // Sales for a while come first, until they end.
    const int before = Table("Resources").ChildCount();
    Shop().GetUnlockedItems() = {{.CurrentCondition = UnlockedItem::ByTime,
                                  .ExpireTime = engine::Clock::UtcNow() + engine::TimeSpan::Seconds(93'784),
                                  .ItemId = "Boots_Epic_03_L5"}};
    Page().Outdate();
    Wait(0.1);
    ASSERT_EQ(Table("Resources").ChildCount(), before + 1);
    EXPECT_EQ(Shown(*Table("Resources").ChildAt(0)->Child("Container_Timer/Label_Time")).substr(0, 5), "26:03")
        << "days are hours too";
    CareerGame::PassTime(engine::TimeSpan::Hours(27));
    Wait(1.1);
    EXPECT_EQ(Table("Resources").ChildCount(), before);
}

TEST_F(ShopScreensTest, WhoWearsNoBootsIsLedToAPairThatHeHas) {
    Player().SetLevel(5);
    for (const int left : {0, 2}) {
        ComprableItemWearable& own = *Shop().GetItems().At("Boots_Common_02_L1");
        own.SetDurRest(left);
        Page().RefreshDrinksTab();
        Wait(0.8);
        Page().SetBootsFilter();
        Page().SetResourcesTabSelected();
        Wait(0.2);
        const auto shines = [](const SceneObject* card) {
            const auto* tween = card->FindOptional<engine::Tween>("Base");
            return tween && tween->IsPlaying();
        };
        EXPECT_EQ(std::ranges::count_if(Table("Resources").Children(), shines), left > 0);
        Player().AddCoins(1);
        Wait(1.5);
        EXPECT_EQ(std::ranges::count_if(Table("Resources").Children(), shines), 0) << "only once";
    }
}

TEST_F(ShopScreensTest, InATallWindowTheListStaysAtItsTopAfterAPurchase) {
    SetMoney(100'000, 0);
    Player().SetLevel(2);
    Page().SetBootsFilter();
    Page().SetResourcesTabSelected();
    Wait(0.8);
    auto& view = *Table("Resources").GetInParents<engine::ScrollView>();
    const engine::Vector4 seen = view.GetPanel().ClipRegion();
    view.GetPanel().SetClipRegion({seen.x, seen.y - 256, seen.z, seen.w + 512});
    view.ResetPosition();
    const engine::Vector3 top = view.Object().LocalPosition();
    Tap(*Table("Resources").ChildAt(0), "Button_Buy");
    Wait(1);
    EXPECT_NEAR(view.Object().LocalPosition().y, top.y, 5);
}

TEST_F(ShopScreensTest, AgentCardsFollowPurchases) {
    SetMoney(100'000, 0);
    Page().SetAgentFilter();
    Page().SetResourcesTabSelected();
    const auto card = [&] { return Table("Resources").ChildAt(0); };
    const std::string price = std::to_string(Shop().GetAgent().At("AgentAmateur")->Price());
    EXPECT_EQ(Offers(*card()), "Buy " + price + ", gives 16");
    Tap(*card(), "Button_Buy");
    Wait(0.1);
    EXPECT_EQ(Offers(*card()), "Buy K_Equipped, left 16");
    The<AgentePersonalMNG>().RestarJornada();
    Wait(0.02);
    EXPECT_EQ(Offers(*card()), "Buy " + price + ", 02 K_Equipped, gives 16, left 15");
    The<AgentePersonalMNG>().ComprarAgente("AgentPro");
    Wait(0.02);
    Tap(*card(), "Button_02");
    EXPECT_EQ(The<AgentePersonalMNG>().getCurrentAgente(), "AgentAmateur");
    card()->Get<ShopAgentConfigurer>()->SetPackConfig("AgentAmateur", 15);
    EXPECT_EQ(Offers(*card()), "gives 15");
}

TEST_F(ShopScreensTest, MissingCoinsArePaidWithGems) {
    Page().SetAgentFilter();
    Page().SetResourcesTabSelected();
    Wait(0.8);
    const int price = Shop().GetAgent().At("AgentAmateur")->Price();
    const auto buy = [&](int missing, int gems) {
        SetMoney(price - missing, gems);
        Wait(0.1);
        const engine::Ref<SceneObject> card = Table("Resources").ChildAt(0);
        Tap(*card, "Button_Buy");
        Player().SaveData();
        Wait(0.3);
        EXPECT_TRUE(card) << "it may wait for the answer";
        const SceneObject& popup = *OvPopUpMNG::Required().CurrentPopUp();
        const std::string asked = popup.Find<Label>("Container_Base/Button_Buy_Gems/Label_Gems")->Text();
        Tap(popup, "Container_Base/Button_Buy_Gems");
        Wait(0.6);
        return asked;
    };
    EXPECT_EQ(buy(10, 0), "1");
    EXPECT_FALSE(The<AgentePersonalMNG>().hasAgente());
    EXPECT_EQ(Player().Coins(), price - 10);
    EXPECT_EQ(PopUpText(), engine::Localized("K_NotEnoughGemsGet"));
    EXPECT_EQ(Page().GetCurrentTabSelected(), ShopGUI::ShopTab::RESOURCES) << "coins for gems are no help";
    Wait(5);
    EXPECT_EQ(buy(300, 20), "18");
    EXPECT_TRUE(The<AgentePersonalMNG>().hasAgente());
    EXPECT_EQ(Player().Coins(), 0);
    EXPECT_EQ(Player().Gems(), 2);
}

TEST_F(ShopScreensTest, APriceIsRedUntilHeCanPayIt) {
    const int coins = Shop().GetAgent().At("AgentAmateur")->Price(), gems = 12;
    const auto isRed = [](const SceneObject& card, const char* price) {
        return card.Find<Label>(price)->GetPaint() == engine::Theme::GetPaint("alert");
    };
    Page().SetAgentFilter();
    Page().SetResourcesTabSelected();
    Wait(0.8);
    for (const int missing : {1, 0, 1}) {
        SetMoney(coins - missing, gems);
        Wait(0.1);
        EXPECT_EQ(isRed(*Table("Resources").ChildAt(0), "Button_Buy/Label_Coins"), missing > 0);
    }
    Page().SetDrinksTabSelected();
    for (const int missing : {1, 0}) {
        SetMoney(coins, gems - missing);
        Wait(0.1);
        EXPECT_EQ(isRed(*m_root->Descendant("Container_Energy_Shop_Table")->ChildAt(1),
                        "Energy_Full/Item_On/Button_Buy/Price"),
                  missing > 0);
    }
}

TEST_F(ShopScreensTest, OneTapBuysOnce) {
    SetMoney(0, 1000);
    Page().SetCoinsTabSelected();
    const SceneObject& bundle = *Table("Coins").ChildAt(1)->ChildAt(0);
    Tap(bundle, "Button_Buy");
    Tap(bundle, "Button_Buy");
    EXPECT_EQ(Player().Gems(), 930);
    EXPECT_EQ(Player().Coins(), 1500);
    Wait(0.6);
    Tap(bundle, "Button_Buy");
    EXPECT_EQ(Player().Coins(), 3000);
}

TEST_F(ShopScreensTest, ACappedThingGetsDearerUntilItIsSoldOut) {
    AddRows({{"Energy", R"([{"Name": "Day", "Type": "Energy24", "MaxPurchases": 2, "NeedGems": true, "Price": 10}])"}});
    SetMoney(0, 100);
    SceneObject* card = ShopBaseGUI::MakeCard("Container_Energy_Shop", *m_root->Child("UI Root"));
    card->Require<ShopEnergyConfigurer>().SetConfig("Day", &Page());
    for (const int gemsLeft : {90, 70, 70}) {
        Wait(0.6);
        Tap(*card, "Energy_24/Item_On/Button_Buy");
        EXPECT_EQ(Player().Gems(), gemsLeft);
    }
    EXPECT_EQ(PopUpText(), engine::Localized("K_ReachedMaxPurchases"));

    OvGameManager::Required().selectedProfile = 1;
    Shop().LoadDailyPurchasedItems(1);
    EXPECT_EQ(Shop().FindComprable("Day")->Price(), 10) << "another career starts anew";
    OvGameManager::Required().selectedProfile = 0;
    Shop().LoadDailyPurchasedItems(0);
    EXPECT_TRUE(Shop().ReachedMaxPurchases("Day"));
    EXPECT_EQ(Shop().FindComprable("Day")->Price(), 30);
}

TEST_F(ShopScreensTest, ABoughtDrinkRisesFromItsOwnView) {
    SetMoney(0, 100);
    SceneObject* card = ShopBaseGUI::MakeCard("Container_SkillsRelations_Shop", *m_root->Child("UI Root"));
    card->Require<ShopSkillDrinkConfigurer>().SetConfig("DrinkSocial", &Page());
    Tap(*card, "Relations/Item_On/Button_Buy");
    EXPECT_TRUE(card->Child("Relations/Item_Tween")->IsActive());
}

TEST_F(ShopScreensTest, ABadRowLosesOnlyItself) {
    const ExpectedLog type("unknown energy type"), name("without a name of its own"), table("Agent is no list");
    AddRows(
        {{"Energy", R"([{"Name": "Odd", "Type": "energyfull"}, {"Name": "Fine", "Type": "EnergyFull"}])"},
         {"Agent", "[{"},
         {"Coins", R"([{"Price": 1}, {"Name": "Phone", "Price": 1}, {"Name": "Heap", "Price": "7", "Amount": "x"}])"}});
    EXPECT_EQ(name.Count(), 2);
    EXPECT_FALSE(Shop().FindComprable("Odd"));
    EXPECT_TRUE(Shop().FindComprable("Fine"));
    EXPECT_EQ(Shop().FindComprable("Phone")->ItemType(), Comprable::LUXURY);
    EXPECT_EQ(Shop().GetCoins().At("Heap")->Price(), 7);
    EXPECT_EQ(Shop().GetCoins().At("Heap")->Amount(), 0);
}

TEST_F(ShopScreensTest, TabsAndFilters) {
    Page().UpdateSelectedTab();
    EXPECT_EQ(Page().GetCurrentTabSelected(), ShopGUI::ShopTab::DRINKS);
    Page().SetCoinsTabSelected();
    EXPECT_EQ(Page().GetCurrentTabSelected(), ShopGUI::ShopTab::DRINKS) << "too soon after the other tab";
    Page().CenterOnCoins();
    EXPECT_EQ(Page().GetCurrentTabSelected(), ShopGUI::ShopTab::COINS) << "the plus beside his coins leads there";
    Wait(0.8);
    Page().SetResourcesTabSelectedWithNoFilter();
    const int all = Table("Resources").ChildCount();
    Page().PopulateTrainerFilter();
    EXPECT_EQ(Table("Resources").ChildCount(), 3);
    Wait(0.8);
    Page().SetCoinsTabSelected();
    EXPECT_FALSE(Table("Resources").IsActive());
    EXPECT_TRUE(Table("Coins").IsActive());
    Wait(0.8);
    Page().SetResourcesTabSelected();
    EXPECT_EQ(Table("Resources").ChildCount(), 3) << "the filter stays";
    Wait(0.8);
    Page().SetCoinsTabSelected();
    Wait(0.8);
    Page().SetResourcesTabSelectedWithNoFilter();
    EXPECT_EQ(Table("Resources").ChildCount(), all);
    Player().SetLevel(2);
    Player().SaveData();
    Wait(0.02);
    EXPECT_NE(Table("Resources").ChildCount(), all) << "a new level has other boots";
    Wait(0.8);
    Page().SetLuxuryTabSelected();
    EXPECT_TRUE(m_root->Descendant("Tab_Trainer")->IsActive()) << "its filters are seen until their bar has closed";
}

TEST_F(ShopScreensTest, TheFreeRefillIsOfferedOnce) {
    Player().AddEnergyPieces(-17);
    for (const bool isOffered : {true, false}) {
        EnergyPurchaseGUI::ShowForMatch({});
        Wait(0.1);
        const SceneObject& panel = EnergyPurchaseGUI::Required().Object();
        EXPECT_EQ(panel.Child("Container_FirstTimeNotSummoned")->IsActive(), isOffered);
        Tap(panel, "Container_Base/Base_Center/Button_Cancel");
    }
}

TEST_F(ShopScreensTest, EnergyIsSoldOverTheMenu) {
    SetMoney(0, 100);
    Player().AddEnergyPieces(-17);
    int closed = 0;
    EnergyPurchaseGUI::ShowForMatch([&] { ++closed; });
    EnergyPurchaseGUI::ShowEnergyPurchasePanel([&] { closed += 10; });  // it is open
    Wait(0.1);
    const SceneObject* panel = &EnergyPurchaseGUI::Required().Object();
    EXPECT_TRUE(panel->Descendant("Container_Energy_Shop_Table")->GetInChildren<ShopEnergyConfigurer>(false));
    Tap(*panel, "Container_FirstTimeNotSummoned/ButtonHaveEnergy");
    EXPECT_EQ(closed, 1);
    EXPECT_TRUE(Player().HasMaxEnergy());
    EXPECT_FALSE(EnergyPurchaseGUI::Instance());

    Player().AddEnergyPieces(-17);
    EnergyPurchaseGUI::ShowForMatch({});
    Wait(0.1);
    panel = &EnergyPurchaseGUI::Required().Object();
    EXPECT_FALSE(panel->Child("Container_FirstTimeNotSummoned")->IsActive()) << "for free only once";
    Tap(*panel->Child("Container_Base/Container_RefillEnergy/Table/Container_Energy_Shop_Table")->ChildAt(1),
        "Energy_Full/Item_On/Button_Buy");
    EXPECT_FALSE(EnergyPurchaseGUI::Instance());
    EXPECT_TRUE(Player().HasMaxEnergy());
    EXPECT_EQ(Player().Gems(), 88);

    Player().AddEnergyPieces(-2);
    EnergyPurchaseGUI::ShowEnergyPurchasePanel();
    Wait(0.1);
    Player().AddEnergyPieces(2);  // it came back meanwhile
    Wait(0.02);
    EXPECT_TRUE(EnergyPurchaseGUI::Required().Child("Container_Base/Container_FullEnergy")->IsActive());
}

TEST_F(ShopScreensTest, WastedDrinksAreRefused) {
    SetMoney(0, 100);
    Player().AddEnergyPieces(-3);  // less than a match takes, and it comes back by itself
    Page().SetDrinksTabSelected();
    Tap(*m_root->Descendant("Container_Energy_Shop_Table")->ChildAt(1), "Energy_Full/Item_On/Button_Buy");
    EXPECT_EQ(PopUpText(), engine::Localized("K_FullEnergy"));
    EXPECT_EQ(Player().Gems(), 100);
}

TEST_F(ShopScreensTest, ALightningDrinkGivesPointsToShareOut) {
    SetMoney(0, 100);
    Page().SetDrinksTabSelected();
    Tap(*m_root->Descendant("Container_SkillsRelations_Shop_Table")->ChildAt(2), "SkillsRelations/Item_On/Button_Buy");
    Wait(0.1);
    const SceneObject* skills = &m_root->GetInChildren<TrainingSkillsPopupController>()->Object();
    const auto* next = skills->Find<engine::Button>("Panel_EnergyAddSkills/Button_Continue");
    for (int tap = 0; tap < 4; ++tap) {  // one more than there are points
        EXPECT_EQ(next->IsInteractive(), tap == 3);
        Tap(*skills, "Panel_EnergyAddSkills/Container_Skill_Vision/Button_Add");
    }
    EXPECT_EQ(The<HabilidadesMNG>().GetVisionWithoutItems(), 3);
    Tap(*skills, "Panel_EnergyAddSkills/Button_Continue");
    Wait(0.1);
    const float before = The<RelacionesMNG>().Fans();
    const SceneObject& relations = m_root->GetInChildren<SocialRelationsPopupController>()->Object();
    Tap(relations, "Panel_EnergyAddSocialRelations/Container_Social_Fans/Button_Add");
    EXPECT_EQ(The<RelacionesMNG>().Fans(), before + 5);
    EXPECT_FALSE(relations.Find<engine::Button>("Panel_EnergyAddSocialRelations/Container_Social_Sponsors/Button_Add")
                     ->IsInteractive())
        << "he has none yet";
}

TEST_F(ShopScreensTest, ACharmDrinkStartsWithWhoCouldLikeHimBetter) {
    SetMoney(0, 100);
    Player().SetConvocadoSeleccion(true);
    auto& relations = The<RelacionesMNG>();
    for (const char* key : {RelacionesMNG::COACH, RelacionesMNG::TEAM, RelacionesMNG::FANS})
        relations.IncrementarRelacion(key, 100);
    Page().SetDrinksTabSelected();
    Tap(*m_root->Descendant("Container_SkillsRelations_Shop_Table")->ChildAt(1), "Relations/Item_On/Button_Buy");
    Wait(0.1);
    const SceneObject& popup = m_root->GetInChildren<SocialRelationsPopupController>()->Object();
    EXPECT_FALSE(popup.Find<engine::Button>("Panel_EnergyAddSocialRelations/Button_Continue")->IsInteractive())
        << "it would throw away all points";
}

TEST_F(ShopScreensTest, OneBoosterIsEquipped) {
    SetMoney(0, 100);
    Page().SetDrinksTabSelected();
    const auto view = [&](int card) -> SceneObject& {
        return *m_root->Descendant("Container_Table_Xp_Booster")->ChildAt(card)->Child("Booster_XP/Item_On");
    };
    Tap(view(0), "Button_Buy");
    Wait(0.6);
    Tap(view(1), "Button_Buy");
    Wait(0.02);
    EXPECT_TRUE(view(0).Child("Button_Equip")->IsActive());
    EXPECT_TRUE(view(1).Child("Button_Equiped")->IsActive());
    Tap(view(0), "Button_Equip");
    Wait(0.02);
    EXPECT_TRUE(view(0).Child("Button_Equiped")->IsActive());
    EXPECT_TRUE(view(1).Child("Button_Equip")->IsActive());
    EXPECT_EQ(Player().XPBoosterEquipped()->NameBooster, "BoosterXPx1");
    Player().AddNewXPBooster("BoosterXPx4");  // a crate held it
    Wait(0.1);
    EXPECT_TRUE(view(0).Child("Button_Equip")->IsActive());
    EXPECT_TRUE(view(2).Child("Button_Equiped")->IsActive());
    EXPECT_EQ(ShopXPBoosterConfigurer::GetNameBoosterByIncrement(4), "Booster_Xp_Big");
    EXPECT_EQ(ShopXPBoosterConfigurer::GetNameBoosterByIncrement(3), "");
    Player().SetLevel(20);
    Player().SaveData();
    Wait(0.02);
    EXPECT_FALSE(view(2).IsActive()) << "nothing left to learn";
}

TEST_F(ShopScreensTest, LuxuryIsBoughtAndRepaired) {
    SetMoney(5000, 0);
    Page().SetLuxuryTabSelected();
    const SceneObject& info = *m_root->Descendant("Container_Item_Info");
    const SceneObject& phone = *m_root->Descendant("ScrollView_Items")->Child("Table/Phone");
    EXPECT_TRUE(phone.Child("Unlock")->IsActive());
    Tap(info, "Button_Buy");
    Wait(0.02);
    EXPECT_EQ(Player().Coins(), 4000);
    EXPECT_TRUE(info.Child("Button_Buy/Label_Txt")->IsActive());
    EXPECT_FALSE(m_root->Descendant("Container_RepairAll")->IsActive());
    for (int day = 0; day < 30; ++day) The<LujoMNG>().RestarJornada();
    Wait(0.02);
    EXPECT_TRUE(m_root->Descendant("ScrollView_Items")->Child("Table/Phone/Repair")->IsActive());
    EXPECT_EQ(info.Find<Label>("Button_Buy/Label_Price")->Text(), std::to_string(The<LujoMNG>().GetRepairAllCost()));
    const SceneObject& repairAll = *m_root->Descendant("Container_RepairAll");
    for (const bool shown : {false, true}) {
        Tap(*m_root->Descendant("Toggle_Luxury_Outfit"), "");
        EXPECT_EQ(repairAll.IsActive(), shown) << "it belongs to the goods, not to his looks";
    }
    Tap(repairAll, "");
    Wait(0.02);
    EXPECT_TRUE(info.Child("Button_Buy/Label_Txt")->IsActive());
}

TEST_F(ShopScreensTest, WhoIsAskedToBuyALuxurySeesTheCheapestThatHeLacks) {
    SetMoney(50'000, 0);
    auto& luxury = The<LujoMNG>();
    for (const auto* gadget : Shop().GetLuxuryByType(LuxuryType::GADGET)) luxury.RegalarItem(gadget->Name());
    Page().ShowLuxury(luxury.FindAffordable());
    const SceneObject& info = *m_root->Descendant("Container_Item_Info");
    EXPECT_TRUE(m_root->Descendant("ScrollView_Items")->Child("Table/Gym_Weight/Selected")->IsActive());
    Tap(info, "Button_Buy");
    EXPECT_TRUE(luxury.IsOwned(luxury.Find("Gym_Weight")));
}

TEST_F(ShopScreensTest, TheShopOverOtherScreensSellsWhatTheyNeed) {
    int closed = 0;
    auto* shop = ShopPopUpGUI::Open();
    shop->SetResourcesTabEnabled([&] { ++closed; });
    Wait(0.1);
    const SceneObject& tabs = *shop->Child("Panel_ShopPopup/Container_Shop/Container_Shop_Tabs");
    EXPECT_FALSE(tabs.Child("Tab_Drinks")->IsActive());
    const SceneObject& list = *tabs.Child("ScrollView/Table_Resources");
    ASSERT_GT(list.ChildCount(), 0);
    for (const SceneObject* card : list.Children()) {
        EXPECT_TRUE(card->Get<ShopBootsConfigurer>());
        EXPECT_FALSE(card->Child("Button_TryIt")->IsActive()) << "that would leave the other screen";
    }
    shop->ClosePopUp();
    EXPECT_EQ(closed, 1);
    SetMoney(0, 100);
    shop = ShopPopUpGUI::Open();
    shop->SetDrinksTabEnabled({});
    Wait(0.1);
    for (int tap = 0; tap < 2; ++tap)
        Tap(*shop->Object().Descendant("Container_Energy_Shop_Table")->ChildAt(2), "Energy_24/Item_On/Button_Buy");
    EXPECT_EQ(Player().Gems(), 40);
    shop->ClosePopUp();

    ShopPopUpGUI::Open()->SetCoinsTabEnabled({});
    Wait(0.1);
    EXPECT_EQ(m_root->GetInChildren<ShopPopUpGUI>()->GetCurrentTabSelected(), ShopGUI::ShopTab::COINS);
}

}  // namespace kickvane
