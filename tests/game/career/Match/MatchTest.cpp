#include <algorithm>
#include <map>
#include <regex>
#include <set>

#include "engine/core/EnumNames.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/Contracts/AgentePersonalMNG.h"
#include "game/career/Contracts/EntrenadorPersonalMNG.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Match/PlayKind.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/career/Shop/ComprableItemWearable.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Shop/XPBooster.h"
#include "game/career/Tactics/BoostersMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/World/CompetitionIds.h"
#include "game/career/World/Encuentro.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Match/MatchOnPitch.h"
#include "game/pitch/Basics/OvGameEventsMNG.h"
#include "game/pitch/Plays/ContadorJugadas.h"
#include "game/system/Basics/Wordings.h"
#include "tests/game/CareerTest.h"
#include "tools/career/QuickMatch.h"

using namespace kickvane;

namespace {

class MatchTest : public CareerTest {
protected:
    PartidoMNG& Match() { return The<PartidoMNG>(); }
    Temporada& Season() { return *The<CompetitionManager>().TemporadaActual(); }
    static void EndPlay(OvGameEvents end) {
        OvGameEventsMNG::Instance().MatchEventResults(end);
        OvGameEventsMNG::Instance().OnResultCallback(static_cast<int>(end));
    }
    // Goes on after every break, and loses every ball.
    template <typename Condition>
    bool PlayBadlyUntil(Condition reached) {
        Match().Clock.SetVelocidad(2);
        while (!reached()) {
            if (Match().Clock.IsEndMatch()) return false;
            if (Match().Clock.IsDescanso()) Match().onContinueClicked();
            if (Match().IsMiniJuegoTime()) EndPlay(OvGameEvents::Enemigo);
            engine::Runtime::Step(0.02);
        }
        return true;
    }
    static void SetRelation(const char* key, float value) {
        The<RelacionesMNG>().IncrementarRelacion(key, value - The<RelacionesMNG>().getValue(key));
    }
    static void Use(Boosters::Type tactic) {
        The<BoostersMNG>().AddBooster(tactic, 1);
        The<BoostersMNG>().UseBooster(Boosters(tactic));
    }
};

}  // namespace

TEST_F(MatchTest, LeadsFromKickOffToTheNextMatchday) {
    const int energy = Player().EnergyPieces();
    The<RewardsMNG>().SlowReward = true;
    ASSERT_TRUE(QuickMatch::Play());
    EXPECT_EQ(The<RewardsMNG>().lastMatchGoals, Match().getPlayerGoles()) << "each counts once for the scorer's box";
    EXPECT_EQ(Match().Clock.getMatchMinute(), 90);
    EXPECT_EQ(Match().GetRivalTeamGoals(), Match().Schedule.PlannedScore()[1]);
    const auto fixture = Match().getCurrentEncuentro();
    EXPECT_TRUE(fixture->EncuentroJugado());
    EXPECT_EQ(Player().EnergyPieces(), energy - 4) << "once, however many chances he had";
    EXPECT_NE(Season().GetSiguienteEncuentroJugador(), fixture);
    EXPECT_EQ(The<DataManager>().CurrentSeasonStats().Matches, 1);
    EXPECT_GT(Match().Report.getExperiencia(), 0);
    EXPECT_GT(Match().Earnings.getCoinsTotal(), 0);

    for (const char* closed : {"at the final whistle", "later"}) {
        Restart();
        EXPECT_EQ(The<DataManager>().CurrentSeasonStats().Matches, 1) << closed;
        EXPECT_EQ(Season().PartidosAcumulados(), 1) << closed;
    }
}

TEST_F(MatchTest, IsHisAlsoWhenItTakesHisLastEnergy) {
    Player().SetEnergyPiecesWithoutSave(PlayerMNG::PiecesOfAMatch);
    ASSERT_TRUE(QuickMatch::Play());
    EXPECT_EQ(Player().CheckStatusConvocado(), 0) << "for the next one";
    EXPECT_EQ(The<DataManager>().CurrentSeasonStats().Matches, 1);
}

