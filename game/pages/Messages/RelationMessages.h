#pragma once

#include "engine/core/Ref.h"
#include "game/pages/Messages/Message_Base.h"

namespace kickvane {

class GenericBarPopupConfigurer;

// Tells that a relation has suffered or got better.
class Message_DECREASE_RELATIONSHIP : public Message_Extended {
public:
    Message_DECREASE_RELATIONSHIP(MSG_Locations location, std::string text, std::string relation,
                                  MSG_SOURCE source = MSG_SOURCE::AUTO)
        : Message_Extended(MSG_Types::RELATIONSHIP_DECREASE, location, std::move(text), std::move(relation), "",
                           source) {}
    void Show() override;
    void OnAccept() override { DismissAndFinish(); }
};

class Message_INCREASE_RELATIONSHIP : public Message_Extended {
public:
    Message_INCREASE_RELATIONSHIP(MSG_Locations location, std::string text, std::string relation,
                                  MSG_SOURCE source = MSG_SOURCE::AUTO)
        : Message_Extended(MSG_Types::RELATIONSHIP_INCREASE, location, std::move(text), std::move(relation), "",
                           source) {}
    void Show() override;
    void OnAccept() override { DismissAndFinish(); }
};

// A kindness that turns out a trick: the relation suffers whatever he answers. Nobody plays it yet.
class Message_TRAP : public Message_Extended {
public:
    Message_TRAP(MSG_Locations location, std::string relation, std::string text, std::string followUp,
                 MSG_SOURCE source = MSG_SOURCE::AUTO)
        : Message_Extended(MSG_Types::TRAP, location, std::move(text), std::move(relation), std::move(followUp),
                           source) {}
    void Show() override;
    void OnAccept() override;
    void OnCancel() override;

private:
    void Spring();
    engine::Ref<GenericBarPopupConfigurer> m_popUp;
};

}  // namespace kickvane
