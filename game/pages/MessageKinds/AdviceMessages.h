#pragma once

#include "game/pages/Messages/Message_Base.h"

namespace kickvane {

// A tip, to beginners more often.
class Message_ADVICE : public Message_Base {
public:
    explicit Message_ADVICE(MSG_Locations location) : Message_Base(MSG_Types::ADVICE, location) {
        m_title = "K_Advice";
    }
    int CalculatePriority() override;
    void Generate() override;
    void OnAccept() override { AcceptAndFinish(); }
};

// Every third match the hired agent says something useful.
class Message_AGENT_RELATIONS_ADVICE : public Message_Extended {
public:
    explicit Message_AGENT_RELATIONS_ADVICE(MSG_Locations location)
        : Message_Extended(MSG_Types::FIRST_TIME_SELECTION, location) {}
    // About one relation: REL_TRAINER, REL_TEAM or REL_FANS.
    Message_AGENT_RELATIONS_ADVICE(MSG_Locations location, MSG_Types type, MSG_SOURCE source = MSG_SOURCE::AUTO);
    int CalculatePriority() override;
    bool IsAgentsAdvice() const override { return true; }
    void Generate() override;
    void Show() override;
    void OnAccept() override { DismissAndFinish(); }
    void OnCancel() override { DismissAndFinish(); }
};

enum class RenewContractMessageType {
    NONE = 1,
    NEGOTIATION_READY,
    COACH_RELATION_INSUFFICIENT,
    TEAM_RELATION_INSUFFICIENT,
    FANS_RELATION_INSUFFICIENT
};

// The agent: the club would talk about a new contract, or what is in the way. Each case once for each contract.
class Messages_RENEWCONTRACT : public Message_Base {
public:
    explicit Messages_RENEWCONTRACT(MSG_Locations location)
        : Message_Base(MSG_Types::AGENT_RENEW_CONTRACT_REMINDER, location) {}
    int CalculatePriority() override;
    void Generate() override;
    void Show() override;
    void OnAccept() override { DismissAndFinish(); }

private:
    RenewContractMessageType m_case = RenewContractMessageType::NONE;
};

}  // namespace kickvane
