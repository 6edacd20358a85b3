#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/Messages/Message.h"

namespace kickvane {

// Chooses what is told to the player before and after matches.
class MessagesMNG : public engine::Component, public engine::Single<MessagesMNG> {
public:
    engine::Event<MSG_Types, MSG_Locations> OnMessageFinishedCallback;

    void LoadMessages() {}
    void OnBackToMainNavigation() { PrematchNotificationsGenerated = false; }
    void PreMatch_GenerateMessages() {}
    // What the coach has to say to a player who isn't in the first team; none when there is nothing, or it was said
    // since the menu.
    std::unique_ptr<IMessage> PreMatch_Notification();
    bool PrematchNotificationsGenerated = false;
};

}  // namespace kickvane
