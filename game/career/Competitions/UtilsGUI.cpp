#include "game/career/Competitions/UtilsGUI.h"

#include "game/career/Competitions/CompetitionsGroup.h"
#include "game/career/World/CompetitionIds.h"
#include "game/career/World/FootballWorld.h"

namespace kickvane {

static std::string LeagueSprite(int nacionID) {
    return nacionID == 71 || nacionID == 75 ? "Item_Cup_06" : "Item_Cup_07";
}

static std::string NameSprite(int nameID) {
    using namespace CompetitionName;
    switch (nameID) {
        case WorldCup:
            return "Item_Cup_01";
        case ContinentalCup:
        case TwoAmericasCup:
        case 23:
            return "Item_Cup_02";
        case EuropeanCrown:
            return "Item_Cup_03";
        case EuropeanShield:
        case BaobabCup:
        case PampasShield:
            return "Item_Cup_04";
        case AndesCup:
            return "Item_Cup_06";
        case NorthernStarCup:
        case SilkRoadCup:
        case NationsTrophy:
        case CoralCup:
            return "Item_Cup_08";
        default:
            return "Item_Cup_05";
    }
}

std::string UtilsGUI::CalculateCompetitionSprite(const CompeticionBase& competicion) {
    return CompetitionName::IsLeague(competicion.NameID()) ? LeagueSprite(competicion.NacionID())
                                                           : NameSprite(competicion.NameID());
}

std::string UtilsGUI::CalculateCompetitionSprite(const CompetitionsGroup& group) {
    if (group.CompetitionGroupType() != CompetitionsGroup::GroupType::League) return NameSprite(group.NameID());
    const CompeticionBase* first = group.CompetitionPhases().empty()
                                       ? nullptr
                                       : FootballWorld::Current().FindCompeticion(group.CompetitionPhases()[0]);
    return LeagueSprite(first ? first->NacionID() : 0);
}

std::string UtilsGUI::CalculateAwardSpriteName(PlayerAward award) {
    return engine::EnumName(award).empty() ? "" : std::string("Item_PlayerAward_0") + FactsOfAwards[award].picture;
}

}  // namespace kickvane
