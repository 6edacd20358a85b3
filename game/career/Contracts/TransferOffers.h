#pragma once

#include <memory>
#include <vector>

#include "engine/core/OrderedMap.h"

namespace kickvane {

class Equipo;
class Liga;
class Nacion;

// The clubs that want the footballer, for one visit to the transfer screen: a nation's offers are drawn once.
class TransferOffers {
public:
    // They outlive the world that they come from, which is loaded anew at the end of a season.
    struct Offer {
        std::shared_ptr<const Liga> league;
        std::shared_ptr<const Equipo> club;
    };
    TransferOffers() = default;
    explicit TransferOffers(bool midSeason);
    // Whether a club of the nation that he plays in would have him now, in the middle of a season.
    static bool AnyInMidSeason();

    // Nations of a continent with a club that he may go to.
    std::vector<const Nacion*> NationsOf(int continentId);
    // League by league.
    const std::vector<Offer>& Of(int nationId);

private:
    bool CheckNations(int nationId);
    std::vector<Offer> FindAvailableTeams(int nationId) const;

    std::vector<std::shared_ptr<const Equipo>> m_clubs;
    engine::OrderedMap<int, std::vector<Offer>> m_offers;  // by nation
    float m_score = 0;
    int m_maxTeamsPerDivision = 0;
    bool m_midSeason = false;
};

}  // namespace kickvane
