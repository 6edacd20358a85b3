#include "game/pages/Profile/TrophyCabinet.h"

#include "engine/ui/Localization.h"
#include "game/career/Competitions/CompetitionHistory.h"
#include "game/career/Competitions/CompetitionWords.h"
#include "game/career/Competitions/UtilsGUI.h"
#include "game/career/World/CustomTypes.h"
#include "game/career/World/TeamNames.h"
#include "game/pages/Competitions/CompetitionRows.h"

namespace kickvane {

using engine::Localized;

namespace {

constexpr int FirstYear = CompetitionRows::YearBeforeTheCareer;  // of season 0

}  // namespace

int TrophyCabinet::YearOf(int season) { return season + FirstYear; }
std::string TrophyCabinet::KeyOf(PlayerAward award) { return std::string("K_POTY_") + FactsOfAwards[award].name; }

std::vector<TrophyCabinet::Trophy> TrophyCabinet::Of(const Seasons& seasons, const Awards& awards,
                                                     const std::string& nationTLA) {
    engine::OrderedMap<std::string, Trophy> competitions;
    engine::OrderedMap<PlayerAward, Trophy> personal;
    for (const auto& [season, records] : seasons) {
        for (const CompetitionHistory& record : records) {
            if (!record.CompetitionWon) continue;
            // By region and cup, since older records give a league and its nation's cup the same code.
            Trophy& trophy = competitions[record.CompetitionTLA.substr(0, 3) + record.CompetitionSpriteName];
            if (trophy.wins.empty()) trophy.sprite = record.CompetitionSpriteName;
            trophy.wins.push_back(
                {YearOf(season), CompetitionWords(record).Title(), TeamNames::OfStored(record.TeamName)});
        }
        const auto* won = awards.Find(season);
        if (!won) continue;
        std::string club;  // his last one of that season; his nation has records too
        for (const CompetitionHistory& record : records)
            if (record.TeamNationTLA.empty()) club = TeamNames::OfStored(record.TeamName);
        for (const PlayerAward award : *won) {
            const std::string team = award == PlayerAward::POTY_National ? Localized(nationTLA) : club;
            Trophy& trophy = personal[award];
            trophy.sprite = UtilsGUI::CalculateAwardSpriteName(award);
            trophy.wins.push_back({YearOf(season), Localized(KeyOf(award)), team});
        }
    }
    std::vector<Trophy> all;
    for (auto& [tla, trophy] : competitions) all.push_back(std::move(trophy));
    for (auto& [award, trophy] : personal) all.push_back(std::move(trophy));
    return all;
}

}  // namespace kickvane