TEST_F(MatchTest, AnAbandonedMatchStartsAgainAtNil) {
    Match().StartMatch();
    Match().getCurrentEncuentro()->SetGolesLocal(3);
    Match().Clock.SetVelocidad(2);
    CareerGame::Frames(30);
    engine::Settings::Save();  // as its window does when it closes
    Restart();
    EXPECT_EQ(Match().Clock.getVelocidad(), 2) << "as he likes it";
    Match().StartMatch();
    EXPECT_EQ(Match().getHomeScore() + Match().getAwayScore(), 0);
    EXPECT_EQ(Season().PartidosAcumulados(), 0);
}

TEST_F(MatchTest, WhatHePutIntoAMatchComesBackUnlessItCounts) {
    constexpr const char* Booster = "BoosterXPx2";
    const auto owned = [] {
        const XPBooster* booster = Player().SearchXPBoosterBought(Booster);
        return std::array{Player().EnergyPieces(), The<BoostersMNG>().GetBoosterAmount(Boosters::Type::SolidDefenseI),
                          booster ? booster->CurrentMatchDuration : 0};
    };
    Player().AddNewXPBooster(Booster);
    Player().SearchXPBoosterBought(Booster)->CurrentMatchDuration = 1;
    Player().SaveAllXPBooster();
    The<BoostersMNG>().AddBooster(Boosters::Type::SolidDefenseI, 1);
    const auto before = owned();
    Match().StartMatch();
    The<BoostersMNG>().UseBooster(Boosters(Boosters::Type::SolidDefenseI));
    ASSERT_TRUE(PlayBadlyUntil([this] { return Match().EnergyConsumed; }));
    const std::array after{before[0] - PlayerMNG::PiecesOfAMatch, 0, 0};
    EXPECT_EQ(owned(), after);
    for (const char* start : {"first", "second"}) {
        Restart();
        EXPECT_EQ(owned(), before) << start;
    }

    The<BoostersMNG>().UseBooster(Boosters(Boosters::Type::SolidDefenseI));
    ASSERT_TRUE(QuickMatch::Play());
    Restart();
    EXPECT_EQ(owned(), after) << "it was counted";
    Player().MultiplyBoosterEquiped = 2;
    Match().StartMatch();
    EXPECT_EQ(Player().MultiplyBoosterEquiped, 1) << "a booster lifts only matches that it was used in";
}

TEST_F(MatchTest, AMatchBegunWithEndlessEnergyIsFreeToItsEnd) {
    The<DrinksManager>().ActivateInfiniteEnergy(1);
    const int energy = Player().EnergyPieces();
    Match().StartMatch();
    The<DrinksManager>().EndInfiniteEnergy();
    ASSERT_TRUE(PlayBadlyUntil([this] { return Match().EnergyConsumed; }));
    EXPECT_EQ(Player().EnergyPieces(), energy);
}

TEST_F(MatchTest, ShootOutsHaveAWinnerAndOneKickOfHis) {
    int kicks = 0, goals = 0;
    Match().OnPenaltyLaunchCallback.Add([&](int, bool scored) { ++kicks, goals += scored; });
    Match().DEBUG_PENALTIES = true;
    for (int match = 0; match < 5; ++match) {
        kicks = goals = 0;
        Player().AddEnergyPieces(20);
        ASSERT_TRUE(QuickMatch::Play());
        EXPECT_GE(kicks, 6);
        EXPECT_LE(kicks, 10);
        EXPECT_EQ(kicks % 2, 0) << "both sides shoot equally often";
        EXPECT_EQ(goals, Match().Penalties.PenaltyGoalsHome + Match().Penalties.PenaltyGoalsVisitor);
        EXPECT_EQ(Match().getHomeScore() + Match().getAwayScore(), 0) << "kicks are no goals";
        const Encuentro& fixture = *Match().getCurrentEncuentro();
        const bool homeWon = Match().Penalties.PenaltyGoalsHome > Match().Penalties.PenaltyGoalsVisitor;
        EXPECT_EQ(fixture.GetWinningTeam(), homeWon ? fixture.EquipoLocalID() : fixture.EquipoVisitanteID());
        EXPECT_EQ(Match().HasWon(), homeWon == Match().MiEquipoLocal());
        QuickMatch::Leave();
    }
}

