#pragma once

#include "game/pages/Messages/Message_Base.h"

namespace kickvane {

// Two who could like him better want him at the same time, one of them the one who likes him best. Shown on a panel
// before the match.
class Message_DILEMMA : public Message_Extended {
public:
    explicit Message_DILEMMA(MSG_Locations location) : Message_Extended(MSG_Types::DILEMMA, location) {}
    int CalculatePriority() override;
    void Generate() override;
    void Show() override;
    void OnAccept() override;
    void OnCancel() override;

private:
    void Choose(const std::string& winner, const std::string& loser);

    std::string m_relation2;
};

}  // namespace kickvane
