#include <fmt/format.h>

#include "engine/audio/AudioDevice.h"
#include "engine/core/BesideWork.h"
#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/graphics/Screen.h"
#include "engine/host/Host.h"
#include "engine/input/Input.h"
#include "engine/scene/Runtime.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/Page.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprites.h"
#include "engine/ui/TextureView.h"
#include "engine/ui/Tween.h"
#include "game/career/Achievements/LogrosMNG.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/UtilsGUI.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Relations/SocialRelationNotificationUtil.h"
#include "game/career/Rewards/DailyRewardMNG.h"
#include "game/career/Rewards/Rewards.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Shop/BebidasMNG.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/career/World/CompetitionIds.h"
#include "game/pages/Challenges/ChallengeGUI.h"
#include "game/pages/Challenges/ChallengeGUIPopup.h"
#include "game/pages/Challenges/ChallengePopupInfo.h"
#include "game/pages/Competitions/CompetitionsGUI.h"
#include "game/pages/Competitions/PreMatchClasificationGUI.h"
#include "game/pages/Guide/HelpMNG.h"
#include "game/pages/Guide/TutorialGuide.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Menu/ContainerHomeGUI.h"
#include "game/pages/Menu/ContainerMainNavGUI.h"
#include "game/pages/Menu/MainNavigationGUI.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/pages/Navigation/LoadingScreen.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"
#include "game/pages/Navigation/MenuNews.h"
#include "game/pages/Navigation/OvFadePopUpMNG.h"
#include "game/pages/Profile/PersonalizationPanelGUI.h"
#include "game/pages/Relations/ContainerSocialGUI.h"
#include "game/pages/Rewards/AchievementsGUI.h"
#include "game/pages/Rewards/RewardsGUI.h"
#include "game/pages/Rewards/RewardsPanel.h"
#include "game/pages/Shop/EnergyPurchaseGUI.h"
#include "game/pages/Shop/ShopBootsConfigurer.h"
#include "game/pages/Shop/ShopGUI.h"
#include "game/pages/Tactics/TacticBoostersGUI.h"
#include "game/pages/Training/ContainerTrainingGUI.h"
#include "game/system/Saving/SeasonKeys.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/system/Saving/ShopKeys.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/Parts/LockScreen.h"
#include "game/widgets/PopUps/GenericBarPopupConfigurer.h"
#include "tests/game/pages/Menu/MenuTest.h"
#include "tests/support/ExpectedLog.h"

