#pragma once

#include <algorithm>

namespace kickvane {

// The game's tunables.
struct OvValues {
    // --- new career
    static constexpr int MAX_INIT_TEAMS = 6;                                  // clubs of a nation offered at the start
    static constexpr int MAX_INIT_TEAM_POWER = 50, MIN_INIT_TEAM_POWER = 40;  // their strength

    // --- match
    static constexpr int MATCH_MIN_CHANCES = 4;
    // One chance in so many is a penalty; of the others a free kick; of the rest a corner.
    static constexpr int MATCH_PENALTY_PROBABILITY = 35, MATCH_FREEKICKS_PROBABILITY = 10,
                         MATCH_CORNER_PROBABILITY = 10;
    static constexpr float PENALTY_GOAL_CHANCE = 0.75F;  // of a simulated penalty

    // --- plays
    static constexpr float AI_MAX_SHOOT_DISTANCE = 140;
    static constexpr float BALL_TIME_OUT = 3, BALL_TIME_OUT_TRAINING = 1.5F;  // seconds after a shot
    static constexpr float BALL_ROTATION_SPEED = 600;                         // degrees a second

    // --- relations, in points: 0 to MAX_BASE_RELATION, and on top of it what his luxury goods add
    static constexpr int BOSS_RELATION_NOT_CONVOCATED = 10;  // the coach does not call him below this
    static constexpr int BOSS_RELATION_REPLACEMENT = 40;     // he is only a substitute below this
    static constexpr int MAX_BASE_RELATION = 75;
    static constexpr int MAX_CARDS_PLAYS = 3;         // relation plays per matchday
    static constexpr int CARDS_PLAY_ENERGY_COST = 1;  // pieces of energy for one

    // --- career
    static constexpr int MAX_PLAYER_LEVEL = 20;
    static constexpr float MIN_PLAYER_SCORE = 30;  // least transfer score, up to level 9
    static constexpr float MIN_PLAYER_10_SCORE = std::max(MIN_PLAYER_SCORE, 50.0F);
    static constexpr float MAX_SALARY_MULTIPLIER = 1.25F, SALARY_BALANCE_MULTIPLIER = 0.5F;
    static constexpr const char* DEFAULT_RANKING_LEAGUE = "GoalsFR";

    // --- training
    static constexpr int MAX_BASE_SKILL = 50;
    static constexpr int TRAINING_MAX_PER_MATCH = 4;
    static constexpr int TRAINING_ENERGY_COST = 1;  // pieces of energy for a drill

    // --- economy
    static constexpr float COMPETITION_REWARD_MULTIPLIER = 2.5F;
    static constexpr int MINUTES_PER_ENERGY_CONTAINER = 30;
    static constexpr float SHOP_REPAIR_PRICE_MULTIPLIER = 0.6F;
    static constexpr float ENERGYONE_PRICE_SCALE_FACTOR = 1.6F;
    static constexpr float LOW_GEM_COIN_RATIO = 0.06F, MID_GEM_COIN_RATIO = 0.05F, HIGH_GEM_COIN_RATIO = 0.045F;
    // Gems for one of the coins that are missing.
    static constexpr float GetGemRatio(int coins) {
        if (coins < 1001) return LOW_GEM_COIN_RATIO;
        return coins < 10001 ? MID_GEM_COIN_RATIO : HIGH_GEM_COIN_RATIO;
    }

    // --- messages and mini-games
    static constexpr float MANIPULATION_MULTIPLIER = 1;
    static constexpr bool RATE_MESSAGE_ENABLED = true;
    static constexpr int SOCIALNETWORK_SHARE_REWARD_NEWSPAPER = 50;
    static constexpr float FIND_PAIR_TIME_TO_WAIT_UNTIL_SHOW = 1;  // seconds

    static constexpr int CURRENT_BUNDLE = 0;  // newest content bundle; 0 when unknown
};

}  // namespace kickvane
