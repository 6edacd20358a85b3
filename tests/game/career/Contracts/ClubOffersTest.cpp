#include "game/career/Contracts/ClubOffers.h"

#include <gtest/gtest.h>

#include "game/career/World/Liga.h"
#include "tests/game/career/Competitions/SmallWorld.h"

namespace kickvane {
namespace {

TEST(ClubOffers, ComeFromWeakClubsButAtHomeFromWholeLeagues) {
    FootballWorld world;
    world.SetTables(ShippedTables());
    world.LoadAllCSVData();
    int nations = 0;
    for (const auto& [continent, record] : world.Continentes())
        for (const Nacion* nation : ClubOffers::NationsOf(continent)) {
            SCOPED_TRACE(nation->ID());
            ++nations;
            EXPECT_TRUE(nation->ID() != 43 && nation->ID() != 87 && nation->ID() != 114);
            const auto offers = ClubOffers::Of(nation->ID());
            EXPECT_FALSE(offers.empty());
            if (nation->ID() == ClubOffers::DefaultNationId) continue;
            for (const auto& [league, club] : offers) {
                EXPECT_LE(club->Fuerza(), 50);
                EXPECT_TRUE(league->HasEquipo(club->ID()));
            }
        }
    EXPECT_GT(nations, 10);

    std::map<int, std::size_t> byLeague;
    for (const auto& offer : ClubOffers::Of(ClubOffers::DefaultNationId)) ++byLeague[offer.league->ID()];
    EXPECT_EQ(byLeague[1690], world.GetCompeticion(1690).EquiposCompeticion().size());
    EXPECT_EQ(byLeague[1700], 8U);
    EXPECT_EQ(byLeague[1710], 0U);
}

}  // namespace
}  // namespace kickvane