TEST_F(MatchTest, ATacticIsThereAgainAfterEveryMatch) {
    auto& tactics = The<BoostersMNG>();
    tactics.AddBooster(Boosters::Type::SolidDefenseI, 9);
    tactics.Equip(Boosters(Boosters::Type::SolidDefenseI), BoosterSlot::Sockets::Socket1);
    const bool& isUsed = tactics.SlotsLockedMatch.at(BoosterSlot::Sockets::Socket1);
    bool isShownUsed = false;
    engine::Trackable screen;
    tactics.OnSlotsUpdatedCallback.Add(&screen, std::function<void()>([&] { isShownUsed = isUsed; }));
    for (const bool shootOut : {false, true}) {
        Match().DEBUG_PENALTIES = shootOut;
        Player().AddEnergyPieces(20);
        Match().StartMatch();
        Use(Boosters::Type::SolidDefenseI);
        EXPECT_TRUE(isShownUsed);
        while (!QuickMatch::PlayToBreak(Match())) Match().onContinueClicked();
        EXPECT_FALSE(isUsed || isShownUsed) << shootOut;
        QuickMatch::Leave();
    }
}

TEST_F(MatchTest, TheCommentaryAnnouncesThePlayThatComes) {
    constexpr std::array<std::pair<std::string_view, std::string_view>, 4> Announced{{
        {"jugadapase", "K_PARTIDO_PLAYERWONBALL2"},
        {"jugadatl", "K_PARTIDO_FREEKICK"},
        {"jugadacorner", "K_PARTIDO_CORNER"},
        {"jugadapenalti", "K_PARTIDO_PENALTY"},
    }};
    std::string line;
    std::set<std::string_view> seen;
    engine::Trackable listener;
    Wordings::OnChosen.Add(&listener, std::function<void(const std::string&)>([&](const std::string& key) {
        if (key.starts_with("K_PARTIDO_")) line = key;
    }));
    The<DicePlay>().Began.Add(&listener, std::function<void(const std::string&)>([&](const std::string& play) {
        if (Match().Clock.PlayingPenalties()) return;
        for (const auto& [family, announcement] : Announced) {
            EXPECT_EQ(line.starts_with(announcement), play.starts_with(family)) << line << " before " << play;
            if (play.starts_with(family)) seen.insert(family);
        }
    }));
    for (int match = 0; match < 15; ++match) {
        Player().AddEnergyPieces(20);
        Match().DEBUG_PENALTIES = false;
        Match().StartMatch();
        if (match == 0) Use(Boosters::Type::Corner);
        if (match == 1) Use(Boosters::Type::PenaltyChance);
        while (!QuickMatch::PlayToBreak(Match())) Match().onContinueClicked();
        QuickMatch::Leave();
    }
    EXPECT_EQ(seen.size(), Announced.size());
}

TEST_F(MatchTest, EveryFamilyOfPlaysBelongsToAKindThatHasItsTexts) {
    for (const std::string& family : ContadorJugadas::Families()) EXPECT_NO_THROW(PlayKind::TypeOf(family)) << family;
    for (std::size_t type = 0; type < engine::EnumNames<MiniGameType>.size(); ++type) {
        const PlayKind& kind = PlayKind::Of(static_cast<MiniGameType>(type));
        if (std::string_view(kind.scene) != "Partido") continue;
        for (const std::string& family : kind.families) EXPECT_GT(ContadorJugadas::NumJugadas(family), 0) << family;
        std::vector<std::string> texts = kind.scored;
        texts.push_back(Wordings::OneOf(kind.failed));
        if (kind.announced) texts.emplace_back(kind.announced);
        if (kind.passed) texts.push_back(Wordings::OneOf(kind.passed));
        for (const std::string& text : texts) EXPECT_TRUE(engine::Localization::Has(text)) << text;
    }
}

