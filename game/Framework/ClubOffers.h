#pragma once

#include <vector>

namespace kickvane {

class EquipoBase;
class Liga;
class Nacion;

// What a beginner may choose from.
class ClubOffers {
public:
    struct Offer {
        const Liga* league;
        const EquipoBase* club;
    };
    // Clubs of a nation that would sign him, league by league.
    static std::vector<Offer> Of(int nationId);
    // Nations of a continent with a first division.
    static std::vector<const Nacion*> NationsOf(int continentId);

    static constexpr int DefaultNationId = 42;
};

}  // namespace kickvane
