#pragma once

#include <string>

#include "game/Messages/Message.h"

namespace kickvane {

// The coach says why the player isn't in the first team.
class Message_BOSS_NOTIFICATION : public IMessage {
public:
    explicit Message_BOSS_NOTIFICATION(std::string text) : m_text(std::move(text)) {}
    void Show() override;

private:
    std::string m_text;
};

}  // namespace kickvane