TEST_F(MatchTest, TheRefereeAwardsSetPiecesWhoeverOrdersThem) {
    Match().StartMatch();
    std::vector<MatchSound> heard;
    Match().Commentary.OnSoundCallback.Add([&](MatchSound sound) { heard.push_back(sound); });
    using enum MatchSound;
    for (const auto& [play, whistles] : {std::pair{"jugadatl_1/1", std::vector{Whistle}},
                                         {"JugadaCorner_2/1", {Whistle}},
                                         {"JugadaPenalti/1", {Penalty}},
                                         {"jugadapase_0/1", {}}}) {
        heard.clear();
        Match().PredefinedChanceForPlayer(play);
        EXPECT_EQ(heard, whistles) << play;
        EndPlay(OvGameEvents::Fuera);
    }
    const int chances = Match().Figures.chances;
    EXPECT_THROW(Match().PredefinedChanceForPlayer("jugadanadie/1"), std::invalid_argument);
    EXPECT_EQ(Match().Figures.chances, chances);
}

// A long career stays in the hardest families, so those need the most plays.
TEST_F(MatchTest, NoPlayComesTooOftenLateInACareer) {
    Player().SetLevel(20);
    std::map<std::string, float> chances;  // by family, whose plays take turns
    float all = 0;
    engine::Trackable listener;
    The<DicePlay>().Began.Add(&listener, std::function<void(const std::string&)>([&](const std::string& play) {
        ++chances[play.substr(0, play.find('/'))];
        ++all;
    }));
    constexpr int Guided = 6;
    for (int match = 0; match < 100 && !Season().TemporadaJugadorFinalizada(); ++match) {
        Player().AddEnergyPieces(20);
        The<RelacionesMNG>().IncrementarRelacion(RelacionesMNG::COACH, 50);
        ASSERT_TRUE(QuickMatch::Play());
        QuickMatch::Leave();
        if (match >= Guided) continue;
        chances.clear();
        all = 0;
    }
    ASSERT_GT(all, 50);
    for (const auto& [family, count] : chances) {
        EXPECT_LE(count / all / static_cast<float>(ContadorJugadas::NumJugadas(family)), 0.03F) << family;
    }
}

TEST_F(MatchTest, PaysOnePlayOnce) {
    Match().StartMatch();
    Match().SetPlayerAsAttackTeam();
    const int before = Match().GetPlayerTeamGoals();
    The<MatchOnPitch>().SubscribeEvents();  // as a play does that the fans boo away
    Match().PredefinedChanceForPlayer("jugadaarea_0/1");
    EXPECT_TRUE(Match().IsMiniJuegoTime());
    OvGameEventsMNG::Instance().MatchEventResults(OvGameEvents::Gol);
    OvGameEventsMNG::Instance().OnResultCallback(static_cast<int>(OvGameEvents::Gol));
    EXPECT_EQ(Match().GetPlayerTeamGoals(), before + 1);
    EXPECT_EQ(Match().getPlayerGoles(), 1);
    EXPECT_FALSE(Match().IsMiniJuegoTime());
    OvGameEventsMNG::Instance().OnResultCallback(static_cast<int>(OvGameEvents::Gol));
    Match().FinishPlay();
    EXPECT_EQ(Match().getPlayerGoles(), 1);
}

TEST_F(MatchTest, WearsOutBootsTrainerAndAgent) {
    The<ItemsMNG>().RegaloItem("BootsL1", 9);
    The<EntrenadorPersonalMNG>().RegalarEntrenador("TrainPro", 6);
    The<AgentePersonalMNG>().RegalarAgente("AgentPro", 7);
    ASSERT_TRUE(QuickMatch::Play());
    QuickMatch::Leave();
    EXPECT_EQ(The<ItemsMNG>().GetCurrentEquipedBoots()->DurRest(), 8);
    EXPECT_EQ(The<EntrenadorPersonalMNG>().getCurrentTrainerRest(), 5);
    EXPECT_EQ(The<AgentePersonalMNG>().getCurrentAgenteRest(), 6);
}

