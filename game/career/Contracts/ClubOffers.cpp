#include "game/career/Contracts/ClubOffers.h"

#include <algorithm>
#include <tuple>

#include "engine/core/Text.h"
#include "game/career/Tunables/OvValues.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/Liga.h"
#include "game/career/World/Nacion.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {
namespace {

using Offer = ClubOffers::Offer;
using Clubs = std::vector<std::shared_ptr<Equipo>>;

// Leagues of the default nation, whose clubs have rules of their own.
constexpr int SuperLeague = 1690, NortheastSuperLeague = 1700, ThirdDivision = 1710;

Clubs WeakestFirst(int nationId) {
    Clubs clubs = FootballWorld::Current().FindTeamsByNation(nationId);
    std::ranges::stable_sort(clubs, {}, [](const auto& club) { return club->Fuerza(); });
    return clubs;
}

const Liga* LeagueOf(int competitionId) {
    const CompeticionBase* competition = FootballWorld::Current().FindCompeticion(competitionId);
    return competition && competition->IsLiga() ? static_cast<const Liga*>(competition) : nullptr;
}

// Every club, once for each of the nation's leagues that it plays in.
std::vector<Offer> AllOf(int nationId) {
    std::vector<Offer> offers;
    for (const auto& club : WeakestFirst(nationId))
        for (const int id : club->CompeticionesID())
            if (const Liga* league = LeagueOf(id); league && league->NacionID() == nationId)
                offers.push_back({league, club.get()});
    std::ranges::stable_sort(offers, {}, [](const Offer& offer) {
        return std::tuple(-offer.league->Division(), offer.league->ID(), offer.club->Fuerza());
    });
    return offers;
}

bool IsOpenToBeginners(const Offer& offer) {
    const Liga& league = *offer.league;
    const bool known = Contains(ClubOffers::NortheastClubs, offer.club->Nombre(), &ClubOffers::NortheastClub::name);
    if (league.ID() == SuperLeague) return true;
    if (league.ID() == ThirdDivision) return false;
    if (league.ID() == NortheastSuperLeague) return known;
    if (league.NacionID() != ClubOffers::DefaultNationId || league.Division() <= 1) return true;
    return league.Division() == 2 && known;
}

// The weakest clubs that are neither too weak nor too strong; any of the weak ones where there are not enough of those.
std::vector<Offer> ForBeginnersOf(int nationId) {
    const Clubs all = WeakestFirst(nationId);
    const std::size_t limit = std::min<std::size_t>(OvValues::MAX_INIT_TEAMS, all.size());
    Clubs candidates;
    std::ranges::copy_if(all, std::back_inserter(candidates), [](const auto& club) {
        return club->Fuerza() >= OvValues::MIN_INIT_TEAM_POWER && club->Fuerza() <= OvValues::MAX_INIT_TEAM_POWER;
    });
    std::vector<Offer> offers;
    for (const auto& club : candidates.size() < limit ? all : candidates) {
        if (offers.size() >= limit) break;
        if (club->Fuerza() > OvValues::MAX_INIT_TEAM_POWER) continue;
        for (const int id : club->CompeticionesID())
            if (const Liga* league = LeagueOf(id); league && league->FormatoPartidos() != FormatoPartidos::NoSeJuega) {
                offers.push_back({league, club.get()});
                break;
            }
    }
    std::ranges::stable_sort(
        offers, {}, [](const Offer& offer) { return std::tuple(offer.league->Division(), offer.league->ID()); });
    return offers;
}

}  // namespace

std::vector<Offer> ClubOffers::Of(int nationId) {
    const EquipoBase* nation = FootballWorld::Current().FindEquipo(nationId);
    const bool isDefault =
        nationId == DefaultNationId || (nation && nation->IsNation() && engine::ToUpperAscii(nation->TLA()) == "CHINA");
    if (!isDefault) return ForBeginnersOf(nationId);
    std::vector<Offer> offers = AllOf(nationId);
    std::erase_if(offers, [](const Offer& offer) { return !IsOpenToBeginners(offer); });
    return offers;
}

std::vector<const Nacion*> ClubOffers::NationsOf(int continentId) {
    const FootballWorld& world = FootballWorld::Current();
    std::vector<const Nacion*> nations;
    for (const auto& [id, competition] : world.Competiciones()) {
        const Liga* league = LeagueOf(id);
        if (!league || league->Division() != 1 || league->FormatoPartidos() == FormatoPartidos::NoSeJuega ||
            league->ContinenteID() != continentId || Contains(ClubOffers::HiddenNations, league->NacionID()))
            continue;
        const auto* nation = dynamic_cast<const Nacion*>(world.FindEquipo(league->NacionID()));
        if (nation && !Contains(nations, nation)) nations.push_back(nation);
    }
    return nations;
}

}  // namespace kickvane
