#pragma once

#include "game/Messages/Message_Base.h"

namespace kickvane {

// The coach says why the player isn't in the first team.
class Message_BOSS_NOTIFICATION : public Message_Base {
public:
    explicit Message_BOSS_NOTIFICATION(std::string text)
        : Message_Base(MSG_Types::BOSS_NOTIFICATION, MSG_Locations::PREMATCH, std::move(text)) {}
    void Show() override;
    void OnAccept() override;
};

}  // namespace kickvane
