/*
 * Picks sprite names for cups and awards from ids. A single competition and a group take different
 * ways to the same two tables: LeagueSprite goes by nation, NameSprite by the kind of competition.
 */
#include "game/CompetitionSystem/UtilsGUI.h"

#include "game/CompetitionSystem/CompetitionsGroup.h"
#include "game/World/FootballWorld.h"

namespace kickvane {

static std::string LeagueSprite(int nacionID) {
    return nacionID == 71 || nacionID == 75 ? "Item_Cup_06" : "Item_Cup_07";
}

static std::string NameSprite(int nameID) {
    switch (nameID) {
        case 1:
            return "Item_Cup_01";
        case 4:
        case 23:
        case 24:
            return "Item_Cup_02";
        case 5:
            return "Item_Cup_03";
        case 6:
        case 9:
        case 27:
            return "Item_Cup_04";
        case 7:
            return "Item_Cup_06";
        case 8:
        case 21:
        case 22:
        case 25:
            return "Item_Cup_08";
        default:
            return "Item_Cup_05";
    }
}

std::string UtilsGUI::CalculateCompetitionSprite(const CompeticionBase& competicion) {
    const int name = competicion.NameID();
    // Names 10 to 15 are told apart by nation, so they never reach NameSprite, whose default would
    // give them "Item_Cup_05".
    return name >= 10 && name <= 15 ? LeagueSprite(competicion.NacionID()) : NameSprite(name);
}

std::string UtilsGUI::CalculateCompetitionSprite(const CompetitionsGroup& group) {
    if (group.CompetitionGroupType() != CompetitionsGroup::GroupType::League) return NameSprite(group.NameID());
    // A group has its nation from its first phase. With no phases, or a phase that isn't found,
    // nation 0 leads to "Item_Cup_07".
    const CompeticionBase* first = group.CompetitionPhases().empty()
                                       ? nullptr
                                       : FootballWorld::Current().FindCompeticion(group.CompetitionPhases()[0]);
    return LeagueSprite(first ? first->NacionID() : 0);
}

std::string UtilsGUI::CalculateAwardSpriteName(PlayerAward award) {
    constexpr std::string_view Numbers = "51243";  // club, national team, young player, league, world
    const auto kind = static_cast<std::size_t>(award);
    // The digit is looked up by position: award 3 gives "Item_PlayerAward_04". A negative award
    // turns into a huge unsigned number and ends as an empty name too.
    return kind < Numbers.size() ? std::string("Item_PlayerAward_0") + Numbers[kind] : "";
}

}  // namespace kickvane
