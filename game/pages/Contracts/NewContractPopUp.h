#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/career/Contracts/HandShakeTalks.h"

namespace kickvane {

// How a talk about a new contract ended: what he has, what he would have, and his answer.
class NewContractPopUp : public engine::Component {
public:
    engine::Event<> Renew, Accept, Cancel;  // another try; signed; as it was

    void Show(int club, const ContractTerms& now, const ContractTerms& next, bool success);
    void Lock();  // no more answers

    void OnStart() override;

private:
    void OnAccept();
    bool m_success = false;
};

}  // namespace kickvane
