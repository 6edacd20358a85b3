#include "game/career/Contracts/TransferOffers.h"

#include <algorithm>
#include <map>
#include <tuple>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/World/Liga.h"
#include "game/career/World/Nacion.h"

namespace kickvane {
namespace {

// The nation's league in which the club plays; none when that league isn't played.
std::shared_ptr<const Liga> LeagueOf(const Equipo& club, int nationId) {
    for (const int id : club.CompeticionesID()) {
        const auto* competition = FootballWorld::Current().Competiciones().Find(id);
        const auto league = competition ? std::dynamic_pointer_cast<const Liga>(*competition) : nullptr;
        if (league && id != 0 && league->NacionID() == nationId &&
            league->FormatoPartidos() != FormatoPartidos::NoSeJuega)
            return league;
    }
    return nullptr;
}

// The same until his next match, so that who wants him still does after another start.
engine::RandomStream LuckOf(int nationId) {
    return engine::RandomStream(static_cast<std::uint32_t>(CurrentSeason()->PartidosAcumulados() * 1000 + nationId));
}

}  // namespace

TransferOffers::TransferOffers(bool midSeason)
    : m_score(ProgressionMNG::Required().TransferScore()),
      m_maxTeamsPerDivision(LuckOf(0).Int(2, 5)),
      m_midSeason(midSeason) {
    // A season only knows the nations that it is played in. At its end the whole world is open to him.
    if (!midSeason) CurrentSeason()->LoadWorld();
    for (const auto& club : ProgressionMNG::FindTeams(m_score, midSeason)) m_clubs.push_back(club);
}

bool TransferOffers::AnyInMidSeason() {
    const auto club =
        std::dynamic_pointer_cast<Equipo>(FootballWorld::Current().Equipos().At(PlayerMNG::Required().EquipoID()));
    return club && !TransferOffers(true).Of(club->NacionID()).empty();
}

std::vector<const Nacion*> TransferOffers::NationsOf(int continentId) {
    std::vector<const Nacion*> nations;
    for (const auto& [id, team] : FootballWorld::Current().Equipos())
        if (const auto* nation = dynamic_cast<const Nacion*>(team.get());
            nation && nation->ContinenteID() == continentId && CheckNations(id))
            nations.push_back(nation);
    return nations;
}

bool TransferOffers::CheckNations(int nationId) {
    bool isWanted = false;
    for (const auto& club : m_clubs) {
        if (club->NacionID() != nationId) continue;
        if (LeagueOf(*club, nationId)) return true;
        isWanted = true;
    }
    if (isWanted || m_midSeason) return false;

    // Nobody there asked for him. The best club that is weaker than he is takes him all the same.
    const int score = engine::RoundToEven(m_score);
    int smallestGap = 100;
    std::shared_ptr<const Equipo> found;
    for (const auto& club : FootballWorld::Current().FindTeamsByNation(nationId)) {
        const int gap = score - club->Fuerza();
        if (gap < 1 || gap >= smallestGap || club->ID() == PlayerMNG::Required().EquipoID() ||
            !LeagueOf(*club, nationId))
            continue;
        smallestGap = gap;
        found = club;
    }
    if (!found) return false;
    m_clubs.push_back(found);
    return true;
}

const std::vector<TransferOffers::Offer>& TransferOffers::Of(int nationId) {
    if (!m_offers.Has(nationId)) m_offers[nationId] = FindAvailableTeams(nationId);
    return m_offers[nationId];
}

std::vector<TransferOffers::Offer> TransferOffers::FindAvailableTeams(int nationId) const {
    std::map<int, std::vector<Offer>> divisions;
    for (const auto& club : m_clubs)
        if (const auto league = LeagueOf(*club, nationId)) divisions[league->Division()].push_back({league, club});
    std::vector<Offer> drawn;
    engine::RandomStream luck = LuckOf(nationId);
    for (auto& [division, offers] : divisions) {
        const auto most = static_cast<std::size_t>(m_maxTeamsPerDivision);
        if (offers.size() > most) {
            luck.Shuffle(offers);
            offers.resize(most);
        }
        drawn.insert(drawn.end(), offers.begin(), offers.end());
    }
    std::ranges::sort(drawn, {}, [](const Offer& offer) {
        return std::tuple(offer.league->Division(), offer.league->ID(), offer.club->ID());
    });
    return drawn;
}

}  // namespace kickvane
