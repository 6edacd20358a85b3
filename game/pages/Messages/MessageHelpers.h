#pragma once

#include "engine/core/Random.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Localization.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/pages/Messages/MessagesMNG.h"
#include "game/system/Saving/PrefKey.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

namespace messages {

using engine::Localized;
using engine::Random;
using engine::Settings;
namespace Keys = PlayerPrefKeys;

inline PlayerMNG& Player() { return PlayerMNG::Required(); }
inline RelacionesMNG& Relations() { return RelacionesMNG::Required(); }
inline Temporada& Season() { return *CurrentSeason(); }
inline MessagesMNG& Messages() { return MessagesMNG::Required(); }
inline OvPopUpMNG& PopUps() { return OvPopUpMNG::Required(); }
inline bool WasLast(MSG_Types type) { return Messages().WasLast(type); }

// A line of its own, with the full stop that the texts leave out.
std::string Sentence(const std::string& words);

std::vector<std::string> WhoCouldLikeHimBetter();

// Makes near priorities change places.
inline int Jitter() { return Random::Int(-MessagesPriorities::RANDOM_FACTOR, MessagesPriorities::RANDOM_FACTOR); }

// Points for a value: "atLow" at the lower end of its range, "atHigh" at the upper one, and on along this line outside.
struct Range {
    float low, high;
};
int Points(float value, Range range, float atLow, float atHigh);
inline int Points(int value, Range range, float atLow, float atHigh) {
    return Points(static_cast<float>(value), range, atLow, atHigh);
}

// "popupimages/Item_" + kind for a popup, which takes it. With a sprite that takes the place of the template's, and an
// amount of coins below it unless that is 0.
engine::SceneObject* MakeItemPicture(const std::string& kind, const std::string& sprite = {}, int coins = 0);
engine::SceneObject* MakeItemPicture(const std::string& kind, const Comprable* item);  // or none

// From the pages before a match back to the menu.
void LeavePreMatch();
// And on to the luxury goods.
void GoToLuxury(const std::string& good);

}  // namespace messages
}  // namespace kickvane
