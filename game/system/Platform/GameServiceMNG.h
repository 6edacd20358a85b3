#pragma once

#include <string>

#include "engine/scene/Scenes.h"

namespace kickvane {

// The names of the game's leaderboards in a platform's game service. Nothing uses them yet.
class GameServiceMNG : public engine::Component, public engine::Single<GameServiceMNG> {
public:
    static constexpr const char *LeaderboardFortunas = "grp_ov_tablaFortunas", *LeaderboardGoles = "grp_ov_tablaGoles",
                                *LeaderboardStarman = "grp_ov_tablaStarman";
    bool firstTimeAuthentication = true;
};

// Achievements and leaderboards of that service. The desktop has none, so the user is never authenticated, and nothing
// is reported or shown. Nothing calls it yet.
class ExternalAPIs : public engine::Component {
public:
    static void LoadGameService() { HandleAuthenticated(false); }
    static void HandleAuthenticated(bool success);
    static void ReportProgress(const std::string& /*achievement*/, double /*progress*/) {}
    static void ReportScore(const std::string& /*leaderboard*/, long long /*score*/) {}
    static void ShowAchievements() {}
    static void ShowLeaderboard() {}
};

// The player picks his country himself: this one does nothing.
class NationalityDetector : public engine::Component {};

}  // namespace kickvane
