#pragma once

#include "game/pages/Messages/Message_Base.h"

namespace kickvane {

// Somebody offers money for a defeat in the coming match.
class Message_MANIPULATION : public Message_Extended {
public:
    explicit Message_MANIPULATION(MSG_Locations location) : Message_Extended(MSG_Types::MANIPULATION, location) {}
    int CalculatePriority() override;
    void Generate() override;
    void Show() override;
    void OnAccept() override;
    void OnCancel() override { CancelAndFinish(); }

private:
    int m_coins = 0;
};

// After the match: he lost and is paid.
class Message_MANIPULATION_SUCCESS : public Message_Base {
public:
    explicit Message_MANIPULATION_SUCCESS(MSG_Locations location) : Message_Base(MSG_Types::MANIPULATION, location) {}
    int CalculatePriority() override;
    void Generate() override;
    void OnAccept() override;
};

// He didn't lose, or it came out.
class Message_MANIPULATION_FAILED : public Message_Base {
public:
    explicit Message_MANIPULATION_FAILED(MSG_Locations location) : Message_Base(MSG_Types::MANIPULATION, location) {}
    int CalculatePriority() override;
    void Generate() override { Say("K_MessageBlackmailNo"); }
    void OnAccept() override;
};

// Shows which of the two it is, if he sold the last match: after news that came before it.
void TellOfSoldMatch();

}  // namespace kickvane
