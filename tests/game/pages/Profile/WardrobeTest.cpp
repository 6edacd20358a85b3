#include <set>

#include "engine/core/Clock.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Texture.h"
#include "engine/host/Host.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprites.h"
#include "game/career/Player/UserProfileData.h"
#include "game/pages/Profile/AppearancePageGUI.h"
#include "game/pages/Profile/UIDragRotateObject.h"
#include "game/pitch/Avatar/AppearanceItems.h"
#include "game/pitch/Avatar/Avatar3DMNG.h"
#include "game/pitch/Avatar/PlayerPhoto.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"
#include "tests/game/CareerTest.h"

namespace kickvane {
namespace {

using engine::Label;
using engine::SceneObject;
using enum AppearanceElement;

// A career with the wardrobe open over it.
class WardrobeTest : public CareerTest {
protected:
    WardrobeTest() { OpenWardrobe(); }
    void OpenWardrobe() {
        m_root = engine::Template::FromText(R"(<template name="Menu_ROOT">
            <object name="UI Root"><Page/><use template="Assets/ArtRes/Prefabs/Menus/ShopOutfit"/></object></template>)")
                     ->Instantiate();
        Page().Open();
        Wait(0.6);
    }
    static void Wait(double seconds) { CareerGame::Frames(static_cast<int>(seconds * 60 + 0.5)); }
    AppearancePageGUI& Page() const { return *m_root->GetInChildren<AppearancePageGUI>(); }
    void Tap(const std::string& button) const {
        Page().Object().Descendant(button)->Get<engine::Button>()->Tapped();
        Wait(0.6);
    }
    SceneObject& Footballer() const { return *m_root->Descendant("PlayerModelEdit"); }
    static UserProfileData& Look() { return Player().GetUserProfileData(); }
    static void SetMoney(int coins, int gems) {
        Player().AddCoins(coins - Player().Coins());
        Player().AddGems(gems - Player().Gems());
    }
    // What the footballer shows: "Item:Pelo01 Item:Gorra02 …"
    std::set<std::string> Worn() const {
        std::set<std::string> worn;
        for (const engine::Renderer* mesh : Footballer().GetAllInChildren<engine::Renderer>(false))
            if (mesh->Name().starts_with("Item:")) worn.insert(mesh->Name().substr(5));
        return worn;
    }
    SceneObject* m_root = nullptr;
};

TEST_F(WardrobeTest, ThingsAreOnSaleByLevelLikesAndWhereTheyComeFrom) {
    struct Case {
        const char* item;
        AppearanceElement element;
        int level;
        ItemState state;
    };
    AppearanceItems items;
    for (const Case& one : {Case{"Pelo01", HairStyle, 1, ItemState::Equipped},  // worn
                            Case{"Pelo02", HairStyle, 1, ItemState::Bought},    // free
                            Case{"Pelo04", HairStyle, 4, ItemState::Locked},    // sold from level 5 on
                            Case{"Pelo04", HairStyle, 5, ItemState::Unlocked},
                            Case{"Gorra01", Accesories, 20, ItemState::Locked},        // only in crates
                            Case{"EquipacionSpain", Shirt, 20, ItemState::Locked}}) {  // only in events
        while (Player().Level() < one.level) Player().AddExperience(100000, "a test");
        items.LoadAppearanceItems();
        const AppearanceShopItem* item = items.GetShopItem(one.item, one.element);
        ASSERT_TRUE(item) << one.item;
        if (Player().Level() == one.level || one.level == 20) EXPECT_EQ(item->State, one.state) << one.item;
    }
    Look().BoughtItems.push_back("Gorra01");
    Look().UpdateBoughtItems();
    items.LoadAppearanceItems();
    EXPECT_EQ(items.GetShopItem("Gorra01", Accesories)->State, ItemState::Bought);
    EXPECT_EQ(items.GetShopItemsFromType(Number).size(), 11U);

    const auto hats = items.Shelf(Accesories);
    EXPECT_EQ(hats[0]->ItemName, AppearanceShopItem::None);
    EXPECT_EQ(hats[1]->ItemName, "Gorra01") << "what he owns comes first";
    for (const AppearanceShopItem* shirt : items.Shelf(Shirt))
        EXPECT_FALSE(AppearanceItems::IsEquipacion(shirt->ItemName));

    Look().Hat = "Of another version";
    Look().UpdateBoughtItems();
    items.LoadAppearanceItems();
    EXPECT_EQ(items.Worn(Accesories)->ItemName, AppearanceShopItem::None);
}

TEST_F(WardrobeTest, EverythingInTheCatalogueHasAModelAPictureAndAName) {
    for (const auto& [name, item] : Shop().GetAppearance()) {
        const std::string id = item->SpriteName();
        EXPECT_TRUE(engine::Sprites::Has("Item_C_" + id)) << id;
        if (item->Category() == Tattoo) {
            EXPECT_NE(Avatar3DMNG::GetTattooTexture(id, true), Avatar3DMNG::GetTattooTexture(" ", true)) << id;
            continue;
        }
        Avatar3DMNG::Required().Change(Footballer(), item->Category(), id);
        const auto worn = Worn();
        EXPECT_TRUE(worn.contains(id) || id.contains("Y") || id == "GorraAtrasGafas") << id;
    }
}

TEST_F(WardrobeTest, HatsHideHairAndGiveItBack) {
    Avatar3DMNG& avatars = Avatar3DMNG::Required();
    avatars.ChangeHair(Footballer(), "Pelo03");
    avatars.ChangeFacialHair(Footballer(), "Barba01");
    const auto shows = [&](const char* hat, bool hair, bool beard, bool fringe) {
        avatars.ChangeHat(Footballer(), hat);
        const auto worn = Worn();
        EXPECT_EQ(worn.contains("Pelo03") || worn.contains("Pelo04"), hair) << hat;
        EXPECT_EQ(worn.contains("Barba01"), beard) << hat;
        EXPECT_EQ(worn.contains("PeloGorro"), fringe) << hat;
    };
    shows("Gorra02", false, true, true);
    shows("Gafas02", true, true, false);
    shows("GorraYCascos", false, true, true);
    shows("GorroBarbaTrevolan", false, false, true);
    avatars.ChangeHair(Footballer(), "Pelo06");
    EXPECT_TRUE(Worn().contains("PeloGorroLargo")) << "long hair comes out below the hat";
    avatars.ChangeHair(Footballer(), "Pelo03");
    shows("GorroMascaraPorvesk", false, false, false);
    avatars.ChangeHair(Footballer(), "Pelo04");
    EXPECT_FALSE(Worn().contains("Pelo04")) << "a new hair style waits below the mask";
    shows(" ", true, true, false);
    EXPECT_TRUE(Worn().contains("Pelo04"));
    avatars.ChangeFacialHair(Footballer(), "Bigote02");
    EXPECT_FALSE(Worn().contains("Bigote02"));
}

TEST_F(WardrobeTest, HeTriesOnBuysWearsAndKeepsIt) {
    SetMoney(20000, 0);
    Tap("Button_Tshirt");
    Tap("CamisetaCorta01");
    EXPECT_TRUE(Worn().contains("CamisetaCorta01"));
    EXPECT_EQ(Look().Shirt, "CamisetaTirantes02") << "only tried on";
    Tap("Button_Buy");
    EXPECT_EQ(Look().Shirt, "CamisetaCorta01");
    EXPECT_LT(Player().Coins(), 20000);
    const int coins = Player().Coins();
    Tap("CamisetaTirantes01");
    Tap("Button_Buy");
    EXPECT_EQ(Look().Shirt, "CamisetaTirantes01");
    EXPECT_EQ(Player().Coins(), coins) << "his own things cost nothing";

    Tap("Button_Dorsal");
    const int number = Player().TShirtNumber(), other = number == 9 ? 8 : 9;
    Tap(std::to_string(other));
    EXPECT_EQ(Player().TShirtNumber(), number) << "only tried on";
    Tap("Button_Buy");
    EXPECT_EQ(Player().TShirtNumber(), other);

    Restart();
    EXPECT_EQ(Look().Shirt, "CamisetaTirantes01");
    EXPECT_TRUE(Look().HasBought("CamisetaCorta01"));
    EXPECT_EQ(Player().TShirtNumber(), other);
    EXPECT_TRUE(Look().HasBought(std::to_string(number))) << "the first number is his too";
}

TEST_F(WardrobeTest, TattoosAppearOnceHeHasWonOne) {
    Tap("Button_Body");
    EXPECT_FALSE(Page().Object().DescendantOptional("Tattoo_02"));
    Look().BoughtItems.push_back("Tattoo_02");
    Look().UpdateBoughtItems();
    Page().Open();
    Tap("Button_Body");
    Tap("Tattoo_02");
    Tap("Button_Buy");
    EXPECT_EQ(Look().Tattoo, "Tattoo_02");
    Tap(AppearanceShopItem::None);
    Tap("Button_Buy");
    EXPECT_EQ(Look().Tattoo, " ");
}

TEST_F(WardrobeTest, GemsPayForMissingCoins) {
    SetMoney(480, 50);
    Tap("Button_Dorsal");
    const std::string number = Player().TShirtNumber() == 9 ? "8" : "9";
    Tap(number);
    Tap("Button_Buy");
    EXPECT_EQ(Player().Coins(), 480) << "nothing is taken before he agrees";
    const SceneObject* popup = OvPopUpMNG::Required().CurrentPopUp();
    ASSERT_TRUE(popup);
    popup->Descendant("Button_Buy_Gems")->Get<engine::Button>()->Tapped();
    Wait(0.6);
    EXPECT_EQ(Player().Coins(), 0);
    EXPECT_LT(Player().Gems(), 50);
    EXPECT_TRUE(Look().HasBought(number));
}

TEST(UIDragRotateObject, TurnsWithTheFingerAndRollsOut) {
    engine::Scenes::Reset();
    const auto turned = [](const char* fields) {
        SceneObject* root = engine::Template::FromText(std::string(R"(<template name="Root"><object name="Figure"/>
            <widget name="Area" size="100 100"><UIDragRotateObject )") +
                                                       fields + "/></widget></template>")
                                ->Instantiate();
        auto* drag = root->GetInChildren<UIDragRotateObject>();
        drag->SetTarget(root->Child("Figure"));
        drag->OnPress(true);
        drag->OnDrag({512, 0});
        drag->OnPress(false);
        engine::Clock::BeginFrame(0.1);
        drag->OnLateFrame();
        return root->Child("Figure")->Rotation().EulerAngles();
    };
    const engine::Vector3 plain = turned("");
    EXPECT_NEAR(plain.x, 0.5F, 0.001F);
    EXPECT_NEAR(plain.y, 359.5F, 0.001F);
    const engine::Vector3 upright = turned(R"(scale="100 0 0" RestrictX="true" RestrictZ="true")");
    EXPECT_NEAR(upright.x, 0, 0.001F);
    EXPECT_NEAR(upright.y, 310, 0.01F);
    EXPECT_LT(turned(R"(scale="100 0 0" RestrictX="true" dragEffect="Momentum")").y, 309);
}

TEST_F(WardrobeTest, HisPhotoFollowsHisLooks) {
    const engine::Host host({.width = 64, .height = 64, .window = false});
    std::set<engine::Pixels> photos;
    const auto look = [&] {
        const auto photo = PlayerPhoto::Required().Picture();
        Wait(0.1);
        photos.insert(photo->Read().pixels);
    };
    look();
    Look().FacialHairStyle = "Barba01";
    look();
    Look().HairColor = "color1";
    look();
    Look().Hat = "GorroLana01";
    look();
    EXPECT_EQ(photos.size(), 4U);
    Look().Shoes = "Zapatillas02";
    look();
    EXPECT_EQ(photos.size(), 4U) << "his shoes aren't in it";
}

}  // namespace
}  // namespace kickvane
