#pragma once

#include <string_view>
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
    struct NortheastClub {
        std::string_view name;
        const char* crest;
    };
    static constexpr NortheastClub NortheastClubs[] = {
        {"长春", "changchun"}, {"呼和浩特", "haote"}, {"哈尔滨", "erbin"}, {"延边", "yanbian"},
        {"大连", "dalian"},    {"通辽", "tongliao"},  {"鸡西", "jixi"},    {"沈阳", "shenyang"}};
    static constexpr int HiddenNations[] = {43, 87, 114};  // never on a list
};

}  // namespace kickvane
