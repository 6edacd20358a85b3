#include <algorithm>
#include <map>
#include <set>

#include "game/career/Competitions/Temporada.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/career/World/Liga.h"
#include "game/system/Saving/SeasonKeys.h"
#include "tests/game/CareerTest.h"
#include "tests/game/career/Competitions/SmallWorld.h"

using namespace kickvane;

namespace {

class DifficultyTest : public CareerTest {
protected:
    // Of many next matches: goals of his side and of the rival, and the share that he wins.
    struct Average {
        float own = 0, rival = 0, won = 0;
    };
    Average Play(int level, float skill) {
        Player().SetLevel(level);
        for (int i = 0; i < 4; ++i) The<HabilidadesMNG>().SetHability(static_cast<SkillTypes>(i), skill);
        constexpr int Matches = 400;
        Average average;
        for (int i = 0; i < Matches; ++i) {
            const auto [own, rival] = DifficultyMNG::Instance()->CalculateResult();
            EXPECT_GE(own, level <= 2 ? 1 : 0);
            EXPECT_GE(rival, 0);
            average.own += static_cast<float>(own) / Matches;
            average.rival += static_cast<float>(rival) / Matches;
            average.won += own > rival ? 1.0F / Matches : 0;
        }
        return average;
    }
};

}  // namespace

TEST_F(DifficultyTest, TrainingPays) {
    const Average weak = Play(2, 1), strong = Play(2, 30);
    EXPECT_GT(strong.own - strong.rival, weak.own - weak.rival + 1);
    EXPECT_GT(strong.own, strong.rival);
    EXPECT_LT(weak.own, weak.rival);
}

TEST_F(DifficultyTest, WhoKeepsLosingHasMoreToHopeForHoweverWeakHeIs) {
    const Average before = Play(5, 1);
    engine::Settings::SetInt(PlayerPrefKeys::NUM_CONSECUTIVE_LOSSES(), 4);
    const Average weak = Play(5, 1), strong = Play(5, 30);
    EXPECT_GT(weak.won, before.won + 0.2F);
    EXPECT_LT(weak.won, strong.won - 0.1F);
}

TEST_F(DifficultyTest, ARivalKeepsItsCharacter) {
    const DifficultyMNG& difficulty = *DifficultyMNG::Instance();
    Player().SetLevel(5);  // a beginner's rivals are all as weak as can be
    DifficultyMNG::Instance()->Calculate();
    const float sum = difficulty.RivalSkillsSum();
    EXPECT_GT(sum, 0.2F);
    DifficultyMNG::Instance()->Calculate();
    EXPECT_EQ(difficulty.RivalSkillsSum(), sum);
    Player().SetLevel(15);
    DifficultyMNG::Instance()->Calculate();
    EXPECT_GT(difficulty.RivalSkillsSum(), sum) << "he faces more of it as he gets better";
}

// In any league to which his own level may have brought him.
TEST_F(DifficultyTest, NoRivalIsMoreThanAFifthAboveTheNextWeakerOne) {
    for (const auto& [id, group] : The<CompetitionManager>().TemporadaActual()->CompetitionGroups()) {
        CompetitionStatistics& played = group->Statistics();  // so good that only his level keeps clubs off
        played.Matches = played.StartingMatches = 1;
        played.Goals = 3;
    }
    The<CompetitionManager>().TemporadaActual()->LoadWorld();
    const int best = ClubOfStrength(90);
    std::map<const Liga*, std::set<int>> leagues;
    for (const auto& [id, team] : The<DataManager>().Equipos())
        if (const Liga* league = team->IsNation() ? nullptr : team->GetLeague()) leagues[league].insert(team->Fuerza());
    std::size_t open = 0;
    for (int level = 1; level <= OvValues::MAX_PLAYER_LEVEL; ++level) {
        Player().SetLevel(level);
        The<DifficultyMNG>().Calculate();
        const auto faced = [](int strength) {
            return static_cast<float>(strength) * The<DifficultyMNG>().ShareFaced(static_cast<float>(strength) / 100);
        };
        int strongest = OvValues::MAX_INIT_TEAM_POWER;
        for (const auto& club : ProgressionMNG::FindTeams(The<ProgressionMNG>().GetScore(best), false))
            strongest = std::max(strongest, club->Fuerza());
        open = 0;
        for (const auto& [league, clubs] : leagues) {
            if (*clubs.begin() > strongest) continue;
            ++open;
            for (auto club = std::next(clubs.begin()); club != clubs.end(); ++club)
                EXPECT_LE(faced(*club), 1.2F * faced(*std::prev(club)))
                    << "level " << level << ", a club of " << *club << " in league " << league->ID();
        }
    }
    EXPECT_EQ(open, leagues.size()) << "in the end he may play anywhere";
}

TEST(Difficulty, ComparesBothWays) {
    EXPECT_FLOAT_EQ(DifficultyMNG::GetRatio(80, 40), 0.5F);
    EXPECT_FLOAT_EQ(DifficultyMNG::GetRatio(40, 80), -0.5F);
    EXPECT_NEAR(DifficultyMNG::GetRatio(0, 50), -1, 0.001F);
    EXPECT_EQ(DifficultyMNG::GetRatio(0, 0), 0);
}

TEST(Difficulty, TheWorldPlaysFootball) {
    const Results results;
    engine::Random::Seed(1);
    FootballWorld world;
    world.SetTables(ShippedTables());
    world.LoadAllCSVData();
    std::vector<std::vector<int>> leagues;
    for (const auto& [id, competition] : world.Competiciones())
        if (const auto* league = dynamic_cast<const Liga*>(competition.get()); league && league->Division() == 1)
            leagues.push_back(league->EquiposCompeticion());
    std::ranges::stable_sort(leagues, std::greater{}, &std::vector<int>::size);
    leagues.resize(10);

    std::map<std::array<int, 2>, int> scores;
    float matches = 0, goals = 0, home = 0, draws = 0;
    for (int season = 0; season < 30; ++season)
        for (const std::vector<int>& clubs : leagues)
            for (int host : clubs)
                for (int guest : clubs) {
                    if (host == guest) continue;
                    const auto power = [&](int club) {
                        return static_cast<float>(world.GetEquipo(club).Fuerza()) / 100;
                    };
                    const auto score = DifficultyMNG::CalculateResult(power(host) + 0.05F, power(guest));
                    ++scores[score];
                    ++matches;
                    goals += static_cast<float>(score[0] + score[1]);
                    home += score[0] > score[1];
                    draws += score[0] == score[1];
                }
    EXPECT_GE(std::ranges::count_if(scores, [&](const auto& entry) { return entry.second > matches / 100; }), 12);
    for (const auto& [score, count] : scores) EXPECT_LT(count, matches / 5) << score[0] << ":" << score[1];
    const auto within = [](float value, float least, float most) {
        EXPECT_GE(value, least);
        EXPECT_LE(value, most);
    };
    within(goals / matches, 2.4F, 3);
    within(home / matches, 0.38F, 0.50F);
    within(draws / matches, 0.22F, 0.32F);

    const engine::Curve& difference = DifficultyMNG::Required().curveGoalsDiff;
    for (float ratio = 0; ratio < 1; ratio += 0.05F)
        EXPECT_LE(difference.At(ratio), difference.At(ratio + 0.05F)) << ratio;
}
