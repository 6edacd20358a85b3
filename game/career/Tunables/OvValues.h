#pragma once

#include <algorithm>

// The game's tunables: his career and what he does between matches. Those of a match stand in MatchValues.h, those of
// money and messages in EconomyValues.h.
namespace kickvane::OvValues {

// --- new career
inline constexpr int MAX_INIT_TEAMS = 6;                                  // clubs of a nation offered at the start
inline constexpr int MAX_INIT_TEAM_POWER = 50, MIN_INIT_TEAM_POWER = 40;  // their strength

// --- relations, in points: 0 to MAX_BASE_RELATION, and on top of it what his luxury goods add
inline constexpr int BOSS_RELATION_NOT_CONVOCATED = 10;  // the coach does not call him below this
inline constexpr int BOSS_RELATION_REPLACEMENT = 40;     // he is only a substitute below this
inline constexpr int MAX_BASE_RELATION = 75;
inline constexpr int MAX_CARDS_PLAYS = 3;                      // relation plays per matchday
inline constexpr int CARDS_PLAY_ENERGY_COST = 1;               // pieces of energy for one
inline constexpr float FIND_PAIR_TIME_TO_WAIT_UNTIL_SHOW = 1;  // seconds

// --- career
inline constexpr int MAX_PLAYER_LEVEL = 20;
inline constexpr float MIN_PLAYER_SCORE = 30;  // least transfer score, up to level 9
inline constexpr float MIN_PLAYER_10_SCORE = std::max(MIN_PLAYER_SCORE, 50.0F);
inline constexpr float MAX_SALARY_MULTIPLIER = 1.25F, SALARY_BALANCE_MULTIPLIER = 0.5F;
inline constexpr const char* DEFAULT_RANKING_LEAGUE = "GoalsFR";

// --- training
inline constexpr int MAX_BASE_SKILL = 50;
inline constexpr int TRAINING_MAX_PER_MATCH = 4;
inline constexpr int TRAINING_ENERGY_COST = 1;  // pieces of energy for a drill

}  // namespace kickvane::OvValues
