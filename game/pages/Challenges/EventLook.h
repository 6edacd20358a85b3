#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

namespace kickvane {

struct GiftLook;
class ChallengeData;

// How an event is shown, the same on the home page, in the list and in its details.
struct EventLook {
    // "Ends in 2 d 5 h", "Starts in 3 h 20 min"; empty for an event that is always there.
    static std::string TimeText(const ChallengeData& event);
    // The sprite of its picture: its own, or that of its kind.
    static std::string Banner(const ChallengeData& event);
    // Fills a "Container_Icon_Event": the kind of event, its holiday, and the picture that came from its address.
    static void ShowIcons(const engine::SceneObject& icons, const ChallengeData& event);
    // A "Base_Tshirt" or "Container_Flag", and the name where there is a "Label_Team".
    static void ShowTeam(const engine::SceneObject& holder, int team, bool isWorldMatch);
    static GiftLook Prize(const ChallengeData& event);  // of an event that has only one
    // The shirt of his side; a choice of shirts as long as he has none.
    static GiftLook Shirt(const ChallengeData& event);
    // Picture of the final prize: the thing itself, or a present for several.
    static std::string PrizeSprite(const ChallengeData& event);
    // How often he has won and lost it; hidden before the first time.
    static void ShowHistory(engine::SceneObject& history, const ChallengeData& event);
    // "Base_Time" or "Base_NoTime", with name and time; returns the one that is shown.
    static engine::SceneObject& ShowName(const engine::SceneObject& row, const ChallengeData& event);
};

}  // namespace kickvane