namespace kickvane {
namespace {

using engine::Label;
using engine::SceneObject;

class MainMenuTest : public MenuTest {
protected:
    static MainNavigationGUI& Navigation() { return *Menu().GetMainNavigationGUI(); }
    static SceneObject& At(const std::string& path) { return *Navigation().Child("Panel_MainNav/" + path); }
    static SceneObject& Home(const std::string& path) { return At("ScrollView/Table/Container_Home/" + path); }
    static std::string Text(SceneObject& object) { return object.Get<Label>()->Text(); }
    static void Tap(SceneObject& object) {
        fingers::Tap(object);
        Wait(0.05);
    }
    // Whether or not he has seen them.
    static void TapOnCoinsAtOnce() {
        fingers::Press(At("Container_HUD/Container_Coin").Get<engine::Widget>()->PageRect().Centre());
        fingers::Lift();
    }
    static std::string PopUpText(const char* label = "Label_Txt") {
        const auto* popup = OvPopUpMNG::Required().CurrentPopUp();
        return popup ? popup->Find<Label>(std::string("Container_Base/") + label)->Text() : "";
    }
    static std::string PopUpTitle() { return PopUpText("Title/Label_Title"); }
    // The view from which his next match begins.
    static SceneObject& OpenMap() {
        auto& preMatch = PreMatchClasificationGUI::Required();
        preMatch.ShowPanel();
        Wait(1.5);
        Tap(*preMatch.Object().Descendant("Container_Pre_Clasification")->Child("Button_Continue"));
        Wait(1);
        return *preMatch.Object().Descendant("Container_Activate");
    }
};

TEST_F(MainMenuTest, PagesFollowBarAndFinger) {
    EXPECT_EQ(Navigation().CurrentSelectedContainer(), MainNavContainer::None) << "the first page is only shown";
    const auto middle = [](const char* page) {
        return At(std::string("ScrollView/Table/") + page).Get<engine::Widget>()->PageRect().Centre().x;
    };
    Tap(At("Container_MainNav/Container_Resp/Button_Social"));
    EXPECT_EQ(Navigation().CurrentSelectedContainer(), MainNavContainer::SOCIAL) << "at once";
    Wait(0.35);  // a quick hand swipes on
    EXPECT_NEAR(middle("Container_Social"), 0, 1);
    fingers::Drag({-200, 0}, {200, 0}, 6);
    Wait(1);
    EXPECT_EQ(Navigation().CurrentSelectedContainer(), MainNavContainer::TRAINING);
    EXPECT_NEAR(middle("Container_Training"), 0, 1);
    EXPECT_TRUE(At("Container_MainNav/Grid_Scrolling_Dots/Dot_02_Base/Dot_02_On").IsActive());
    EXPECT_FALSE(At("Container_MainNav/Grid_Scrolling_Dots/Dot_03_Base/Dot_03_On").IsActive());
    EXPECT_EQ(At("Container_MainNav/Container_Resp/Button_Training").Get<engine::Widget>()->Width(), 296);

    // The menu goes while a page is on its way.
    Tap(At("Container_MainNav/Container_Resp/Button_Shop"));
    Menu().DeactivateMainNavPanel();
    Wait(0.5);
    Menu().ShowMainNavPanel(true);
    Wait(1);
    EXPECT_NEAR(middle("Container_Shop"), 0, 1);
    fingers::Drag({-200, 0}, {200, 0}, 6);
    Wait(1);
    EXPECT_EQ(Navigation().CurrentSelectedContainer(), MainNavContainer::SOCIAL) << "it can still be swiped";

    // He is led to another page while he drags this one.
    fingers::Press({-200, 0});
    fingers::Move({0, 0});
    Navigation().CenterOnTab(MainNavContainer::HOME);
    fingers::Lift();
    Wait(1);
    EXPECT_NEAR(middle("Container_Home"), 0, 1);
    EXPECT_FALSE(Navigation().IsDraggingPanel());
}

TEST_F(MainMenuTest, ExperienceCountsUpIntoANewLevel) {
    const auto shown = [] {
        const std::string text = Text(At("Container_HUD/Container_Level/Progress_Bar/Label_Num"));
        return engine::ToInt(text.substr(0, text.find('/')));
    };
    Player().AddExperience(Player().getMaxExperience() - 5, "");
    Wait(5);
    ASSERT_GT(shown(), 15);
    Player().AddExperience(15, "");
    for (int frame = 0; frame < 5; ++frame) {
        Wait(0.05);
        EXPECT_LE(shown(), 10);
    }
    Wait(5);
    EXPECT_EQ(shown(), 10);
}

TEST_F(MainMenuTest, HelpExplainsThePageThatIsShown) {
    SceneObject& help = *Menu().Object().Child("UI Root/HelpGUI/Panel_Help");
    const auto shown = [&] {
        std::string names;
        for (const SceneObject* panel : help.Children())
            if (panel->IsActive()) names += panel->Name().substr(std::string("Container_Help_").size()) + " ";
        return names;
    };
    SceneObject& questionMark = At("Container_HUD/Container_Info_Settings/Button_Info");
    Tap(questionMark);
    Wait(0.5);
    EXPECT_EQ(shown(), "HUD Home MainNav ");
    for (const auto& [panel, thing] : {std::pair{"HUD", "Coins"}, {"Home", "Agent"}, {"MainNav", "Shop"}}) {
        Tap(*help.Child(fmt::format("Container_Help_{}/Buttons/Help_{}/Button_Help_Allover/Button", panel, thing)));
        Wait(0.5);
        ASSERT_EQ(PopUpText(), engine::Localized(fmt::format("K_Help_{}_{}", panel, thing)));
        OvPopUpMNG::Required().CurrentPopUp()->Find<engine::Button>("Container_Base/Button_Close")->Tapped();
        Wait(0.5);
        EXPECT_EQ(PopUpText(), "");
    }
    fingers::Tap({0, -250});
    Wait(0.1);
    EXPECT_EQ(shown(), "") << "a tap beside the buttons closes it";
    Tap(questionMark);
    for (int tap = 0; tap < 2; ++tap) {
        fingers::Tap(At("Container_MainNav/Button_Play"));
        Wait(1);
    }
    EXPECT_EQ(PopUpText() + shown(), "") << "and so does one beside a text";

    const std::string tabs = "Container_MainNav/Container_Resp/Button_", home = "ScrollView/Table/Container_Home/";
    const std::pair<std::string, const char*> ways[] = {
        {tabs + "Social", "HUD MainNav Social "},
        {tabs + "Training", "HUD MainNav Skills "},
        {"ScrollView/Table/Container_Training/Container_Skills/Container_Skill_Power/Button_Train",
         "HUD Skill_Training "},
        {"Container_TrainingLevels/Bottom/Button_Prev", "HUD MainNav Skills "},
        {tabs + "Shop", "HUD MainNav Shop "},
        {tabs + "Home", "HUD Home MainNav "},
        {home + "Container_State/Button_Achiv", ""},
        {"AchievementsGUI/Panel_Achievements/Bottom/Button_Prev", "HUD Home MainNav "},
        {home + "Container_State/Button_Event", "HUD Event "},
        {"EventsGUI/Panel_Events/Bottom/Button_Prev", "HUD Home MainNav "},
    };
    for (const auto& [button, explained] : ways) {
        Tap(At(button));
        Wait(1.5);
        Tap(questionMark);
        EXPECT_EQ(shown(), explained) << button;
        The<HelpMNG>().HideHelp();
    }
}

TEST_F(MainMenuTest, HelpPointsAtWhatHeSeesOfAList) {
    Tap(Home("Container_State/Button_Event"));
    Wait(1.5);
    fingers::Drag({0, -400}, {0, 0}, 20);
    Tap(At("Container_HUD/Container_Info_Settings/Button_Info"));
    Wait(1);
    const auto place = [](const SceneObject& thing) { return thing.Get<engine::Widget>()->PageRect(); };
    const engine::Rect seen = place(At("EventsGUI/Panel_Events/Container_Scroll_Events/ScrollView"));
    for (const char* mark : {"Time", "Wins", "Entry"}) {
        const SceneObject& button = *Menu().Object().Child(
            fmt::format("UI Root/HelpGUI/Panel_Help/Container_Help_Event/Buttons/Help_{}/Button_Help_Allover", mark));
        const engine::Rect there = place(*button.Child("Button"));
        EXPECT_TRUE(button.IsActive() && there.y > seen.y && there.y + there.height < seen.y + seen.height) << mark;
    }
}

TEST_F(MainMenuTest, WhatIsOpenFollowsTheWindowsShape) {
    engine::Host host({.window = false});
    engine::Screen::SetDrawsFrames(false);
    const auto resize = [&](int width, int height) {
        host.Resize(width, height);
        Wait(0.5);
    };
    const auto place = [](const SceneObject& thing) { return thing.Get<engine::Widget>()->PageRect(); };
    resize(450, 1000);
    Tap(At("Container_HUD/Container_Info_Settings/Button_Info"));
    resize(750, 1000);
    const SceneObject& help = *Menu().Object().Child("UI Root/HelpGUI/Panel_Help");
    const SceneObject& mark = *help.Child("Container_Help_Home/Buttons/Help_Agent/Button_Help_Allover/Button");
    EXPECT_NEAR(place(mark).Centre().y, place(Home("Container_Data_Bottom/Button_Agent")).Centre().y, 1);
    The<HelpMNG>().HideHelp();

    auto& guide = *Menu().Object().GetInChildren<TutorialGuide>(true);
    guide.Show(TutorialGuide::Side::Right, TutorialGuide::Height::Bottom, "Hi!", 0);
    resize(450, 1000);
    EXPECT_EQ(guide.Child("Tutorial_Girl_Right")->LocalPosition().y,
              guide.Child("Balloon_Tuto_Bottom")->LocalPosition().y);
    guide.Hide(true);

    Navigation().CenterOnAppearance();
    Wait(1.5);
    resize(750, 1000);
    const float bottom = -engine::Page::Of(mark)->SeenSize().y / 2;
    EXPECT_GT(place(*Navigation().Object().Descendant("Page_Outfit")->Child("Container_Clothes_Info/Button_Buy")).y,
              bottom);
}

TEST_F(MainMenuTest, AchievementsArePaidOnceInTheirList) {
    The<DataManager>().ClubCareerStats().Goals = 12;  // enough for more than the first step
    The<DataManager>().SavePlayerCareerStats();
    Restart();  // the game was closed right after the match
    OpenMenu();
    Wait(6);
    Tap(Home("Container_State/Button_Achiv"));
    Wait(1.5);
    SceneObject& panel = *The<AchievementsGUI>().Child("Panel_Achievements");
    SceneObject& first = *panel.Child("Container_Achievements/ScrollView/Grid")->ChildAt(0);
    EXPECT_TRUE(first.Child("Container_Collect")->IsActive()) << "waiting rewards come first";
    const int coins = Player().Coins();
    Tap(first);
    Tap(first);
    Wait(1);
    EXPECT_EQ(Player().Coins(), coins + 100) << "the second tap came too soon for the next step";
    EXPECT_TRUE(first.Child("Container_Collect")->IsActive());

    Tap(*panel.Child("Bottom/Button_Prev"));
    Wait(1);
    EXPECT_FALSE(panel.IsActive());
    EXPECT_EQ(Navigation().CurrentLocation(), MainMenu::GUILocation::HOME_MAIN);
}

TEST_F(MainMenuTest, AchievementsPromiseNoExperienceAtTheHighestLevel) {
    for (const bool isHighest : {false, true}) {
        if (isHighest) Player().SetLevel(OvValues::MAX_PLAYER_LEVEL);
        Tap(Home("Container_State/Button_Achiv"));
        Wait(1.5);
        const SceneObject& panel = *The<AchievementsGUI>().Child("Panel_Achievements");
        const SceneObject& first = *panel.Child("Container_Achievements/ScrollView/Grid")->ChildAt(0);
        EXPECT_EQ(first.Child("Container_Disable/Label_Num_03")->IsActive(), !isHighest);
        Tap(*panel.Child("Bottom/Button_Prev"));
        Wait(1);
    }
}

TEST_F(MainMenuTest, TabsShareTheBar) {
    constexpr float Width = 1000;
    SceneObject& tabs = At("Container_MainNav/Container_Resp");
    tabs.Get<engine::Widget>()->SetWidth(Width);
    const auto place = [&](int tab) { return tabs.ChildAt(tab)->LocalPosition().x; };
    const auto gap = [&](int tab) { return place(tab + 1) - place(tab); };
    auto* bar = Navigation().Get<ContainerMainNavGUI>();
    bar->ConfigureTabs(MainNavContainer::None);
    EXPECT_EQ(gap(0), gap(1));
    EXPECT_EQ(gap(1), gap(2));
    const float usual = gap(1);
    bar->ConfigureTabs(MainNavContainer::HOME);
    EXPECT_GT(gap(0), gap(1)) << "the chosen one is wider";
    EXPECT_EQ(gap(1), gap(2));
    EXPECT_LE(place(3) + usual / 2, Width / 2);
}

// Each change shows at once or begins to move in the same frame, and ends on the true number.
TEST_F(MainMenuTest, NumbersFollowTheCareer) {
    struct Row {
        const char* what;
        std::function<void()> change;
        std::string label, shown;
    };
    const std::string hud = "Container_HUD/", training = "ScrollView/Table/Container_Training/Container_Skills/",
                      social = "ScrollView/Table/Container_Social/Container_Social_Relations/";
    const int coins = Player().Coins(), gems = Player().Gems();
    const std::vector<Row> rows{
        {"coins", [] { Player().AddCoins(200'000'000); }, hud + "Container_Coin/Label",
         engine::LocalizedNumber(coins + 200'000'000)},
        {"gems", [] { Player().AddGems(7); }, hud + "Container_Gem/Label", std::to_string(gems + 7)},
        {"name",
         [] {
             Player().UpdateName("Bo");
             Player().SaveData();
         },
         hud + "Container_User/Button_User/Label_Name", "Bo"},
        {"experience", [] { Player().AddExperience(30, "test"); }, hud + "Container_Level/Progress_Bar/Label_Num",
         "30/75"},
        {"level", [] { Player().AddExperience(45, "test"); }, hud + "Container_Level/Label_Level", "2"},
        {"skill",
         [] {
             The<HabilidadesMNG>().SetHability(SkillTypes::Vision, 25);
             The<HabilidadesMNG>().OnVisionUpdatedCallback();
         },
         training + "Container_Skill_Vision/Bar/Progress_Bar/Label_Num", "50%"},
        {"a part of a skill",
         [] {
             The<HabilidadesMNG>().SetHability(SkillTypes::Tecnica, 12.3F);
             The<HabilidadesMNG>().OnTechniqueUpdatedCallback();
         },
         training + "Container_Skill_Technique/Bar/Progress_Bar/Label_Num", "25%"},
        {"relation", [] { The<RelacionesMNG>().IncrementarRelacion(RelacionesMNG::FANS, 25); },
         social + "Container_Social_Fans/Bar/Progress_Bar/Label_Num", "100%"},
    };
    for (const Row& row : rows) {
        const std::string before = Text(At(row.label));
        row.change();
        CareerGame::Frames(2);
        EXPECT_NE(Text(At(row.label)), before) << row.what << " doesn't move at once";
        Wait(5);
        const Label& label = At(row.label).Require<Label>();
        EXPECT_EQ(label.Text(), row.shown) << row.what;
        // What is cut still counts for the caret.
        const engine::Rect room = label.LocalRect();
        EXPECT_LE(label.CaretPlace(static_cast<int>(row.shown.size())).x, room.x + room.width + 1) << row.what;
    }
    Player().AddEnergyPieces(-6);
    Wait(3);
    int pieces = 0;
    for (const SceneObject* cell : At(hud + "Container_Energy_State/Progress_Bar_Energy_Heart_01/Pieces").Children())
        for (const SceneObject* piece : cell->Children())
            pieces += piece->Name().starts_with("Piece") && piece->IsActive();
    EXPECT_EQ(pieces, 14);
    EXPECT_TRUE(At("Container_EnergyRecoveryTimer").IsActive());
}

// Done are levels with all stars, but for the furthest one and the end of a group just before it.
TEST_F(MainMenuTest, LevelsOfDrillsOpenOneByOne) {
    for (int level = 1; level <= 5; ++level) The<EntrenamientoMNG>().SetEstrellasExterno(0, level, 3);
    Player().SetLevel(2);
    Tap(At("Container_MainNav/Container_Resp/Button_Training"));
    Wait(1);
    Tap(At("ScrollView/Table/Container_Training/Container_Skills/Container_Skill_Power/Button_Train"));
    Wait(1);
    const auto groups = At("Container_TrainingLevels/Container_Levels/Scroll View/Table").Children();
    ASSERT_EQ(groups.size(), 10U);
    std::string looks, locks;
    for (const SceneObject* group : groups) {
        locks += group->Child("Container_Unlock")->IsActive() ? 'x' : '-';
        for (const SceneObject* button : group->Child("Table")->Children())
            for (const char* look : {"Base_Off", "Base_On", "Base_Done"})
                if (button->Child(look)->IsActive()) looks += look[5] == 'D' ? 'D' : look[6];
    }
    EXPECT_EQ(looks, "DDDDnn" + std::string(44, 'f'));
    EXPECT_EQ(locks, "--xxxxxxxx");

    Player().AddEnergyPieces(-20);
    Tap(*groups[1]->Child("Table/Button_1"));
    Wait(0.2);
    EXPECT_EQ(PopUpText(), engine::Localized("K_NoEnergy"));
    Tap(At("Container_TrainingLevels/Bottom/Button_Prev"));
    Wait(1);
    EXPECT_FALSE(At("Container_TrainingLevels").IsActive());

    The<EntrenamientoMNG>().SetEstrellasExterno(0, 30, 3);
    Tap(At("ScrollView/Table/Container_Training/Container_Skills/Container_Skill_Power/Button_Train"));
    Wait(1);
    const SceneObject& levels = At("Container_TrainingLevels/Container_Levels/Scroll View/Table");
    EXPECT_NEAR(levels.Children()[6]->Get<engine::Widget>()->PageRect().Centre().y, 135, 30)
        << "the next level is seen";
}

TEST_F(MainMenuTest, TheFormSaysWhetherAndWhyHePlays) {
    using enum PlayerMNG::Reason;
    struct Row {
        float coach;
        int energy;
        bool forced;
        const char *state, *playBase;
        PlayerMNG::Reason reason;
    };
    constexpr std::array rows{
        Row{50, 20, false, "UpState", "Base_Green", TopForm},
        Row{50, 20, true, "MiddleState", "Base_Orange", PoorForm},
        Row{39, 20, false, "MiddleState", "Base_Orange", UnhappyCoach},
        Row{9, 20, false, "DownState", "Base_Red", UnhappyCoach},
        Row{50, 3, false, "DownState", "Base_Red", LowEnergy},
        Row{50, 4, false, "UpState", "Base_Green", TopForm},
    };
    auto& relations = The<RelacionesMNG>();
    for (const Row& row : rows) {
        relations.IncrementarRelacion(RelacionesMNG::COACH, row.coach - relations.Entrenador());
        Player().SetForzarSustituto(row.forced);
        Player().AddEnergyPieces(row.energy - Player().EnergyPieces());
        Wait(0.02);
        EXPECT_TRUE(At(std::string("Container_HUD/Container_Energy_State/Base_Soccer_State/") + row.state).IsActive())
            << row.coach;
        EXPECT_TRUE(At(std::string("Container_MainNav/Button_Play/") + row.playBase).IsActive()) << row.coach;
        EXPECT_EQ(Player().CaseSwitch(), row.reason) << row.coach;
    }
}

TEST_F(MainMenuTest, CardsShowWhoAndWhatHeHas) {
    SceneObject &trainer = Home("Container_Data_Bottom/Button_Trainer"),
                &boots = Home("Container_Data_Bottom/Button_Boots");
    EXPECT_TRUE(trainer.Child("Container_Off")->IsActive());
    The<EntrenadorPersonalMNG>().RegalarEntrenador("TrainPro", 6);
    Wait(0.02);
    EXPECT_TRUE(trainer.Child("Container_On/Star_02")->IsActive());
    EXPECT_FALSE(trainer.Child("Container_On/Star_03")->IsActive());
    EXPECT_EQ(Text(*trainer.Child("Container_On/Calendar/Label")), "6");
    The<EntrenadorPersonalMNG>().RegalarEntrenador("TrainPro", 3);
    Wait(0.02);
    EXPECT_EQ(Text(*trainer.Child("Container_On/Calendar/Label")), "9") << "more of the same";
    The<ItemsMNG>().RegaloItem("TutoBoots1", 9);
    The<ItemsMNG>().EquiparObjeto("TutoBoots1");
    The<ItemsMNG>().RegaloItem("TutoBoots1", 2);
    Wait(0.02);
    EXPECT_TRUE(boots.Child("Container_On")->IsActive());
    EXPECT_EQ(Text(*boots.Child("Container_On/Calendar/Label")), "11");
    EXPECT_FALSE(boots.Child("Notification")->IsActive());
    Tap(boots);
    EXPECT_EQ(Navigation().CurrentSelectedContainer(), MainNavContainer::SHOP);
    EXPECT_EQ(Navigation().GetShopGUI()->GetCurrentTabSelected(), ShopGUI::ShopTab::RESOURCES);
}

TEST_F(MainMenuTest, TheWarningOfAStrongRivalLeadsToWhatHelps) {
    The<HabilidadesMNG>().UpdateAbilities(0, 0, 0, 0);
    SceneObject& warning = Home("Home_Table/Container_NextMatch/Container_Message");
    const auto text = [&] {
        Wait(0.02);
        return Text(*warning.Child("Label"));
    };
    Wait(0.02);
    ASSERT_TRUE(warning.IsActive());
    EXPECT_EQ(text(), engine::Localized("K_Home_StrongRival_Train"));
    Tap(warning);
    EXPECT_EQ(Navigation().CurrentSelectedContainer(), MainNavContainer::TRAINING);

    // Whoever has won all stars but one, or has no drill left, must do without.
    auto& training = The<EntrenamientoMNG>();
    const auto winStars = [&training](int stars, int from) {
        for (int skill = 0; skill < 4; ++skill)
            for (int level = from; level <= The<HabilidadesMNG>().GetMaxSkillsAtCurrentLevel(); ++level)
                training.SetEstrellasExterno(skill, level, stars);
        The<HabilidadesMNG>().UpdateAbilities(0, 0, 0, 0);
    };
    winStars(3, 2);
    EXPECT_EQ(text(), engine::Localized("K_Home_StrongRival_Train"));
    training.SetEstrellasExterno(0, 1, 3);
    The<HabilidadesMNG>().UpdateAbilities(0, 0, 0, 0);
    EXPECT_EQ(text(), engine::Localized("K_Home_StrongRival"));

    winStars(0, 1);
    EXPECT_EQ(text(), engine::Localized("K_Home_StrongRival_Train"));
    while (The<HabilidadesMNG>().getEntrenamientosMax() > 0)
        The<HabilidadesMNG>().EntrenarHabilidad(SkillTypes::Vision, 0, 1);
    EXPECT_EQ(text(), engine::Localized("K_Home_StrongRival"));
}

TEST_F(MainMenuTest, BothSidesAreComparedSkillBySkill) {
    auto* rival = DifficultyMNG::Instance();
    rival->Calculate();
    const float sum = rival->RivalSkillsSum() * 100;
    const SceneObject& warning = Home("Home_Table/Container_NextMatch/Container_Message");
    const auto warns = [&warning](float skills) {
        The<HabilidadesMNG>().UpdateAbilities(skills / 4, skills / 4, skills / 4, skills / 4);
        Wait(0.02);
        return warning.IsActive();
    };
    EXPECT_TRUE(warns(sum - 15.5F));
    EXPECT_FALSE(warns(sum - 14.5F));
    The<TutorialManager>().SetTutorialProgress(TutorialManager::TutorialSteps::ThirdMatch, 0, false);
    EXPECT_FALSE(warns(sum - 15.5F)) << "the guide has the word";
    The<TutorialManager>().FinishTutorial();
    Wait(0.02);
    EXPECT_TRUE(warning.IsActive());

    The<HabilidadesMNG>().UpdateAbilities(12.25F, 12.75F, 50, 0.25F);
    Wait(0.02);
    const bool isHome = NextFixture()->PlayerIsLocal();
    SceneObject& panel = Home("Home_Table/Container_NextMatch/Panel_Info_Teams");
    const SceneObject& own = *panel.Child(isHome ? "Container_Data_Player_Left" : "Container_Data_Player_Right");
    EXPECT_EQ(Text(*own.Child("Base_Skill_Power/Label_Num")), "24") << "halves go to the even number";
    EXPECT_EQ(Text(*own.Child("Base_Skill_Technique/Label_Num")), "26");
    EXPECT_EQ(Text(*own.Child("Base_Skill_Total/Label_Num")), "37.50") << "of what he reads";
    const auto pointsUp = [&](const char* skill) {
        const auto* arrow = own.Child(std::string(skill) + "/Icon_Arrow/Sprite_Arrow");
        return std::abs(arrow->LocalRotation().z) < 0.01F;
    };
    EXPECT_TRUE(pointsUp("Base_Skill_FreeKicks"));
    EXPECT_FALSE(pointsUp("Base_Skill_Vision"));
    const float rivalsVision = rival->RivalSkill(SkillTypes::Vision) * 100;
    The<HabilidadesMNG>().UpdateAbilities(0, 0, 0, rivalsVision + 0.01F);
    Wait(0.02);
    EXPECT_FALSE(pointsUp("Base_Skill_Vision")) << "nobody sees who is ahead";
    The<HabilidadesMNG>().UpdateAbilities(0, 0, 0, rivalsVision + 1);
    Wait(0.02);
    EXPECT_TRUE(pointsUp("Base_Skill_Vision"));

    Tap(Home("Home_Table/Container_NextMatch/Button_Info"));
    fingers::Press(panel.Find<engine::Widget>("Base")->PageRect().Centre());
    fingers::Lift();
    EXPECT_TRUE(panel.IsActive()) << "a double tap only opens it";
    Tap(Home("Container_Data_Bottom/Button_Boots"));
    EXPECT_FALSE(panel.IsActive());
    Wait(1);
    EXPECT_EQ(Navigation().CurrentSelectedContainer(), MainNavContainer::SHOP)
        << "one touch is enough for what lies beside";
}

TEST_F(MainMenuTest, TheViewBeforeAMatchComparesBothSidesLikeTheHomePage) {
    The<HabilidadesMNG>().UpdateAbilities(0.25F, 0.25F, 0.25F, 0.25F);
    const SceneObject &map = OpenMap(), &home = Home("Home_Table/Container_NextMatch/Panel_Info_Teams");
    for (const std::string side : {"Container_Data_Player_Left/", "Container_Data_Player_Right/"})
        for (const char* row : {"Total", "Power", "Technique", "FreeKicks", "Vision"}) {
            const std::string number = side + "Base_Skill_" + row + "/Label_Num";
            EXPECT_EQ(Text(*map.Child(number)), Text(*home.Child(number))) << number;
        }
}

TEST_F(MainMenuTest, PlayingNeedsEnergy) {
    Player().AddEnergyPieces(3 - Player().EnergyPieces());
    Tap(At("Container_MainNav/Button_Play"));
    Wait(1);
    EXPECT_TRUE(Navigation().Object().IsActive());
    ASSERT_TRUE(EnergyPurchaseGUI::Instance()) << "it is sold at once";
    EnergyPurchaseGUI::Required().OnButtonClose();
    Player().AddEnergyPieces(2);
    Wait(0.6);
    OvPopUpMNG::Required().ShowFadeInFadeOutPopUp("a notice");
    Wait(0.3);
    Tap(At("Container_MainNav/Button_Play"));
    Wait(1);
    EXPECT_FALSE(EnergyPurchaseGUI::Instance());
    EXPECT_EQ(PopUpTitle(), engine::Localized("K_PreMatch_UnusedTraining_Title")) << "on the way to the match";
}

TEST_F(MainMenuTest, OnTheWayToAMatchHeIsRemindedOnceAndHearsTheBestMessage) {
    The<TutorialManager>().SkipTutorial();
    const auto setsOut = [] {
        Tap(At("Container_MainNav/Button_Play"));
        Wait(1);
        return PopUpTitle();
    };
    const std::string reminder = engine::Localized("K_PreMatch_UnusedTraining_Title");
    EXPECT_EQ(setsOut(), reminder);
    Tap(*OvPopUpMNG::Required().CurrentPopUp()->Child("Container_Base/Button_Accept"));
    Wait(1);
    EXPECT_EQ(Navigation().CurrentSelectedContainer(), MainNavContainer::TRAINING);
    EXPECT_EQ(setsOut(), engine::Localized("K_Advice"));
    EXPECT_TRUE(engine::Scenes::Find("PreMatchGUI/Panel_PreMatch")->IsActive());
}

TEST_F(MainMenuTest, HisTacticsStandOnceHeKicksOff) {
    The<TutorialManager>().SkipTutorial();
    SceneObject& map = OpenMap();
    SceneObject& slot = *map.Child("Tactics_Slots/Container_Tactics_01/Slot_Tactic_Booster");
    Tap(*map.Child("Button_Play"));
    Wait(0.5);
    EXPECT_TRUE(map.DescendantOptional("EnergyBurst")) << "what the match costs";
    Tap(slot);
    EXPECT_FALSE(TacticBoostersGUI::Required().IsOpen()) << "it only shortens the wait";
    EXPECT_FALSE(slot.IsActive());
    EXPECT_FALSE(The<BoostersMNG>().SlotsLocked()) << "the match may never load";
}

// He answers each before the next one shows.
TEST_F(MainMenuTest, WhatComesUpByItselfWaitsForTheLastOne) {
    The<TutorialManager>().SkipTutorial();
    The<MessagesMNG>().PreMatch_GenerateMessages()->OnAccept();
    CompetitionManager::Required().SimularSiguienteJornadaWithoutSave();
    ProgressionMNG::SetNextEndPage(ProgressionMNG::EndPage::None);
    engine::Settings::SetInt(PlayerPrefKeys::NEW_SEASON_START(), 1);
    std::string told;
    const auto tell = [&](MenuNews::Kind kind, const char* what) {
        MenuNews::Tell(kind, [&told, what] {
            told += what;
            OvPopUpMNG::Required().ShowNotice(what);
        });
    };
    tell(MenuNews::Kind::Podium, "the podium");
    Menu().ShowMainNavPanel(true);
    tell(MenuNews::Kind::Refund, "a refund, ");
    tell(MenuNews::Kind::Refund, "a new refund, ");
    const auto next = [] {
        Wait(1);
        const SceneObject* shown = OvPopUpMNG::Required().CurrentPopUp();
        if (shown) Tap(*shown->Child("Container_Base/Button_Accept_Centered"));
        return shown != nullptr;
    };
    fingers::Press(At("Container_MainNav/Container_Resp/Button_Home").Get<engine::Widget>()->PageRect().Centre());
    EXPECT_FALSE(next()) << "his finger may be about to lead him elsewhere";
    fingers::Lift();
    EXPECT_TRUE(next());
    EXPECT_EQ(told, "a new refund, ");
    EXPECT_TRUE(next()) << "of the new season";
    Navigation().CenterOnTab(MainNavContainer::SOCIAL);
    EXPECT_FALSE(next()) << "he has gone on";
    Tap(At("Container_MainNav/Container_Resp/Button_Home"));
    EXPECT_TRUE(next());
    EXPECT_EQ(told, "a new refund, the podium");
    EXPECT_FALSE(next());
}

TEST_F(MainMenuTest, AchievementsThatCameTogetherShareOneNotice) {
    auto& achievements = The<LogrosMNG>();
    const auto all = achievements.AchievementList();
    for (Achievement* one : {all[0], all[1], all[2], all[3]}) one->Complete();
    achievements.CollectReward(*all[0]);  // nobody needs to tell him of that any more
    achievements.NewAchievementsCheck();
    Wait(1.5);
    auto& notices = OvFadePopUpMNG::Required();
    ASSERT_TRUE(notices.CurrentPopUp());
    EXPECT_EQ(Text(*notices.CurrentPopUp()->Child("Container_Base/Label_Txt")), "+2");
    Tap(At("Container_MainNav/Container_Resp/Button_Social"));
    EXPECT_FALSE(notices.IsActivePopUp()) << "it would lie over another page";
}

TEST_F(MainMenuTest, AfterTheLastMatchPlayLeadsToTheTransferMarket) {
    CompetitionManager& competitions = CompetitionManager::Required();
    while (!competitions.TemporadaActual()->TemporadaJugadorFinalizada())
        competitions.SimularSiguienteJornadaWithoutSave();
    Tap(At("Container_MainNav/Button_Play"));
    EXPECT_TRUE(engine::Scenes::Find("Container_Transfer/Button_Cancel"));
}

TEST_F(MainMenuTest, LocksKeepTapsOut) {
    using Guard = ChallengeFlagsLockerButtons;
    Guard::LockInterfaceButtons(Guard::TYPE_LOCK::GIVING_REWARDS);
    Tap(At("Container_MainNav/Container_Resp/Button_Social"));
    Guard::UnlockInterfaceButtons(Guard::TYPE_LOCK::GIVING_REWARDS);
    Wait(0.5);
    LockScreen::Lock();
    TapOnCoinsAtOnce();
    EXPECT_EQ(Navigation().CurrentSelectedContainer(), MainNavContainer::None);
    while (LockScreen::Locked()) engine::Runtime::Step(0.1);
    TapOnCoinsAtOnce();
    EXPECT_EQ(Navigation().CurrentSelectedContainer(), MainNavContainer::SHOP) << "he saw the page all the time";

    Wait(1);
    LockScreen::Lock(0.5F);
    LockScreen::Lock(1);
    Wait(0.6);
    EXPECT_FALSE(LockScreen::Locked()) << "the first to end opens the screen";
    LockScreen::Lock(1);
    Wait(0.6);
    EXPECT_TRUE(LockScreen::Locked()) << "an earlier lock ends no later one";
}

TEST_F(MainMenuTest, WhatHeOpensHearsHimOnceHeHasSeenIt) {
    const auto isOpen = [](const char* page) {
        const SceneObject* found = engine::Scenes::Find(page);
        return found && found->IsActive();
    };
    Wait(2);
    for (const auto& [button, page] :
         {std::pair{&At("Container_HUD/Container_Info_Settings/Button_Settings"), "SettingsGUI/Panel_Settings"},
          {&Home("Container_State/Button_Achiv"), "AchievementsGUI/Panel_Achievements"},
          {&Home("RewardsPanelGUI/Container_Offer/Button_Starter_Pack"), "Panel_StarterPack"}}) {
        fingers::Tap(*button);
        TapOnCoinsAtOnce();
        Wait(0.5);
        EXPECT_TRUE(isOpen(page)) << page;
        EXPECT_EQ(Navigation().CurrentSelectedContainer(), MainNavContainer::None) << "nothing opens below " << page;
        engine::Input::FeedKey(engine::Key::Back);
        Wait(0.5);
        EXPECT_FALSE(isOpen(page)) << page;
    }
    fingers::Tap(At("Container_HUD/Container_Coin"));
    Wait(0.5);
    fingers::Drag({-200, 0}, {200, 0}, 6);
    EXPECT_EQ(Navigation().CurrentSelectedContainer(), MainNavContainer::SOCIAL);
}

TEST_F(MainMenuTest, ThePlusBesideHisGemsTellsWhatBringsMore) {
    Tap(At("Container_HUD/Container_Gem"));
    Wait(0.3);
    EXPECT_EQ(PopUpText(), engine::Localized("K_MoreGems"));
    EXPECT_EQ(Navigation().CurrentSelectedContainer(), MainNavContainer::None) << "the shop has none";
}

TEST_F(MainMenuTest, NoTapLeadsAwayFromAQuestionThatIsAboutToShow) {
    OvPopUpMNG::Required().ShowNotice("a question", "");
    ASSERT_FALSE(OvPopUpMNG::Required().CurrentPopUp());
    Tap(At("Container_HUD/Container_Coin"));
    Wait(1);
    EXPECT_TRUE(OvPopUpMNG::Required().CurrentPopUp());
    EXPECT_EQ(Navigation().CurrentSelectedContainer(), MainNavContainer::None);
}

TEST_F(MainMenuTest, WhoTapsOnBuysAndAnswersNothing) {
    Player().SetLevel(7);  // a pair for gems comes up right below his finger
    Player().AddGems(500);
    OpenMenu();
    const int gems = Player().Gems();
    const auto tapOn = [](const SceneObject& object) {
        const engine::Vector2 spot = object.Get<engine::Widget>()->PageRect().Centre();
        for (int i = 0; i < 8; ++i) {
            fingers::Press(spot);
            fingers::Lift();
            Wait(0.5);
        }
    };
    tapOn(Home("Container_Data_Bottom/Button_Boots"));
    EXPECT_EQ(Navigation().CurrentSelectedContainer(), MainNavContainer::SHOP);
    EXPECT_EQ(Player().Gems(), gems);

    int answers = 0;
    const SceneObject& question =
        OvPopUpMNG::Required().ShowPopUpOkAndCancel("", "", "yes", "no", [&](PopUpButtons) { ++answers; })->Object();
    SceneObject& no = *question.Child("Container_Base/Button_Cancel");
    tapOn(no);
    EXPECT_EQ(answers, 0) << "it came up while he was tapping";
    Wait(1);
    Tap(no);
    EXPECT_EQ(answers, 1);
}

TEST_F(MainMenuTest, TheShopKnowsWhatCameWhileHeWasElsewhere) {
    ShopGUI& shop = *Navigation().GetShopGUI();
    Navigation().CenterOnTab(MainNavContainer::SHOP);
    Wait(1);
    shop.SetAgentFilter();
    shop.SetResourcesTabSelected();
    Navigation().CenterOnTab(MainNavContainer::HOME);
    Wait(1);
    const SceneObject& agents = At("ScrollView/Table/Container_Shop/Container_Shop_Tabs/ScrollView/Table_Resources");
    const engine::Ref<SceneObject> card = agents.ChildAt(0);
    The<AgentePersonalMNG>().RegalarAgente("AgentAmateur");
    Wait(0.1);
    ASSERT_TRUE(card) << "his finger may lie on it";
    EXPECT_TRUE(card->Child("Button_Buy/Label_Txt")->IsActive()) << "it offers what he has";
}

TEST_F(MainMenuTest, NothingLiesOverThePageThatHeIsLedTo) {
    const auto* luxury = Navigation().Object().GetInChildren<PersonalizationPanelGUI>(true);
    The<AchievementsGUI>().OnAchievementsClick();
    Wait(1);
    Navigation().CenterOnAppearance();
    Wait(1);
    EXPECT_FALSE(The<AchievementsGUI>().Child("Panel_Achievements")->IsActive());
    EXPECT_TRUE(luxury->ShowsOutfit());
    Navigation().CenterOnLuxury();
    EXPECT_FALSE(luxury->ShowsOutfit());
    const SceneObject& gym = *luxury->Child("ScrollView_Categories/Table_Luxury/Button_Gym");
    gym.Require<engine::Button>().Tapped();
    Navigation().CenterOnLuxury();
    EXPECT_TRUE(gym.Child("On")->IsActive()) << "he was there already";
}

TEST_F(MainMenuTest, WhoComesBackToTheLuxuryPageIsFacedAgain) {
    Navigation().CenterOnLuxury();
    Wait(1);
    auto& luxury = *Navigation().Object().GetInChildren<PersonalizationPanelGUI>();
    SceneObject& turntable = *luxury.Child("Container_Item_Info")->Descendant("Turntable");
    const engine::Quaternion front = turntable.Rotation();
    turntable.SetRotation(engine::Quaternion::Yaw(90));
    luxury.InitOnLuxury();
    EXPECT_EQ(turntable.Rotation(), front);
}

TEST_F(MainMenuTest, TheOtherEventsTellWhatTheyCostWhileHePlaysOne) {
    Player().SetLevel(8);
    The<ChallengeMNG>().State().InscribeInChallenger("FirstCup", true);
    The<ChallengeGUI>().OpenChallengeGUI();
    Wait(1);
    for (const SceneObject* row : At("EventsGUI/Panel_Events/Container_Scroll_Events/ScrollView/Table").Children())
        if (const SceneObject& other = *row->Child("Container_Button_Off"); other.IsActive())
            EXPECT_NE(other.Child("Container_FreeEntry")->IsActive(),
                      other.Child("Table_Info_Event/Container_Cost")->IsActive());
}

TEST_F(MainMenuTest, AnEventThatEndedWhileHeReadCostsNothing) {
    Player().SetLevel(8);
    Player().AddGems(100);
    const int gems = Player().Gems();
    The<ChallengeGUI>().OpenChallengeGUI();
    Wait(2);
    const auto event = The<ChallengeMNG>().State().ListChallengesData.SearchChallengeDataById("OtherTeam");
    ChallengePopupInfo::ShowInfoChallengeToBuy(*engine::Scenes::FindComponent<ChallengeGUIPopup>(), event,
                                               "Assets/ArtRes/Prefabs/Challenges/PopupInfoEvent", [] {});
    Wait(1);
    engine::Clock::SetNow(event->EndChallengeDate);
    Tap(At("PopupInfoEvent/Container_Base/Button_PlayEvent"));
    Wait(0.5);
    const auto* notice = OvPopUpMNG::Required().CurrentPopUp();
    ASSERT_TRUE(notice);
    EXPECT_EQ(Text(*notice->Child("Container_Base/Label_Txt")), engine::Localized("K_Offer_Over"));
    EXPECT_EQ(Player().Gems(), gems);
}

TEST_F(MainMenuTest, BackFromAnEventsMatchTheMenuIsUpToDate) {
    const auto comparison = [] {
        std::string numbers;
        for (const Label* label : Home("Home_Table/Container_NextMatch/Panel_Info_Teams").GetAllInChildren<Label>(true))
            numbers += label->Text() + " ";
        return numbers;
    };
    const std::string withNextRival = comparison();
    auto& events = The<ChallengeMNG>();
    events.State().InscribeInChallenger("OwnTeam", true);
    events.StartChallengeMatch();
    engine::BesideWork::WaitUpTo(10);
    const SceneObject& preMatch = *PreMatchClasificationGUI::Required().PanelPreMatch();
    for (int i = 0; i < 60 && !preMatch.IsActive(); ++i) Wait(0.02);
    EXPECT_TRUE(preMatch.Descendant("Map")->Require<engine::TextureView>().GetTexture()) << "the map is there with it";
    Player().AddCoins(-10);
    Wait(0.1);
    events.State().BackFromPreMatch();
    Wait(2);
    EXPECT_EQ(comparison(), withNextRival);
    EXPECT_EQ(Text(At("Container_HUD/Container_Coin/Label")), engine::LocalizedNumber(Player().Coins()));
}

TEST_F(MainMenuTest, TheCalendarOfGiftsMayLieOpenAtMidnight) {
    engine::Settings::SetInt(PlayerPrefKeys::DAILY_REWARD_ENABLED(), 1);
    The<DailyRewardMNG>().GiveCurrentReward();
    const SceneObject& calendar =
        *engine::Instantiate("Assets/ArtRes/Prefabs/PopUps/Popup_DailyReward", Menu().Child("UI Root"));
    Wait(0.1);
    EXPECT_TRUE(calendar.Child("Panel_Daily_Reward/Button_Tomorrow")->IsActive());
    engine::Clock::SetNow(engine::Clock::Now() + engine::TimeSpan::Hours(12));
    Wait(0.1);
    EXPECT_TRUE(calendar.Child("Panel_Daily_Reward/Button_Buy")->IsActive());
}

TEST_F(MainMenuTest, NewBootsAreAnnouncedUntilHeLooks) {
    Menu().DeactivateMainNavPanel();
    Player().SetLevel(3);
    Player().LevelUpdated();
    The<RewardsMNG>().GetLevelUpRewards();
    Menu().ShowMainNavPanel(true);
    Wait(1);
    EXPECT_TRUE(At("Container_MainNav/Container_Resp/Button_Shop/Container_Label").IsActive());

    OpenMenu();  // after his next match
    SceneObject& shop = At("Container_MainNav/Container_Resp/Button_Shop");
    EXPECT_TRUE(shop.Child("Container_Label")->IsActive());
    ShopGUI& goods = *Navigation().GetShopGUI();
    goods.PopulateAgentFilter();
    goods.SetResourcesTabSelected();
    Wait(1);
    Tap(shop);
    EXPECT_FALSE(shop.Child("Container_Label")->IsActive());
    EXPECT_EQ(goods.GetCurrentTabSelected(), ShopGUI::ShopTab::RESOURCES);
    EXPECT_TRUE(goods.Object().Descendant("Table_Resources")->ChildAt(0)->Get<ShopBootsConfigurer>())
        << "in place of the agents that he looked at last";
}

TEST_F(MainMenuTest, NewBootsAreNoNewsOnceHeSeesThem) {
    engine::Settings::SetInt(PlayerPrefKeys::NEW_BOOTS_UNLOCK(), 1);
    OpenMenu();
    const SceneObject& news = At("Container_MainNav/Container_Resp/Button_Shop/Container_Label");
    for (const char* gear : {"Agent", "Boots"}) {
        Navigation().CenterOnTab(MainNavContainer::HOME);
        Wait(1);
        EXPECT_TRUE(news.IsActive());
        Tap(At(std::string("ScrollView/Table/Container_Home/Container_Data_Bottom/Button_") + gear));
        Wait(1);
    }
    EXPECT_FALSE(news.IsActive());
}

TEST_F(MainMenuTest, ATestDriveEndsAtThePairThatHeTried) {
    Player().SetLevel(7);
    Menu().ShowShopBoots("Boots_Common_06_L7");
    Wait(1);
    std::vector<SceneObject*> shining;
    for (SceneObject* card : Navigation().GetShopGUI()->Object().Descendant("Table_Resources")->Children())
        if (const auto* tween = card->FindOptional<engine::Tween>("Base"); tween && tween->IsPlaying())
            shining.push_back(card);
    ASSERT_EQ(shining.size(), 1U);
    EXPECT_GT(shining[0]->SiblingIndex(), 2);
    EXPECT_NEAR(shining[0]->Find<engine::Widget>("Base")->PageRect().Centre().y, 0, 300) << "in view";
    EXPECT_EQ(Navigation().CurrentLocation(), MainMenu::GUILocation::HOME_SHOP);
}

TEST_F(MainMenuTest, WhoWearsNoBootsIsToldOfThoseThatHeHas) {
    for (const int left : {0, 2}) {
        Shop().GetItems().At("Boots_Common_02_L1")->SetDurRest(left);
        Player().SaveData();
        Wait(0.1);
        EXPECT_EQ(Text(Home("Container_Data_Bottom/Button_Boots/Label_Boots")),
                  engine::Localized(left > 0 ? "K_PutOnBoots" : "K_Boots"));
    }
}

TEST_F(MainMenuTest, HeIsToldWhomHeCouldSign) {
    The<TutorialManager>().CurrentStep = TutorialManager::TutorialSteps::End;
    Player().SetLevel(3);
    Player().AddCoins(100'000);
    The<AgentePersonalMNG>().ComprarAgente("AgentAmateur");
    Navigation().GetContainerHomeGUI()->ShowBuySuggestions();
    EXPECT_TRUE(Home("Container_Data_Bottom/Button_Trainer/Container_SignMeUp").IsActive());
    EXPECT_FALSE(Home("Container_Data_Bottom/Button_Agent/Container_SignMeUp").IsActive());
    Wait(15.1);
    EXPECT_FALSE(Home("Container_Data_Bottom/Button_Trainer/Container_SignMeUp").IsActive());
}

TEST_F(MainMenuTest, ACanFromABoxIsPaidOutOnceNoBoxIsOpen) {
    The<TutorialManager>().CurrentStep = TutorialManager::TutorialSteps::End;
    The<BebidasMNG>().RegaloLata("EngHabRel");
    engine::Settings::SetInt(PlayerPrefKeys::LEVEL_BOXES_OWED(), 1);
    Restart();
    OpenMenu();
    Wait(4);
    const auto isShown = [](const char* object) { return Menu().Object().DescendantOptional(object) != nullptr; };
    ASSERT_TRUE(isShown("Container_LevelUp")) << "he hasn't heard of his new level either";
    fingers::Tap({0, 0});
    Wait(4);
    ASSERT_TRUE(isShown("GetRewardsGUI"));
    EXPECT_EQ(PopUpText(), "");

    SceneObject& gems = *Menu().Object().Descendant("GetRewardsGUI")->Child("Cards/Item_Gems");
    ASSERT_TRUE(gems.IsActive());
    OvPopUpMNG::Required().ShowNotice("Something else");
    Wait(0.5);
    Tap(*OvPopUpMNG::Required().CurrentPopUp()->Child("Container_Base/Button_Accept_Centered"));
    Wait(2);
    EXPECT_EQ(PopUpText(), "");
    EXPECT_TRUE(gems.IsActive()) << "he tapped the notice, not the card";

    for (int tap = 0; isShown("GetRewardsGUI") && tap < 20; ++tap) {
        fingers::Tap({0, 0});
        Wait(1);
    }
    Wait(1);
    const int coins = Player().Coins(), refund = The<BebidasMNG>().GetDrinkRefundCoins();
    ASSERT_TRUE(PopUpText().contains(std::to_string(refund)));
    Tap(*OvPopUpMNG::Required().CurrentPopUp()->Child("Container_Base/Button_Accept_Centered"));
    EXPECT_EQ(Player().Coins(), coins + refund);
    EXPECT_EQ(The<BebidasMNG>().GetDrinkRefundCoins(), 0);
}

TEST_F(MainMenuTest, ABoxWithoutItsChestCloses) {
    const std::string chest = "Assets/ArtRes/Prefabs/Parts/Chest.xml";
    engine::Files::WriteAtomic(m_folder / ("content/" + chest),
                               engine::ReplaceAll(*engine::Content::Read(chest), "<RewardChest/>", ""));
    engine::Content::MountFolder(m_folder / "content");
    engine::Template::ForgetAll();
    const ExpectedLog missing("RewardChest");
    const engine::Ref<RewardsPanel> box = RewardsPanel::Create();
    box->StartGiftCodeBox({{.kind = Gift::Kind::Coins, .amount = 100}});
    Wait(0.1);
    EXPECT_FALSE(box) << "it would keep him from the menu for ever";
}

TEST_F(MainMenuTest, OnlyAChestThatCanBeOpenedHops) {
    const SceneObject& chest = Home("RewardsPanelGUI/Tweener_Box_Scorer/Base/Box/Moving");
    const auto hops = [&chest] {
        for (int frame = 0; frame < 240 && chest.LocalPosition().y < 10; ++frame) CareerGame::Frames(1);
        return chest.LocalPosition().y >= 10;
    };
    EXPECT_FALSE(hops()) << "goals are missing";
    The<RewardsMNG>().AddGoals(RewardsMNG::GoalsToOpen);
    EXPECT_TRUE(hops());
    The<RewardsMNG>().GetSlow();
    RewardsGUI::Instance()->RefreshLabels();
    EXPECT_EQ(chest.LocalPosition().y, 0) << "it was in the air";
}

TEST_F(MainMenuTest, MoneyFliesWhenItsBoxHasClosed) {
    const std::vector<Gift> gifts{{.kind = Gift::Kind::Coins, .amount = 500}, {.kind = Gift::Kind::Gems, .amount = 20}};
    const auto flying = [](const char* name) {
        return std::ranges::count(The<FX>().Child("Effects")->Children(), name, &SceneObject::Name);
    };
    for (const bool isCrate : {true, false}) {
        Player().AddCoins(500);  // before the box opens
        const engine::Ref<RewardsPanel> box = RewardsPanel::Create();
        isCrate ? box->StartCrateGacha(gifts, Crate::Type::ELITE) : box->StartGiftCodeBox(gifts);
        for (int second = 0; second < 60 && box; ++second) {
            EXPECT_EQ(flying("Coin") + flying("Gem"), 0);
            Wait(1);
        }
        EXPECT_FALSE(box);
        EXPECT_GT(flying("Coin"), 2);
        EXPECT_EQ(flying("Gem"), 2);
        EXPECT_NE(Text(At("Container_HUD/Container_Coin/Label")), engine::LocalizedNumber(Player().Coins()))
            << "it counts while they land";
        FX::Clear();
    }
}

TEST_F(MainMenuTest, NewsAfterAMatchComeOnceAlsoWithAnotherStart) {
    The<TutorialManager>().SkipTutorial();
    The<MessagesMNG>().PreMatch_GenerateMessages()->OnAccept();
    while (CurrentSeason()->PartidosAcumulados() < 16)
        CompetitionManager::Required().SimularSiguienteJornadaWithoutSave();
    auto& agent = The<AgentePersonalMNG>();
    auto& trainer = The<EntrenadorPersonalMNG>();
    agent.RegalarAgente("AgentPro");
    trainer.RegalarEntrenador("TrainPro");
    while (agent.getCurrentAgenteRest() > 1) agent.RestarJornada();
    while (trainer.getCurrentTrainerRest() > 1) trainer.RestarJornada();
    ProgressionMNG::SetNextEndPage(ProgressionMNG::EndPage::None);  // he knows how his cup ended
    CompetitionManager::Required().SaveDataDirect();
    Menu().ShowMainNavPanel(true);
    Wait(5);
    EXPECT_TRUE(OvPopUpMNG::Required().CurrentPopUp());
    Restart();
    OpenMenu();
    EXPECT_FALSE(OvPopUpMNG::Required().CurrentPopUp());
}

TEST_F(MainMenuTest, WhatTheNewspaperChangedIsSeenBeforeTheNextMessage) {
    The<TutorialManager>().SkipTutorial();
    The<MessagesMNG>().PreMatch_GenerateMessages()->OnAccept();
    CompetitionManager::Required().SimularSiguienteJornadaWithoutSave();
    engine::Settings::SetInt(PlayerPrefKeys::NEW_SEASON_START(), 1);
    The<MessagesMNG>().NewsPaperModifyRelations = true;
    Menu().ShowMainNavPanel(true);
    Wait(3.5);
    EXPECT_FALSE(OvPopUpMNG::Required().CurrentPopUp());
    Wait(1);
    EXPECT_TRUE(OvPopUpMNG::Required().CurrentPopUp());
}

TEST_F(MainMenuTest, NewsWaitUntilTheLastBoxThatIsDueHasBeenOpened) {
    The<TutorialManager>().SkipTutorial();
    The<ProgressionMNG>().SetLastMatchMidSeason(true);
    engine::Settings::SetInt(PlayerPrefKeys::LEVEL_BOXES_OWED(), 2);
    Player().SetLevel(3);
    Player().SaveData();
    engine::Settings::Save();
    Restart();
    OpenMenu();
    std::string level, boxes;
    bool isOpen = false;
    for (int tenths = 0; tenths < 600 && !OvPopUpMNG::Required().CurrentPopUp(); ++tenths) {
        const bool wasOpen = std::exchange(isOpen, Menu().ChildOptional("UI Root/GetRewardsGUI") != nullptr);
        if (isOpen && !wasOpen) boxes += level;
        const SceneObject* page = Menu().ChildOptional("UI Root/Container_LevelUp");
        if (page) level = Text(*page->Descendant("Label_Level"));
        if (isOpen || page) fingers::Tap({0, 0});
        Wait(0.1);
    }
    EXPECT_TRUE(OvPopUpMNG::Required().CurrentPopUp());
    EXPECT_FALSE(isOpen);
    EXPECT_EQ(boxes, "23") << "each for a level of its own";
}

TEST_F(MainMenuTest, EachCompetitionHasItsCup) {
    FootballWorld& world = FootballWorld::Current();
    world.LoadAllCSVData();
    const std::string worldCup = UtilsGUI::CalculateCompetitionSprite(world.GetCompeticion(CompetitionId::WorldFinal));
    for (const auto& [id, competition] : world.Competiciones()) {
        const std::string cup = UtilsGUI::CalculateCompetitionSprite(*competition);
        EXPECT_TRUE(engine::Sprites::Has(cup)) << id;
        EXPECT_EQ(cup == worldCup, competition->NameID() == CompetitionName::WorldCup) << id << ": there is only one";
    }
}

TEST_F(MainMenuTest, ATileThatComesInMovesNoOther) {
    SceneObject& offer = Home("RewardsPanelGUI/Container_Offer");
    const auto daily = [] { return Home("Home_Table/Button_DailyReward").Get<engine::Widget>()->PageRect().Centre(); };
    const engine::Vector2 place = daily();
    offer.SetActive(true);
    for (int frame = 0; frame < 45; ++frame) {
        CareerGame::Frames(1);
        ASSERT_EQ(daily(), place) << frame;
    }
    EXPECT_EQ(offer.LocalScale().x, 1);
    Navigation().DisableMainNavigation();
    EXPECT_TRUE(offer.IsActiveSelf()) << "it is there when he is back";
}

TEST_F(MainMenuTest, NoOfferComesUpInItsLastMinute) {
    OffersMNG& offers = OffersMNG::Required();
    offers.PopupShowed = false;
    for (const double minutes : {0.9, 30.0}) {
        offers.ActivePack()->ExpirationDate = engine::Clock::UtcNow() + engine::TimeSpan::Minutes(minutes);
        Navigation().EnableMainNavigation();
        Wait(4);
        EXPECT_EQ(offers.PopupShowed, minutes > 1);
    }
}

TEST_F(MainMenuTest, TheBackKeyAsksOnce) {
    LoadingScreenHelper::Required().Loading("", 0, 0);
    engine::Input::FeedKey(engine::Key::Back);
    Wait(0.3);
    EXPECT_FALSE(OvPopUpMNG::Required().CurrentPopUp()) << "it would lie over what is loading";
    LoadingScreenHelper::Required().SetLoadFinished();
    Wait(0.1);
    for (int i = 0; i < 3; ++i) {
        engine::Input::FeedKey(engine::Key::Back);
        Wait(0.3);
    }
    EXPECT_EQ(PopUpText(), engine::Localized("K_Quit_Game"));
    EXPECT_EQ(OvPopUpMNG::Required().WaitingPopUps(), 0);
    const double asked = engine::Clock::Time();
    Wait(0.3);
    EXPECT_EQ(engine::Clock::Time(), asked) << "talks about a contract wait for his answer";
    OvPopUpMNG::Required().DismissAndClear();  // by somebody else
    Wait(0.3);
    engine::Input::FeedKey(engine::Key::Back);
    Wait(0.3);
    EXPECT_EQ(PopUpText(), engine::Localized("K_Quit_Game"));
}

TEST_F(MainMenuTest, TheBackKeyAnswersWhatComesBeforeItsQuestion) {
    engine::Input::FeedKey(engine::Key::Back);
    Wait(0.05);
    OvPopUpMNG::Required().ShowNotice("The store asks.");
    Wait(1);
    ASSERT_EQ(PopUpText(), "The store asks.");
    engine::Input::FeedKey(engine::Key::Back);
    Wait(1);
    EXPECT_EQ(PopUpText(), engine::Localized("K_Quit_Game"));
}

TEST_F(MainMenuTest, WhatLoadsCoversNoQuestionOfTheBackKey) {
    const SceneObject& cover = *engine::Instantiate("Assets/ArtRes/Prefabs/Launch/UIRoot");
    LoadingScreen::ShowLS(1);
    engine::Input::FeedKey(engine::Key::Back);
    Wait(2);
    ASSERT_EQ(PopUpText(), engine::Localized("K_Quit_Game"));
    Tap(*OvPopUpMNG::Required().CurrentPopUp()->Child("Container_Base/Button_Cancel"));
    Wait(2);
    EXPECT_FALSE(OvPopUpMNG::Required().CurrentPopUp());
    EXPECT_FALSE(cover.Child("LoadingScreen/Panel_Loading")->IsActive());
}

// Its way back must not lie under the bar, or beside the window, once the screen hears him again.
TEST_F(MainMenuTest, TheBackKeyAsksNothingWhileAPageComes) {
    Tap(Home("Container_State/Button_Event"));
    Wait(2);
    engine::Input::FeedKey(engine::Key::Back);
    Wait(2);
    for (int frames = 6; frames < 60; frames += 3) {
        Tap(Home("Container_State/Button_Achiv"));
        Wait(frames / 60.0);
        engine::Input::FeedKey(engine::Key::Back);
        Wait(0.5);
        EXPECT_EQ(PopUpText(), "") << frames;
        OvPopUpMNG::Required().DismissPopUp();
        AchievementsGUI::Required().CloseAchievementsGUI();
        Wait(1);
    }
    auto& training = Navigation().Require<ContainerTrainingGUI>();
    Tap(At("Container_MainNav/Container_Resp/Button_Training"));
    for (int frames = 6; frames < 90; frames += 3) {
        Wait(1);
        training.OnTrainButtonClicked(MiniGameType::skillPotencia);
        Wait(frames / 60.0);
        engine::Input::FeedKey(engine::Key::Back);
        Wait(0.5);
        EXPECT_EQ(PopUpText(), "") << frames;
        OvPopUpMNG::Required().DismissPopUp();
        training.OnTrainingLevelsBackButtonClicked();
        Wait(1);
    }
}

TEST_F(MainMenuTest, TheBackKeyGivesTheAnswerThatChangesNothing) {
    using Listener = OvPopUpMNG::Listener;
    OvPopUpMNG& popups = OvPopUpMNG::Required();
    const struct {
        const char* text;
        std::function<void(const char*, Listener)> show;
        std::optional<PopUpButtons> answer;
    } table[] = {
        {"The coach grumbles.", [&](auto* text, auto heard) { popups.ShowPopUpOk(text, "", "OK", heard); },
         PopUpButtons::BT_OK},
        {"Sure?", [&](auto* text, auto heard) { popups.ShowPopUpOkAndCancel(text, "", "Yes", "No", heard); },
         PopUpButtons::BT_CANCEL},
        {"Look at these!", [&](auto* text, auto heard) { popups.ShowPopUpOkAndClose(text, "", "OK", heard); },
         PopUpButtons::BT_CLOSE},
        {"Who comes along?",  // whoever says no is liked less
         [&](auto* text, auto heard) {
             popups.ShowBarPopupOkCancel(text, "", "Yes", "No", PopUpBarConfig::FANS, heard);
         },
         std::nullopt},
    };
    for (const auto& popup : table) {
        std::optional<PopUpButtons> answer;
        popup.show(popup.text, [&](PopUpButtons button) { answer = button; });
        Wait(1);
        engine::Input::FeedKey(engine::Key::Back);
        Wait(1);
        EXPECT_EQ(answer, popup.answer) << popup.text;
        EXPECT_EQ(PopUpText(), popup.text);
        EXPECT_EQ(popups.WaitingPopUps(), 0) << "no question behind " << popup.text;
        popups.DismissPopUp();
    }
}

TEST_F(MainMenuTest, TheBackKeyGoesBackPageByPage) {
    const SceneObject& panel = *Menu().Object().Descendant("Panel_Competitions");
    Tap(Home("Home_Table/Container_NextMatch/Button_Calendar"));
    Wait(1);
    ASSERT_TRUE(panel.Child("Container_Calendar")->IsActive());
    fingers::Press({0, 0});
    engine::Input::FeedKey(engine::Key::Back);  // counts for nothing while he holds the page
    Wait(1);
    fingers::Lift();
    for (const bool isOpen : {true, false}) {
        engine::Input::FeedKey(engine::Key::Back);
        Wait(1);
        EXPECT_FALSE(panel.Child("Container_Calendar")->IsActive());
        EXPECT_EQ(panel.IsActive(), isOpen);
    }
    EXPECT_FALSE(OvPopUpMNG::Required().CurrentPopUp());

    Menu().DeactivateMainNavPanel();
    PreMatchClasificationGUI::Required().ShowPanel();
    Wait(1);
    engine::Input::FeedKey(engine::Key::Back);
    Wait(1);
    EXPECT_TRUE(Navigation().Object().IsActive()) << "he needn't play yet";
}

TEST_F(MainMenuTest, WhoIsNotCalledUpTakesPartInNoStageOfTheWorldCup) {
    CompetitionsGUI::Required().EnableGUI();
    CompetitionsGUI::Required().OnButtonCompetition(CompetitionName::WorldCup);
    const SceneObject& stages = *Menu().Object().Descendant("Container_Stages")->Child("Table");
    EXPECT_EQ(Text(*stages.ChildAt(0)->Child("Label_State")), engine::Localized("K_DontPlay"));
}

TEST_F(MainMenuTest, ASecondFingerCountsForNothing) {
    engine::Input::FeedPress(0, {10, 10});
    engine::Input::FeedPress(1, {200, 200});
    Wait(0.1);
    ASSERT_EQ(engine::Input::Fingers().size(), 1);
    EXPECT_EQ(engine::Input::Fingers().front().id, 0);
}

TEST_F(MainMenuTest, RelationsThatNeedCareAreMarked) {
    auto& relations = The<RelacionesMNG>();
    const auto set = [&](const char* relation, float value) {
        relations.IncrementarRelacion(relation, value - relations.getValue(relation));
        return SocialRelationNotificationUtil::ShouldShowMainNavNotification();
    };
    EXPECT_FALSE(set(RelacionesMNG::TEAM, 40));
    EXPECT_TRUE(set(RelacionesMNG::TEAM, 39));
    EXPECT_TRUE(set(RelacionesMNG::TEAM, 0)) << "it can't be worse";
    Tap(At("Container_MainNav/Container_Resp/Button_Social"));
    Wait(1);
    const std::string page = "ScrollView/Table/Container_Social/";
    EXPECT_TRUE(At(page + "Container_Social_Relations/Container_Social_Team/Bar/Notification").IsActive());
    const SceneObject& mark = At("Container_MainNav/Container_Resp/Button_Social/Relations/Notification");
    EXPECT_TRUE(mark.IsActive());
    EXPECT_FALSE(set(RelacionesMNG::TEAM, 50));
    EXPECT_FALSE(set(RelacionesMNG::NAT_TEAM, 20)) << "he isn't called up";
    Player().SetConvocadoSeleccion(true);
    EXPECT_TRUE(set(RelacionesMNG::NAT_TEAM, 19));
    Wait(0.02);
    EXPECT_TRUE(At(page + "Button_InternationalRelations/Notification").IsActive());
    Navigation().Get<ContainerSocialGUI>()->OnInternationalButtonClicked();
    EXPECT_FALSE(At(page + "Button_InternationalRelations/Notification").IsActive());
    EXPECT_TRUE(At(page + "Container_Social_Relations/Container_Social_Selection_Team/Bar/Notification").IsActive());

    EXPECT_TRUE(mark.IsActive());
    Menu().DeactivateMainNavPanel();
    Player().SetConvocadoSeleccion(false);
    Menu().ShowMainNavPanel(true);
    Wait(0.02);
    EXPECT_FALSE(mark.IsActive()) << "his country has dropped him";
}

TEST_F(MainMenuTest, AfterAMatchTheEventsStandAtOnce) {
    The<ChallengeGUI>().OpenAfterMatch();
    CareerGame::Frames(1);
    const SceneObject& events = At("EventsGUI");
    const float place = events.LocalPosition().x;
    Wait(2);
    EXPECT_EQ(events.LocalPosition().x, place) << "it was still sliding in";
}

TEST_F(MainMenuTest, AnEventMatchIsToldAlsoToWhoTapsAtOnce) {
    ChallengeInfoState& events = The<ChallengeMNG>().State();
    events.InscribeInChallenger("FirstCup", true);
    events.SaveOfflineProgress(ChallengeInfoState::ChallengeMatchResult::WIN);
    events.FinishChallengeMatchMode();
    The<ChallengeGUI>().OpenAfterMatch();
    Wait(0.5);
    const SceneObject& row = *At("EventsGUI").Descendant("Container_Button_Active");
    Tap(*row.Child("Button_Info"));
    Wait(5);
    EXPECT_EQ(Text(*row.Descendant("Label_Wins")), "1");
}

TEST_F(MainMenuTest, WhatAnEventMatchBroughtRingsOnNoOtherPage) {
    using engine::AudioDevice;
    const auto loudest = [](int seconds) {
        float most = 0;
        for (int i = 0; i < 10 * seconds; ++i) {
            Wait(0.1);
            most = std::max(most, std::ranges::max(AudioDevice::Get().Render(AudioDevice::RenderRate / 10)));
        }
        return most;
    };
    engine::Settings::SetText(PlayerPrefKeys::SETTINGS_SOUNDS(), "False");
    The<SoundMNG>().PlayMusica();
    Wait(0.5);
    ASSERT_TRUE(AudioDevice::Get().OpenSilently());
    ChallengeInfoState& events = The<ChallengeMNG>().State();
    events.InscribeInChallenger("FirstCup", true);
    events.SaveOfflineProgress(ChallengeInfoState::ChallengeMatchResult::WIN);
    events.FinishChallengeMatchMode();
    The<ChallengeGUI>().OpenAfterMatch();
    EXPECT_GT(loudest(2), 0);
    Tap(*At("EventsGUI").Descendant("Container_Button_Active")->Child("Button_PlayEvent_Centre"));
    loudest(1);
    EXPECT_EQ(loudest(3), 0);
    AudioDevice::Get().Close();
}

}  // namespace
}  // namespace kickvane
