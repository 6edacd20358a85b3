#include "game/pages/Profile/TrophyCabinet.h"

#include <gtest/gtest.h>

#include "engine/storage/Content.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/CompetitionHistory.h"
#include "game/career/World/CustomTypes.h"
#include "game/career/World/FootballWorld.h"

namespace kickvane {
namespace {

CompetitionHistory League(const char* team, bool won) {
    return {.TeamName = team,
            .CompetitionTLA = "ENG",
            .CompetitionNameID = 10,
            .CompetitionPhaseInfoID = 101,
            .CompetitionWon = won};
}
CompetitionHistory WorldCup() {
    return {.TeamName = "K_Team",
            .TeamNationTLA = "K_Team",
            .CompetitionTLA = "WLD",
            .CompetitionNameID = 1,
            .CompetitionType = static_cast<int>(TipoCompeticion::FaseEliminatoriaMundial),
            .CompetitionWon = true};
}

TEST(TrophyCabinetTest, ShowsEachTrophyOnceWithItsSeasons) {
    engine::Content::MountFolder("content");
    engine::Localization::Load("Assets/ArtRes/StaticAssets/Localization");
    engine::Localization::SetLanguage("English");
    const FootballWorld world;
    TrophyCabinet::Seasons seasons;
    seasons[1] = {League("Derby", true), WorldCup()};
    seasons[2] = {League("Derby", false)};
    seasons[3] = {League("Leeds", true), WorldCup()};  // his club's awards stay those of Leeds
    seasons[4] = {};
    TrophyCabinet::Awards awards;
    awards[3] = {PlayerAward::POTY_Young, PlayerAward::POTY_National};
    awards[4] = {PlayerAward::POTY_Young};  // a season without any competition has no team to name
    awards[9] = {PlayerAward::POTY_World};  // nor is one shown that the history lacks
    const auto trophies = TrophyCabinet::Of(seasons, awards, "K_Fans");

    ASSERT_EQ(trophies.size(), 4U);
    ASSERT_EQ(trophies[0].wins.size(), 2U);
    EXPECT_EQ(trophies[0].wins[0].year, 2017);
    EXPECT_EQ(trophies[0].wins[0].competition, "English First Division");
    EXPECT_EQ(trophies[0].wins[1].team, "Leeds");
    EXPECT_EQ(trophies[1].wins[0].competition, "World Cup");
    EXPECT_EQ(trophies[1].wins[0].team, "Team");
    EXPECT_EQ(trophies[2].sprite, "Item_PlayerAward_02");
    EXPECT_EQ(trophies[2].wins[0].team, "Leeds");
    EXPECT_EQ(trophies[2].wins[1].team, "");
    EXPECT_EQ(trophies[3].wins[0].team, "Fans");
    EXPECT_TRUE(TrophyCabinet::Of({}, awards, "").empty());
    engine::Content::UnmountAll();
}

}  // namespace
}  // namespace kickvane
