#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// The player's profile: his look, his numbers and his trophies.
class UserProfileGUI : public engine::Component, public engine::Single<UserProfileGUI> {
public:
    static void ShowUserProfileGUI() {}
    void OnButtonClose() {}
    // New things to wear are waiting.
    static bool ShowNotificationIcon();
};

}  // namespace kickvane
