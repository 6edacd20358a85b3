#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// Chooses what is told to the player before and after matches.
class MessagesMNG : public engine::Component, public engine::Single<MessagesMNG> {
public:
    void LoadMessages() {}
    void OnBackToMainNavigation() {}
    void PreMatch_GenerateMessages() {}
};

}  // namespace kickvane
