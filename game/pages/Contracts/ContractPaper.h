#pragma once

#include "engine/scene/Component.h"
#include "game/career/Contracts/HandShakeTalks.h"

namespace kickvane {

// The sheet of paper that a contract is written on: who signs with whom, what he has now and what he will have, and the
// line for his name.
class ContractPaper : public engine::Component {
public:
    static constexpr float SigningSeconds = 1.3F;

    void ShowParties(int club, int league);
    void ShowCurrent(const ContractTerms& terms);
    void ShowNew(const ContractTerms& terms);  // better figures in green
    void HideNew();                            // nobody offers anything
    // He writes his name; then the contract goes on.
    void Sign(std::function<void()> signedIt);

private:
    void ShowTerms(const ContractTerms& terms, const char* ending);
    ContractTerms m_current;
};

}  // namespace kickvane