TEST_F(MatchTest, EveryGoalOfHisNamesHim) {
    Match().StartMatch();
    for (const char* play : {"jugadaarea_0/1", "jugadatl_1/1", "jugadapenalti/1"}) {
        for (int goal = 0; goal < 9; ++goal) {
            Match().PredefinedChanceForPlayer(play);
            const std::size_t line = Match().Commentary.TextosJugada().size();
            EndPlay(OvGameEvents::Gol);
            Match().FinishPlay();
            const std::string& told = Match().Commentary.TextosJugada().at(line);
            EXPECT_TRUE(told.contains(Player().getName())) << told;
        }
    }
}

TEST_F(MatchTest, AGoalCreditsTheDrillsOfItsWeekOnce) {
    std::string told;
    engine::Trackable listener;
    Wordings::OnChosen.Add(&listener, std::function<void(const std::string&)>([&](const std::string& key) {
        if (key.starts_with("K_PARTIDO_TRAINED")) told += key.substr(0, key.find("_v")) + " ";
    }));
    const auto score = [&](const char* play) {
        Match().PredefinedChanceForPlayer(play);
        EndPlay(OvGameEvents::Gol);
        Match().FinishPlay();
    };
    PlayUntilALesson();
    Match().StartMatch();
    Match().Clock.SetMinute(90);  // too late to tell of their keeper, which would be the lesson
    score("jugadatl_1/1");
    EXPECT_EQ(told, "") << "nothing was trained";
    for (const SkillTypes skill : {SkillTypes::TirosLibres, SkillTypes::Vision})
        The<HabilidadesMNG>().EntrenarHabilidad(skill, 2, Season().SemanasTotales());
    score("jugadaarea_0/1");
    EXPECT_EQ(told, "") << "neither helps a shot";
    for (int goal = 0; goal < 2; ++goal) score("jugadatl_1/1");
    EXPECT_EQ(told, "K_PARTIDO_TRAINED_FreeKicks ");
}

TEST_F(MatchTest, ASaveAsksForDrillsWhereTheyMakeKeepersLate) {
    PlayUntilALesson();
    Player().SetLevel(6);
    Match().StartMatch();
    for (const auto& [play, asks] : {std::pair{"jugadapenalti/1", false}, {"jugadaarea_0/1", true}}) {
        Match().PredefinedChanceForPlayer(play);
        EndPlay(OvGameEvents::PorteroParada);
        Match().FinishPlay();
        EXPECT_EQ(Match().Figures.hasTaught, asks) << play;
    }
}

TEST_F(MatchTest, MoreGoalsThanWereMeantWakeTheKeeperWhichItTellsOnceWhileThereIsTime) {
    int told = 0;
    engine::Trackable listener;
    Wordings::OnChosen.Add(&listener, std::function<void(const std::string&)>([&](const std::string& key) {
        told += key.starts_with("K_PARTIDO_KEEPERAWAKE");
    }));
    for (const int minute : {1, 90}) {
        PlayUntilALesson();
        Match().StartMatch();
        told = 0;
        Match().Clock.SetMinute(minute);
        const int meant = Match().Schedule.PlannedScore()[0];
        for (int goal = 1; goal <= meant + 2; ++goal) {
            Match().PredefinedChanceForPlayer("jugadaarea_0/1");
            EndPlay(OvGameEvents::Gol);
            Match().FinishPlay();
            EXPECT_EQ(Match().HardMode, goal > meant) << goal;
            EXPECT_EQ(told, minute < 90 && goal > meant) << goal;
        }
        QuickMatch::Leave();
    }
}

