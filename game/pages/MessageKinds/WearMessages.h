#pragma once

#include "game/pages/Messages/Message_Base.h"

namespace kickvane {

// A luxury good lasts one more match.
class Message_REPAIRLUXURY : public Message_Base {
public:
    explicit Message_REPAIRLUXURY(MSG_Locations location) : Message_Base(MSG_Types::REPAIR_LUXURY, location) {}
    int CalculatePriority() override;
    void Generate() override { Say("K_Msg_Lujo_Roto"); }
    void Show() override;
    void OnAccept() override;
    void OnCancel() override { CancelAndFinish(); }

private:
    std::string m_good;
};

// The first pair of boots of a career is worn out.
class Message_RUNOUT_BOOTS : public Message_Base {
public:
    explicit Message_RUNOUT_BOOTS(MSG_Locations location) : Message_Base(MSG_Types::RUNOUT_BOOTS, location) {}
    int CalculatePriority() override;
    void Generate() override { Say("K_RunOutOfBootsPostMatchMessage"); }
    void Show() override;
    void OnAccept() override;
};

// The hired trainer stays for one more match.
class Message_RUNOUT_TRAINER : public Message_Base {
public:
    explicit Message_RUNOUT_TRAINER(MSG_Locations location) : Message_Base(MSG_Types::RUNOUT_TRAINER, location) {}
    int CalculatePriority() override;
    void Generate() override;
    void OnAccept() override { DismissAndFinish(); }
};

// The hired agent stays for one more match.
class Message_RUNOUT_AGENT : public Message_Base {
public:
    explicit Message_RUNOUT_AGENT(MSG_Locations location) : Message_Base(MSG_Types::NO_AGENT, location) {}
    int CalculatePriority() override;
    void Generate() override;
    void OnAccept() override { DismissAndFinish(); }
};

}  // namespace kickvane
