#pragma once

#include <string>

#include "engine/core/OrderedMap.h"

namespace kickvane {

enum class MSG_NewsTypes {
    QUORE_GADGETS,
    QUORE_HOUSES,
    QUORE_VEHICLES,
    QUORE_STYLELOW,
    QUORE_GIRLSCANDAL,
    QUORE_GIRLJELOUS,
    QUORE_GIRLFRIEND,
    QUORE_GAMBLING,
    NEWS_DEBUTNATIONAL,
    NEWS_MANIPULATION,
    NEWS_BADRELATIONSHIP,
    QUORE_GIRLBADRELATIONSHIP,
    NEWS_EFFECTIVITY,
    NEWS_DEBUT,
    NEWS_TRANSFERRED,
    NEWS_SHOCKINGRESULT,
    NEWS_RESULT,
    NEWS_STARMAN,
    NEWS_DEBUTEFFECTIVITY,
    NEWS_MATCHEFFECTIVITY,
    NEWS_TUTORIALFIRSTNEWS,
    NEWS_TUTORIALWELCOME,
    NEWS_COMPETITION_WON,
    NEWS_PLAYER_AWARDS,
    NEWS_TRANSFER_RUMOUR,
    NEWS_EMPTY,
    QUORE_GIRLFRIEND_BREAK
};

enum class NewspaperLayout { Girlfriend, Coins, Luxury, Award, Relationship, Club, Tuto, Player, Others };
// What his photo shows.
enum class NewspaperPose { AsPlayed, KneeSlide, Star, BigResult, Cup, Gala, Signed, Proud, Waiting, Shrugs, Despairs };
// What the page of a kind of story looks like.
struct NewspaperLook {
    NewspaperLayout layout;
    const char* section;  // the key of the line above the headline
    NewspaperPose pose = NewspaperPose::AsPlayed;
};

// The story of a newspaper page.
struct MessageNewspaper {
    std::string Title, Text;
    std::string Wording;  // the key of the text
    MSG_NewsTypes Type = MSG_NewsTypes::NEWS_EMPTY;
    std::string Img, ItemName;                           // may be empty
    int Team = -1;                                       // the club that it is about, when it isn't his
    engine::OrderedMap<std::string, int> relationships;  // changes in percent of the relation's value
};

}  // namespace kickvane
