/*
 * Adds one match at a time to running totals. Both UpdateStatistics methods share AddPerformance
 * but count differently: the plain one raises Matches only when statusConvocado isn't 0, while the
 * competition one raises it for each match passed in. No match is remembered, so passing the same
 * one twice counts it twice.
 */
#include "game/CompetitionSystem/Statistics.h"

#include <algorithm>

namespace kickvane {

void Statistics::AddPerformance(const PlayedMatch& match) {
    Goals += match.goals;
    Passes += match.passes;
    Assists += match.assists;
    if (match.goals > 2) ++Hattricks;
    CumulativeScore += match.score;
    if (match.score == 10) ++Starman;
    BestGoal = std::max(BestGoal, match.bestGoal);
    BestPass = std::max(BestPass, match.bestPass);
}

void Statistics::UpdateStatistics(const PlayedMatch& match) {
    if (match.statusConvocado != 0) {
        ++Matches;
        AddPerformance(match);
    }
    if (match.result == MATCH_WON) ++MatchesWon;
    if (match.result == MATCH_DRAW) ++MatchesDraw;
    if (match.result == MATCH_LOST) ++MatchesLost;
}

float CompetitionStatistics::AverageScore() const {
    // Matches would be the wrong divisor, as it includes matches without a call-up. Two starts,
    // one substitution and a total of 21 give 7.
    const int played = StartingMatches + SubstituteMatches;
    return played > 0 ? CumulativeScore / static_cast<float>(played) : 0;
}

void CompetitionStatistics::UpdateStatistics(const PlayedMatch& match) {
    if (match.statusConvocado != NotCalled) AddPerformance(match);
    if (match.statusConvocado == SubstitutePlayer) ++SubstituteMatches;
    if (match.statusConvocado == StartingPlayer) ++StartingMatches;
    ++Matches;
}

}  // namespace kickvane
