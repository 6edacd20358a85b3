#include <cmath>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Tween.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/pages/Menu/MainNavigationGUI.h"
#include "game/pages/Training/TrainingLevelsGUI.h"
#include "game/pages/Training/TrainingSkillsPopupController.h"
#include "tests/game/pages/Menu/MenuTest.h"

namespace kickvane {
namespace {

class TrainingPageTest : public MenuTest {
protected:
    TrainingPageTest() : MenuTest(3) {}
    const engine::SceneObject& m_list = *The<MainNavigationGUI>().Object().Descendant("Container_TrainingLevels");
    std::string Stars() const { return m_list.Descendant("Container_Skills")->Find<engine::Label>("Label")->Text(); }
    // How each level of the first two groups looks: done, open, or not yet reached.
    std::string Looks() const {
        std::string looks;
        for (int level = 0; level < 10; ++level) {
            const engine::SceneObject& button =
                *m_list.Descendant("Table")->ChildAt(level / 5)->Child("Table/Button_" + std::to_string(level % 5 + 1));
            looks += button.Child("Base_Done")->IsActiveSelf() ? 'd'
                     : button.Child("Base_On")->IsActiveSelf() ? 'o'
                                                               : '-';
        }
        return looks;
    }
};

TEST_F(TrainingPageTest, TheListOfLevelsFollowsTheStars) {
    auto& training = The<EntrenamientoMNG>();
    for (int level = 1; level <= 4; ++level) training.SetEstrellasExterno(0, level, 3);
    auto& levels = The<TrainingLevelsGUI>();
    levels.SetTrainingType(MiniGameType::skillPotencia);
    EXPECT_EQ(Looks(), "ddddo-----");

    auto& drink =
        *engine::Instantiate("Assets/ArtRes/Prefabs/Menus/SkillPoints", engine::Scenes::Find("Menu_ROOT/UI Root"))
             ->Get<TrainingSkillsPopupController>();
    drink.SetTrainingSkillAmount(2);
    drink.SetTrainingLevels(&levels, MiniGameType::skillPotencia);
    Wait(0.1);
    const auto add = [&drink](const char* skill) {
        drink.Object().Descendant(skill)->Find<engine::Button>("Button_Add")->Tapped();
    };
    add("Container_Skill_Vision");
    EXPECT_EQ(Stars(), "12/150");
    add("Container_Skill_Power");
    EXPECT_EQ(Stars(), "15/150");
    EXPECT_EQ(Looks(), "ddddoo----") << "the last one of a group can be played once more";
}

TEST_F(TrainingPageTest, ItTellsWhenNoDrillsAreLeft) {
    auto& page = The<MainNavigationGUI>();
    The<TrainingLevelsGUI>().SetTrainingType(MiniGameType::skillPotencia);
    // The box of a new level may bring him a trainer while he looks at the list.
    for (const auto& [left, cost, paint] :
         {std::tuple{0, "K_YouCantTrain", "grey"}, {1, "K_Training_DrillCost", "green"}}) {
        The<HabilidadesMNG>().setEntrenamientosMax(left);
        The<HabilidadesMNG>().SaveData();
        Wait(0.02);
        EXPECT_EQ(m_list.Find<engine::Label>("Bottom/Label_DrillsLeft")->Text(), std::to_string(left));
        EXPECT_EQ(m_list.Find<engine::Label>("Bottom/Cost")->Text(), engine::Localized(cost));
        EXPECT_EQ(page.Object().Descendant("Container_Skill_Power")->Find<engine::Sprite>("Button_Train")->GetPaint(),
                  engine::Theme::GetPaint(paint));
    }
}

TEST_F(TrainingPageTest, ABarFlashesOnlyWhenItsNumberChanges) {
    const auto* flash =
        The<MainNavigationGUI>().Object().Descendant("Container_Skill_Power")->GetInChildren<engine::TweenColor>(true);
    The<HabilidadesMNG>().EntrenarHabilidad(SkillTypes::Potencia, 25.5F, 1);
    EXPECT_TRUE(flash->IsPlaying());
    Wait(5);
    Menu().ShowMainNavPanel(true);
    EXPECT_FALSE(flash->IsPlaying()) << "he only comes back";
}

TEST_F(TrainingPageTest, TheListOpensWhereHeStands) {
    Player().SetLevel(17);
    auto& training = The<EntrenamientoMNG>();
    for (int level = 1; level <= 32; ++level) training.SetEstrellasExterno(0, level, 3);
    The<MainNavigationGUI>().CenterOnTab(MainNavContainer::TRAINING);
    Wait(1);
    fingers::Tap(*The<MainNavigationGUI>().Object().Descendant("Container_Skill_Power")->Child("Button_Train"));
    Wait(1.5);
    const engine::SceneObject& next = *m_list.Descendant("Table")->ChildAt(6)->Child("Table/Button_3");
    EXPECT_EQ(next.Find<engine::Label>("Base_On/Label_Level_Num")->Text(), "33");
    EXPECT_LT(std::abs(engine::BoundsOf(next, m_list).Centre().y), 600) << "in the middle of the page";
}

TEST_F(TrainingPageTest, ASkillHeNeverTrainedHasNoDate) {
    const auto lastTrained = [](const char* skill) {
        return The<MainNavigationGUI>()
            .Object()
            .Descendant(skill)
            ->Find<engine::Label>("Label_LastTrained_Data")
            ->Text();
    };
    auto& competitions = The<CompetitionManager>();
    while (competitions.TemporadaActual()->SemanasTotales() < 3) competitions.SimularSiguienteJornadaWithoutSave();
    The<HabilidadesMNG>().EntrenarHabilidad(SkillTypes::Tecnica, 2, 1);
    Wait(0.02);
    EXPECT_EQ(lastTrained("Container_Skill_Technique"), "2 weeks ago");
    EXPECT_EQ(lastTrained("Container_Skill_Power"), "–");
}

TEST_F(TrainingPageTest, BackFromADrillTheLevelsCloseOnThePage) {
    Menu().ShowTrainingLevels();
    Wait(1);
    fingers::Tap(*m_list.Child("Bottom/Button_Prev"));
    const auto* page = The<MainNavigationGUI>().Object().Descendant("Container_Training")->Get<engine::Widget>();
    EXPECT_NEAR(page->PageRect().Centre().x, 0, 1) << "at once";
}

}  // namespace
}  // namespace kickvane
