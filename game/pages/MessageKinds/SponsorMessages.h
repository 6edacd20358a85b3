#pragma once

#include "game/pages/Messages/Message_Base.h"

namespace kickvane {

// The next match costs him a sponsor, as quiet as the fans are; or, every ten matches, only luxury keeps one away.
class Message_SPONSOR : public Message_Base {
public:
    explicit Message_SPONSOR(MSG_Locations location) : Message_Base(MSG_Types::SPONSOR, location) {
        m_title = "K_Sponsor";
    }
    int CalculatePriority() override;
    void OnAccept() override { AcceptAndFinish(); }
};

enum class MessageSponsorType { SPONSORS_NONE = 1, SPONSORS_LOST, SPONSORS_UNLOCKED };

// A sponsor was won or lost with the last match.
class Messages_SPONSOR_UNLOCK : public Message_Base {
public:
    explicit Messages_SPONSOR_UNLOCK(MSG_Locations location) : Message_Base(MSG_Types::SPONSOR_UNLOCK, location) {}
    int CalculatePriority() override;
    void Generate() override;
    void Show() override;
    void OnAccept() override;

protected:
    MessageSponsorType m_change = MessageSponsorType::SPONSORS_NONE;
};

// The same for a lost sponsor, with a text of its own. Nobody makes it yet.
class Messages_SPONSOR_LOST : public Messages_SPONSOR_UNLOCK {
public:
    Messages_SPONSOR_LOST(MSG_Locations location, std::string text) : Messages_SPONSOR_UNLOCK(location) {
        m_text = std::move(text);
        m_change = MessageSponsorType::SPONSORS_LOST;
    }
    int CalculatePriority() override { return 0; }
    void Generate() override {}
};

}  // namespace kickvane