TEST_F(MatchTest, AGreatMatchForHisCountryPleasesWhoDoesNotLoveHimYetThere) {
    Player().SetConvocadoSeleccion(true);
    for (const bool lovedByClub : {true, false}) {
        SetRelation(RelacionesMNG::COACH, lovedByClub ? 75 : 40);
        SetRelation(RelacionesMNG::NAT_COACH, lovedByClub ? 40 : 75);
        Match().StartMatch();
        Match().SetCompeticionYEncuentro(*The<DataManager>().Competiciones().Find(CompetitionId::WorldGroups),
                                         std::make_shared<Encuentro>(Match().MiEquipo, Match().Oponente));
        Match().Figures.goals = 3;
        Match().MatchStats();
        EXPECT_EQ(Match().Report.getTpcBoss() > 0, lovedByClub);
    }
}

TEST_F(MatchTest, CountsMissedMatchesByTheirRealResults) {
    std::array<int, 3> results{};  // lost, drawn, won
    for (int match = 0; match < 12; ++match) {
        Player().SetEnergyPiecesWithoutSave(0);
        ASSERT_EQ(Player().CheckStatusConvocado(), 0);
        Match().StartMatchNoConvocated();
        const auto fixture = Match().getCurrentEncuentro();
        The<CompetitionManager>().SimularSiguienteJornadaWithoutSave();
        ASSERT_TRUE(fixture->EncuentroJugado());
        const int lead = Match().GetGoalsDifference();
        ++results[lead > 0 ? 2 : lead == 0 ? 1 : 0];
    }
    const Statistics& stats = The<DataManager>().CurrentSeasonStats();
    EXPECT_EQ((std::array{stats.MatchesLost, stats.MatchesDraw, stats.MatchesWon}), results);
    EXPECT_EQ(stats.Matches, 0) << "none is one of his";
}

TEST_F(MatchTest, ACardsPlayFollowsTheChanceThatIsBeingTold) {
    std::string line;
    engine::Trackable listener;
    Wordings::OnChosen.Add(&listener, std::function<void(const std::string&)>([&](const std::string& key) {
        if (key.starts_with("K_PARTIDO_GAMEPLAYER"))
            EXPECT_FALSE(std::regex_search(line, std::regex("SHOOT[0-9]"))) << "the ball is still in the air";
        if (key.starts_with("K_PARTIDO_")) line = key;
    }));
    const auto playCard = [this](OvGameEvents end) {
        Match().BoosterStartDrag();
        Use(Boosters::Type::PenaltyChance);
        while (!Match().IsMiniJuegoTime()) CareerGame::Frames(1);
        EndPlay(end);
        The<BoostersMNG>().UnlockSlotActions();
    };
    // The rival's shots are all planned to go in, or to miss.
    const auto rivalShoots = [this] {
        return Match().Commentary.ShowDetailsJugada() && Match().Commentary.EquipoJugada() == Match().Oponente;
    };
    do Match().StartMatch();
    while (Match().Schedule.PlannedScore()[1] == 0);
    for (int minute = -1; PlayBadlyUntil([&] { return rivalShoots() && Match().Clock.getMatchMinute() != minute; });
         minute = Match().Clock.getMatchMinute())
        playCard(OvGameEvents::Fuera);
    EXPECT_EQ(Match().GetRivalTeamGoals(), Match().Schedule.PlannedScore()[1]);

    Match().StartMatch();
    Match().Clock.SetMinute(90);  // the whistle waits for both
    Match().SetPlayerAsAttackTeam();
    Match().ChancePenalty();
    playCard(OvGameEvents::Gol);
    while (!Match().IsMiniJuegoTime()) CareerGame::Frames(1);
    EndPlay(OvGameEvents::Gol);
    EXPECT_EQ(Match().GetPlayerTeamGoals(), 2);
    EXPECT_EQ(Match().GetRivalTeamGoals(), 0);
}

