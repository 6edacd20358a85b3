#include "game/pages/Ranking/RankingLeaguesMNG.h"

#include "engine/core/Log.h"
#include "game/pages/Ranking/RankingService.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

ENGINE_LASTING(RankingLeaguesMNG);

engine::Task<> RankingLeaguesMNG::GetLeagues() {
    if (const auto answer = co_await RankingService::Ask("leagues", engine::Json::Object())) OnLeaguesObtained(*answer);
}

void RankingLeaguesMNG::OnLeaguesObtained(const engine::Json& leagues) {
    m_leaguesDictionary.emplace();
    if (!leagues.IsList()) return engine::LogError("[RankingLeaguesMNG] the leagues are no list");
    for (const engine::Json& league : leagues.Items()) {
        const std::string& code = league["LeagueCode"].Text();
        if (m_leaguesDictionary->Find(code)) return engine::LogError("[RankingLeaguesMNG] {} is given twice", code);
        (*m_leaguesDictionary)[code] = LeagueInfo(code, league["LeagueInfo"]);
    }
}

const LeagueInfo* RankingLeaguesMNG::GetLeagueInfo(const std::string& code) const {
    return m_leaguesDictionary ? m_leaguesDictionary->Find(code) : nullptr;
}

std::vector<int> RankingLeaguesMNG::GetLeaguePrizes(const std::string& code) const {
    const LeagueInfo* league = GetLeagueInfo(code);
    return league ? league->PrizeList : std::vector<int>();
}

std::vector<LeagueInfo> RankingLeaguesMNG::GetLeaguesArray() const {
    std::vector<LeagueInfo> leagues;
    if (m_leaguesDictionary)
        for (const auto& [code, league] : *m_leaguesDictionary) leagues.push_back(league);
    return leagues;
}

std::vector<std::string> RankingLeaguesMNG::GetLeagueCodes() const {
    std::vector<std::string> codes;
    for (const LeagueInfo& league : GetLeaguesArray()) codes.push_back(league.LeagueCode);
    return codes;
}

int RankingLeaguesMNG::GetLeagueIndex(const std::string& code) const { return IndexOf(GetLeagueCodes(), code); }

std::string RankingLeaguesMNG::GetLeagueIcon(const std::string& code) const {
    const LeagueInfo* league = GetLeagueInfo(code);
    return league ? league->LeagueIcon : "";
}

std::string RankingLeaguesMNG::GetleagueName(const std::string& code) const {
    const LeagueInfo* league = GetLeagueInfo(code);
    return league ? league->LeagueName : "";
}

}  // namespace kickvane
