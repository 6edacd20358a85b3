#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Rewards/CrateLocalRewardFlow.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Shop/BebidasMNG.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/LujoMNG.h"
#include "game/career/Shop/XPBooster.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "tests/game/CareerTest.h"
#include "tests/support/ExpectedLog.h"

using namespace kickvane;

using PlayerTest = CareerTest;

namespace {

// Everything that a career keeps, in one text.
std::string Everything() {
    const PlayerMNG& player = PlayerMNG::Required();
    const RelacionesMNG& relations = RelacionesMNG::Required();
    const HabilidadesMNG& skills = HabilidadesMNG::Required();
    const BoostersMNG& boosters = BoostersMNG::Required();
    const LujoMNG& luxury = LujoMNG::Required();
    const ItemsMNG& items = ItemsMNG::Required();
    std::string text = engine::format(
        "{} coins {} gems {} energy level {} {}/{} relations {} {} {} {} sponsors {} wage {} card plays {}",
        player.Coins(), player.Gems(), player.EnergyPieces(), player.Level(), player.Experience(),
        player.getMaxExperience(), relations.Entrenador(), relations.Equipo(), relations.Fans(),
        relations.getPatrocinadores(), PatrocinadoresMNG::Required().getTotalDesbloqueados(),
        ProgressionMNG::Required().GetContract()->CurrentSalary, relations.EntrenamientosMax());
    text += engine::format(" skills {} form {} drills {} stars {}", skills.GetSkillsWithoutItems(), skills.getForma(),
                           skills.getEntrenamientosMax(), EntrenamientoMNG::Required().GetPowerTrainingStars());
    text += engine::format(" boots '{}' {} agent '{}' {} trainer '{}' {}", items.getBotasUsingSlot(),
                           items.GetCurrentEquipedBoots() ? items.GetCurrentEquipedBoots()->DurRest() : 0,
                           AgentePersonalMNG::Required().getCurrentAgente(),
                           AgentePersonalMNG::Required().getCurrentAgenteRest(),
                           EntrenadorPersonalMNG::Required().getCurrentTrainer(),
                           EntrenadorPersonalMNG::Required().getCurrentTrainerRest());
    text += engine::format(" goods {} lifestyle {} cans {} tactics {} slot {} XP {} free box line {} looks {}",
                           luxury.GetOwnedLuxury().size(), luxury.getSumaLujoComprados(),
                           BebidasMNG::Required().getTotalBebidas(), boosters.GetBoosterAmount(Boosters::Type::Corner),
                           static_cast<int>(boosters.Slots.at(BoosterSlot::Sockets::Socket1)),
                           player.XPBoosterEquipped() ? player.XPBoosterEquipped()->CurrentMatchDuration : 0,
                           RewardsMNG::Required().quickCounter,
                           PlayerMNG::Required().GetUserProfileData().BoughtItems.size());
    return text + (DrinksManager::Required().EnergyBuffActive() ? " unlimited energy" : "");
}

// Something of everything.
void LiveWell() {
    PlayerMNG& player = PlayerMNG::Required();
    player.AddCoins(100'000);
    player.AddGems(300);
    player.AddExperience(100, "test");
    player.AddEnergyPieces(-9);
    CrateLocalRewardFlow::ApplyCrateRewardsAndShowGacha(
        "Tacticbooster,Corner;Drink,EngMax;Boosterxp,BoosterXPx2;Luxury,Phone;Agent,AgentPro;Trainer,TrainAmateur;"
        "Item,Boots_Common_01_L0;Appearance,CamisetaTirantes01",
        Crate::Type::BIG);
    ItemsMNG::Required().EquiparObjeto("Boots_Common_01_L0");
    BoostersMNG::Required().Equip(Boosters::Type::Corner, BoosterSlot::Sockets::Socket1);
    RelacionesMNG::Required().IncrementarRelacion(RelacionesMNG::FANS, 12);
    RelacionesMNG::Required().DecreaseRelacionesMax();
    EntrenamientoMNG::Required().ApplyFinishedDrill(SkillTypes::Potencia, 1, 3);
    RewardsMNG::Required().GetQuick();
}

}  // namespace

TEST_F(PlayerTest, EverythingSurvivesARestart) {
    LiveWell();
    const std::string before = Everything();
    Restart();
    EXPECT_EQ(Everything(), before);
}

TEST_F(PlayerTest, ASecondCareerInheritsNothing) {
    const std::string fresh = Everything();
    LiveWell();
    DrinksManager::Required().RewardInfiniteEnergy(60);
    ASSERT_NE(Everything(), fresh);
    m_game->NewCareer("Bea", ClubOfStrength(45));
    EXPECT_EQ(Everything(), fresh);
    Restart();
    EXPECT_EQ(Everything(), fresh);
}

TEST_F(PlayerTest, ACareerThatCannotBeginLeavesRoomForOneThatCan) {
    ProfileManager& careers = The<ProfileManager>();
    const int club = Player().EquipoID(), nation = Player().NacionID();
    {
        const ExpectedLog refused("there is a career with the index 0 already");
        EXPECT_ANY_THROW(careers.BeginCareer("Bea", nation, club, 9));
        EXPECT_EQ(careers.CurrentProfile().Name, "Alex");
    }
    careers.DeleteProfileFromDictionary(0);
    {
        constexpr int NoClub = 999'999;
        const ExpectedLog unsound("The world's tables lead to no sound season");
        EXPECT_ANY_THROW(careers.BeginCareer("Bea", nation, NoClub, 9));
        EXPECT_FALSE(engine::Files::Exists(PathOf("Temporada")));
    }
    careers.BeginCareer("Bea", nation, club, 9);
    CareerGame::Frames(5);
    Restart();
    EXPECT_EQ(Player().getName(), "Bea");
}

// Whatever is damaged is set aside, and only what it held starts afresh.
TEST_F(PlayerTest, DamagedFilesCostTheirOwnRecordOnly) {
    LiveWell();
    const int coins = Player().Coins();
    for (const char* record :
         {"Relaciones", "Sponsors", "Contract", "Habilidades", "PlayerTrainings", "Botas", "Agente", "Entrenador",
          "Lujo", "Bebidas", "Rewards", "EnergyDrinks", "AppearanceItems", "Dump"})
        for (const char* copy : {"", "_bkp"})
            if (engine::Files::Exists(PathOf(record) + copy)) Damage(PathOf(record) + copy);
    const ExpectedLog damaged("damaged");
    Restart();
    EXPECT_EQ(Player().Coins(), coins);
    EXPECT_EQ(The<RelacionesMNG>().Fans(), 50);
    EXPECT_EQ(The<ProgressionMNG>().GetContract()->BaseSalary, 62);
    EXPECT_TRUE(The<ItemsMNG>().ItemsLoaded());
    EXPECT_TRUE(The<ItemsMNG>().getBotasUsingSlot().empty());
    EXPECT_GE(Player().EnergyPieces(), 10);
}

TEST_F(PlayerTest, FiguresComeBackFromTheirCopyAndElseFromTheTable) {
    Player().AddCoins(1234);
    const int coins = Player().Coins();
    const ExpectedLog damaged("damaged"), restored("restored");
    Damage(PathOf("PlayerStats"));
    Restart();
    EXPECT_EQ(Player().Coins(), coins);
    Damage(PathOf("PlayerStats"));
    Damage(PathOf("PlayerStats") + "_bkp");
    Restart();
    EXPECT_EQ(Player().Coins(), 150);
    EXPECT_EQ(Player().getStatus(), StatusPlayer::InitialBonus);
    EXPECT_TRUE(Player().PlayerStatsLoaded());
}

TEST_F(PlayerTest, ExperienceRaisesOneLevelAtATime) {
    int levelUps = 0;
    Player().OnLevelUpdatedCallback.Add([&] { ++levelUps; });
    Player().AddExperience(70, "test");
    Player().AddExperience(300, "test");
    EXPECT_EQ(Player().Level(), 2);
    EXPECT_EQ(Player().Experience(), 295);
    EXPECT_EQ(Player().getMaxExperience(), 150);
    EXPECT_EQ(levelUps, 1);
    Player().AddExperience(-1000, "test");
    EXPECT_EQ(Player().Experience(), 0);
    Player().SetLevel(20);
    Player().AddExperience(5000, "test");
    EXPECT_EQ(Player().Level(), 20);
    EXPECT_EQ(Player().Experience(), 0);
}

TEST_F(PlayerTest, MoneyNeitherRunsOverNorBelowZero) {
    Player().AddCoins(2'000'000'000);
    Player().AddCoins(2'000'000'000);
    EXPECT_GT(Player().Coins(), 0);
    Player().AddGems(-1000);
    EXPECT_EQ(Player().Gems(), 0);
}

TEST_F(PlayerTest, TheCoachChoosesByEnergyAndRelation) {
    EXPECT_EQ(Player().CheckStatusConvocado(), 2);
    for (const bool isBenched : {true, false}) {
        Player().SetForzarSustituto(isBenched);
        Restart();
        EXPECT_EQ(Player().CheckStatusConvocado(), isBenched ? 1 : 2);
    }
    RelacionesMNG& relations = The<RelacionesMNG>();
    relations.IncrementarRelacion(RelacionesMNG::COACH, -11);
    EXPECT_EQ(Player().CheckStatusConvocado(), 1);
    relations.IncrementarRelacion(RelacionesMNG::COACH, -30);
    EXPECT_EQ(Player().CheckStatusConvocado(), 0);
    relations.IncrementarRelacion(RelacionesMNG::COACH, 60);
    Player().AddEnergyPieces(-17);
    EXPECT_EQ(Player().CheckStatusConvocado(), 0);
    EXPECT_FALSE(Player().CheckMatchEnergy());
    for (const char* asked : {"first", "again, as he hasn't taken the refill"})
        EXPECT_TRUE(Player().IsFirstTimeNotSummoned()) << asked;
    Player().ClearFirstTimeNotSummoned();
    EXPECT_FALSE(Player().IsFirstTimeNotSummoned());
}

TEST_F(PlayerTest, ExperienceBoostersFollowEachOther) {
    Player().AddNewXPBooster("BoosterXPx1");
    Player().AddNewXPBooster("BoosterXPx4");
    Player().EquipXPBoosterByIndex(0);
    for (int match = 0; match < 10; ++match) Player().UpdateXPBoosterDuration();
    EXPECT_EQ(Player().MultiplyBoosterEquiped, 1.5F);
    EXPECT_EQ(Player().XPBoosterEquipped()->NameBooster, "BoosterXPx4");
    Player().AddNewXPBooster("BoosterXPx4");
    EXPECT_EQ(Player().XPBoosterEquipped()->CurrentMatchDuration, 20);

    const ExpectedLog refused("no experience booster 'EngMax'");
    Player().AddNewXPBooster("EngMax");
    Player().AddCoins(1000);
    const int coins = Player().Coins();
    The<DrinksManager>().PurchaseItem("EngMax");
    EXPECT_EQ(Player().Coins(), coins);
    EXPECT_FALSE(Player().HasBoughtThisXPBooster("EngMax"));
}

TEST_F(PlayerTest, TheAgentPaysWhileHisMatchesLast) {
    AgentePersonalMNG& agents = The<AgentePersonalMNG>();
    EXPECT_EQ(agents.GetCurrentBonusSalary(), 0);
    agents.RegalarAgente("AgentPro", 1);
    agents.RegalarAgente("AgentAmateur", 5);  // worse: only kept
    EXPECT_EQ(agents.getCurrentAgente(), "AgentPro");
    EXPECT_EQ(agents.GetCurrentBonusSalary(), 80);
    agents.RestarJornada();
    EXPECT_FALSE(agents.hasAgente());
    EXPECT_EQ(agents.GetCurrentBonusGoals(), 0);

    HabilidadesMNG& skills = The<HabilidadesMNG>();
    The<EntrenadorPersonalMNG>().RegalarEntrenador("TrainAmateur");
    EXPECT_EQ(skills.getEntrenamientosMax(), 5);
    The<EntrenadorPersonalMNG>().RegalarEntrenador("TrainPro");
    EXPECT_EQ(skills.getEntrenamientosMax(), 6);
}
