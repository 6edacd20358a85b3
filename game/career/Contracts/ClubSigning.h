#pragma once

#include "game/career/Contracts/HandShakeTalks.h"

namespace kickvane {

// He joins another club. A kill at any moment leaves him at one club, with that club's contract.
struct ClubSigning {
    int club = 0;
    bool midSeason = false;
    int wage = 0;  // the club's standard one
    ContractTerms terms;
    int coach = 50;  // what the new coach thinks of him

    void Sign() const;

private:
    void MoveToClub() const;
    void SignContract() const;
};

}  // namespace kickvane
