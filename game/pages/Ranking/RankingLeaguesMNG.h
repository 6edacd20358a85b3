#pragma once

#include <optional>

#include "engine/core/OrderedMap.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/pages/Ranking/LeagueInfo.h"

namespace kickvane {

// The leagues of the weekly ranking, from the lowest to the highest. There are none until the service has told them.
class RankingLeaguesMNG : public engine::Component, public engine::Single<RankingLeaguesMNG> {
public:
    using Leagues = engine::OrderedMap<std::string, LeagueInfo>;

    bool Initialized() const { return m_leaguesDictionary && !m_leaguesDictionary->IsEmpty(); }
    // Asks for them anew: their marks move with every goal of the players. A failure leaves them as they were.
    engine::Task<> GetLeagues();
    void OnLeaguesObtained(const engine::Json& leagues);

    const Leagues* LeaguesDictionary() const { return m_leaguesDictionary ? &*m_leaguesDictionary : nullptr; }
    const LeagueInfo* GetLeagueInfo(const std::string& code) const;
    std::vector<int> GetLeaguePrizes(const std::string& code) const;
    std::vector<LeagueInfo> GetLeaguesArray() const;
    std::vector<std::string> GetLeagueCodes() const;
    int GetLeagueIndex(const std::string& code) const;  // -1 for an unknown one
    // Empty for an unknown one.
    std::string GetLeagueIcon(const std::string& code) const;
    std::string GetleagueName(const std::string& code) const;

private:
    std::optional<Leagues> m_leaguesDictionary;
};

}  // namespace kickvane
