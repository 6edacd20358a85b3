#pragma once

#include "engine/scene/SceneObject.h"

namespace kickvane {

// How pages say whether he plays: green from the start, orange on the bench, red without him.
struct SelectionLook {
    // Which of a button's "Base_Green", "Base_Orange" and "Base_Red" is seen.
    static void Colour(const engine::SceneObject& button, int status);
    // The same of "UpState", "MiddleState" and "DownState". Returns that one.
    static engine::SceneObject& ShowState(const engine::SceneObject& parent, int status);
    // His season's next match: the banner's "Soccer_State_Arrow", both labels with their reason, and the way on.
    static void Show(const engine::SceneObject& banner, const engine::SceneObject& labels,
                     const engine::SceneObject& button);
    static const char* Explanation();  // the key of the reason in full
};

}  // namespace kickvane