TEST_F(MatchTest, ASubstituteComesOnInTheSecondHalf) {
    auto& tactics = The<BoostersMNG>();
    tactics.AddBooster(Boosters::Type::Corner, 1);
    tactics.Equip(Boosters(Boosters::Type::Corner), BoosterSlot::Sockets::Socket1);
    const bool& cornerIsLocked = tactics.SlotsLockedMatch.at(BoosterSlot::Sockets::Socket1);
    Player().SetForzarSustituto(true);
    Match().StartMatch();
    const int on = Match().iMinutePlayerOn;
    EXPECT_TRUE(on >= 46 && on <= 55) << on;
    ASSERT_TRUE(PlayBadlyUntil([&] { return Match().Clock.getMatchMinute() == on - 1; }));
    EXPECT_TRUE(cornerIsLocked) << "nobody takes a corner from the bench";
    ASSERT_TRUE(PlayBadlyUntil([&] { return Match().IsMiniJuegoTime(); }));
    EXPECT_FALSE(cornerIsLocked);
    EXPECT_GT(Match().Clock.getMatchMinute(), on);
    PlayBadlyUntil([] { return false; });
    EXPECT_GE(Match().getPlayerOportunity(), 3);
}

TEST_F(MatchTest, WhoOnlyLosesBallsIsBooedAndTakenOff) {
    for (int matchday = 0; matchday < 6; ++matchday) The<CompetitionManager>().SimularSiguienteJornadaWithoutSave();
    auto& tactics = The<BoostersMNG>();
    tactics.UnlockLevelSlot();
    for (const auto& [tactic, socket] : {std::pair(Boosters::Type::UpliftI, BoosterSlot::Sockets::Socket1),
                                         std::pair(Boosters::Type::Corner, BoosterSlot::Sockets::Socket2)}) {
        tactics.AddBooster(tactic, 1);
        tactics.Equip(Boosters(tactic), socket);
    }
    SetRelation(RelacionesMNG::FANS, 0);
    SetRelation(RelacionesMNG::TEAM, 75);
    int boos = 0;
    Match().Commentary.OnNewOpportunityCallback.Add([&](Comment kind, const std::string&, const Boosters*) {
        boos += kind == Comment::Boo && Match().iMinutePlayerOn == 0;
    });
    bool isOff = false;
    for (int match = 0; match < 20 && !(isOff && boos > 0); ++match) {
        Player().AddEnergyPieces(20);
        Match().StartMatch();
        isOff = PlayBadlyUntil([&] { return Match().iMinutePlayerOn < 0; });
    }
    EXPECT_GT(boos, 0);
    ASSERT_TRUE(isOff);
    EXPECT_GT(Match().Clock.getMatchMinute(), 60);
    EXPECT_TRUE(tactics.SlotsLockedMatch.at(BoosterSlot::Sockets::Socket2)) << "a corner needs him on the pitch";
    EXPECT_FALSE(tactics.SlotsLockedMatch.at(BoosterSlot::Sockets::Socket1) || tactics.DragLocked());
    EXPECT_FALSE(PlayBadlyUntil([&] { return Match().IsMiniJuegoTime(); })) << "no more chances";
}

TEST_F(MatchTest, ASecondLegIsDecidedOnAggregate) {
    const auto isSecondLeg = [this] {
        const auto* round = dynamic_cast<const FaseEliminatoria*>(Season().GetSiguienteCompeticionJugador().get());
        return round && !round->CanFinishInDraw() && round->FormatoPartidos() != FormatoPartidos::PartidoUnico;
    };
    Start(ClubOfStrength(90));
    while (!isSecondLeg()) {
        ASSERT_FALSE(Season().TemporadaJugadorFinalizada());
        The<CompetitionManager>().WinMatch = true;
        The<CompetitionManager>().SimularSiguienteJornadaWithoutSave();
    }
    ASSERT_TRUE(QuickMatch::Play());
    EXPECT_EQ(Match().TypeMatch(), PartidoMNG::SeveralLegs);
    EXPECT_EQ(Match().getResultadoType(), 4);

    Encuentro returnLeg(1, 2);
    returnLeg.SetResultado(2, 1);
    returnLeg.AddShootOut(4, 5);
    EXPECT_EQ(returnLeg.GetWinningTeam(), 2) << "kicks decide, whoever won the leg";
}

