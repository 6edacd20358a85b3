#include "game/career/Training/EntrenamientoMNG.h"
#include "tests/game/CareerTest.h"

using namespace kickvane;

namespace {

class TrainingTest : public CareerTest {
protected:
    static EntrenamientoMNG& Training() { return The<EntrenamientoMNG>(); }
    static HabilidadesMNG& Skills() { return The<HabilidadesMNG>(); }
    static DrillResult Drill(int level, int stars) {
        return Training().ApplyFinishedDrill(SkillTypes::Potencia, level, stars);
    }
    static void SetStars(int skill, int fromLevel, int toLevel, int stars) {
        for (int level = fromLevel; level <= toLevel; ++level) Training().SetEstrellasExterno(skill, level, stars);
    }
};

}  // namespace

TEST_F(TrainingTest, StarsBecomeSkillAndPayOnce) {
    const int coins = Player().Coins();
    Drill(1, 1);
    Drill(1, 3);
    Drill(1, 2);  // worse: nothing is lost
    EXPECT_EQ(Skills().GetPower(), 1);
    EXPECT_EQ(Training().GetPowerTrainingStars(), 3);
    EXPECT_EQ(Player().Coins(), coins + 10);
    EXPECT_EQ(Player().Experience(), 1);
    EXPECT_EQ(Skills().getEntrenamientosMax(), 1);
    Drill(6, 3);
    EXPECT_EQ(Player().Coins(), coins + 30);
    EXPECT_EQ(Training().CalculaNivel(0), 7);
    Restart();
    Drill(6, 3);
    EXPECT_EQ(Player().Coins(), coins + 30);
    Player().SetLevel(20);
    EXPECT_EQ(Drill(7, 3).experience, 0) << "there is no level to come";
}

TEST_F(TrainingTest, ADrinkFillsTheLowestOpenLevels) {
    Player().SetLevel(3);
    SetStars(0, 1, 9, 3);
    SetStars(0, 10, 10, 1);
    EXPECT_EQ(Training().FillLevelsWithDrink(0), 0.75F);
    EXPECT_EQ(Training().GetStars(0, 10), 3);
    EXPECT_EQ(Training().GetStars(0, 11), 0);
    Skills().SetHability(SkillTypes::Potencia, 10);
    Skills().IncrementarHabilidad(SkillTypes::Potencia, 1, "DrinkSkill");
    EXPECT_EQ(Skills().GetPowerWithoutItems(), 10);
}

TEST_F(TrainingTest, AForgottenSkillLosesItsHighestLevel) {
    SetStars(2, 1, 4, 3);
    Skills().SetHability(SkillTypes::TirosLibres, 4);
    Skills().DisminuirHabilidad(SkillTypes::TirosLibres);
    EXPECT_EQ(Skills().GetFreekicksWithoutItems(), 3);
    EXPECT_EQ(Training().GetStars(2, 4), 0);
    Skills().DisminuirHabilidad(SkillTypes::Vision);
    EXPECT_EQ(Skills().GetVisionWithoutItems(), 0);
}

TEST_F(TrainingTest, WhatHeTrainsBetweenTwoSeasonsIsFreshInTheNext) {
    CompetitionManager& competitions = The<CompetitionManager>();
    while (!CurrentSeason()->TemporadaJugadorFinalizada()) competitions.SimularSiguienteJornadaWithoutSave();
    Skills().IncrementarHabilidad(SkillTypes::Potencia, CurrentSeason()->SemanasTotales(), "DrinkSkill");
    competitions.StartNextSeason();
    EXPECT_EQ(Skills().LastJornada(SkillTypes::Potencia), CurrentSeason()->SemanasTotales());
}

TEST_F(TrainingTest, TheLevelCapsSkills) {
    const std::pair<int, int> caps[] = {{1, 5}, {2, 10}, {3, 10}, {9, 25}, {17, 45}, {18, 50}, {20, 50}};
    for (const auto& [level, cap] : caps) {
        Player().SetLevel(level);
        EXPECT_EQ(Skills().GetMaxSkillsAtCurrentLevel(), cap) << "level " << level;
        Skills().IncrementAll();
        EXPECT_EQ(Skills().GetSkillsWithoutItems(), 4.0F * static_cast<float>(cap));
        EXPECT_TRUE(Training().HasAllOpenStars(3));
    }
}

// Levels are saved before skills; the game may have been closed in between.
TEST_F(TrainingTest, SkillsCatchUpWithTheirLevels) {
    SetStars(0, 1, 3, 3);
    SetStars(0, 4, 4, 2);
    Training().SaveData();
    Restart();
    EXPECT_EQ(Skills().GetPowerWithoutItems(), 3.5F);
}

TEST_F(TrainingTest, FormIsTheRoundedMean) {
    for (const auto& [sum, form] : {std::pair{50.0F, 12}, std::pair{54.0F, 14}}) {
        Skills().UpdateAbilities(sum, 0, 0, 0);
        Skills().PromedioForma();
        EXPECT_EQ(Skills().getForma(), form);
    }
}
