#pragma once

#include <optional>

#include "game/Career/HandShakeTalks.h"

namespace kickvane {

// He joins another club. What was agreed is written down before anything changes, so that a game that ends in the
// middle of it finds him at one club, with its contract, when it starts again.
struct ClubSigning {
    int club = 0;
    bool midSeason = false;
    int year = 0;  // of the season in which he signs
    int wage = 0;  // the club's standard one
    ContractTerms terms;
    int coach = 50;  // what the new coach thinks of him

    void Sign() const;
    static void FinishUnfinished();  // when a career is loaded

private:
    static std::optional<ClubSigning> Read();
    void Write() const;
    void Complete() const;
    void MoveToClub() const;
    void SignContract() const;
};

}  // namespace kickvane