TEST_F(MatchTest, ASolidDefenceHoldsAlsoTheShotThatIsOnItsWay) {
    bool shoots = false;
    engine::Trackable listener;
    Wordings::OnChosen.Add(&listener, std::function<void(const std::string&)>([&](const std::string& key) {
        shoots = key.starts_with("K_PARTIDO_SHOOT") && Match().EquipoOfensivo != Match().MiEquipo;
    }));
    int shots = 0;
    for (int match = 0; match < 5; ++match) {
        Player().AddEnergyPieces(20);
        Match().StartMatch();
        if (PlayBadlyUntil([&] { return shoots; })) {
            ++shots;
            const int goals = Match().GetRivalTeamGoals(), end = Match().Clock.getMatchMinute() + 15;
            Use(Boosters::Type::SolidDefenseI);
            PlayBadlyUntil([&] { return Match().Clock.getMatchMinute() == end; });
            EXPECT_EQ(Match().GetRivalTeamGoals(), goals);
        }
        while (!QuickMatch::PlayToBreak(Match())) Match().onContinueClicked();
        QuickMatch::Leave();
    }
    EXPECT_GT(shots, 0);
}

TEST_F(MatchTest, AnUpliftBringsAChanceAndNeverOutlastsTheMatch) {
    auto& tactics = The<BoostersMNG>();
    for (const auto& [minute, isSubstitute, anyway] : {std::tuple{0, true, 3}, {80, false, 0}}) {
        constexpr int Uplifts = 5;
        Player().AddEnergyPieces(20);
        Player().SetForzarSustituto(isSubstitute);
        Match().StartMatch();
        PlayBadlyUntil([&] { return Match().Clock.getMatchMinute() == minute; });
        const int before = Match().getPlayerOportunity();
        for (int uplift = 0; uplift < Uplifts; ++uplift) {
            Use(Boosters::Type::UpliftIII);
            while (tactics.SlotsLocked()) CareerGame::Frames(1);
        }
        PlayBadlyUntil([] { return false; });
        EXPECT_GE(Match().getPlayerOportunity() - before, anyway + Uplifts) << "lifted in minute " << minute;
    }

    // One that ends with the first minute after the break wears off then, and not before it too.
    std::string told;
    Match().Commentary.OnNewOpportunityCallback.Add([&](Comment, const std::string&, const Boosters* tactic) {
        if (tactic)
            told += std::to_string(Match().Clock.getMatchMinute()) + Boosters::NameOf(tactic->BoosterType) + " ";
    });
    Match().StartMatch();
    Use(Boosters::Type::UpliftI);
    tactics.BoostersUsedInMatch.back().endMinute = 46;
    PlayBadlyUntil([&] { return Match().Clock.IsDescanso() && Match().Clock.getMatchMinute() == 45; });
    EXPECT_TRUE(tactics.UpliftActive());
    tactics.BoostersUsedInMatch.push_back({Boosters(Boosters::Type::UpliftII), 50});
    EXPECT_EQ(tactics.StrengthOf(Boosters::Effect::Uplift), 3) << "they add up";
    PlayBadlyUntil([&] { return Match().Clock.getMatchMinute() > 46; });
    EXPECT_TRUE(tactics.UpliftActive()) << "the other one lasts longer";
    PlayBadlyUntil([&] { return Match().Clock.getMatchMinute() > 50; });
    EXPECT_FALSE(tactics.UpliftActive());
    EXPECT_EQ(told, "0UpliftI 46UpliftI 50UpliftII ");

    Use(Boosters::Type::UpliftI);
    Match().StartMatch();
    EXPECT_FALSE(tactics.UpliftActive() || tactics.DragLocked());
}
