#pragma once

#include <array>

namespace kickvane {

// Competitions of the world's tables that rules are tied to: each phase has an id.
namespace CompetitionId {
constexpr int WorldGroups = 10, WorldFinal = 60, FinalOfTheAmericas = 70;
constexpr int EuropeanQualifying = 290, EuropesRunnersUp = 330;
constexpr int EuropeanCrown = 350, EuropeanShield = 360, BaobabCup = 380, SilkRoadCup = 400, NorthernStarCup = 450,
              AndesCup = 7800, PampasShield = 7810, CoralCup = 8110;
constexpr std::array ClubCups{EuropeanCrown,   EuropeanShield, BaobabCup,    SilkRoadCup,
                              NorthernStarCup, AndesCup,       PampasShield, CoralCup};  // their first phases
constexpr int DecidedByItsGroup = 6230;
}  // namespace CompetitionId

// All phases of one competition, and all leagues of a division, share the number of their name.
namespace CompetitionName {
constexpr int WorldCup = 1, ContinentalCup = 4, NationsTrophy = 22, TwoAmericasCup = 24;
constexpr int EuropeanCrown = 5, EuropeanShield = 6, AndesCup = 7, NorthernStarCup = 8, BaobabCup = 9, SilkRoadCup = 21,
              CoralCup = 25, PampasShield = 27;
constexpr int FirstLeague = 10, LastLeague = 15;  // by division
constexpr int NationalCup = 20;
constexpr bool IsLeague(int name) { return name >= FirstLeague && name <= LastLeague; }
}  // namespace CompetitionName

}  // namespace kickvane
