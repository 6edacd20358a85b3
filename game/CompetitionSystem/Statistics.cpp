#include "game/CompetitionSystem/Statistics.h"

#include <algorithm>

namespace kickvane {

void Statistics::AddPerformance(int goals, int passes, int assists, float matchScore, int bestGoal, int bestPass) {
    Goals += goals;
    Passes += passes;
    Assists += assists;
    if (goals > 2) ++Hattricks;
    CumulativeScore += matchScore;
    if (matchScore == 10) ++Starman;
    BestGoal = std::max(BestGoal, bestGoal);
    BestPass = std::max(BestPass, bestPass);
}

void Statistics::UpdateStatistics(int goals, int passes, int assists, int statusConvocado, float matchScore,
                                  int matchResult, int bestGoal, int bestPass) {
    if (statusConvocado != 0) {
        ++Matches;
        AddPerformance(goals, passes, assists, matchScore, bestGoal, bestPass);
    }
    if (matchResult == MATCH_WON) ++MatchesWon;
    if (matchResult == MATCH_DRAW) ++MatchesDraw;
    if (matchResult == MATCH_LOST) ++MatchesLost;
}

float CompetitionStatistics::AverageScore() const {
    const int played = StartingMatches + SubstituteMatches;
    return played > 0 ? CumulativeScore / static_cast<float>(played) : 0;
}

void CompetitionStatistics::UpdateStatistics(int goals, int passes, int assists, float matchScore, int statusConvocado,
                                             int bestGoal, int bestPass) {
    if (statusConvocado != NotCalled) AddPerformance(goals, passes, assists, matchScore, bestGoal, bestPass);
    if (statusConvocado == SubstitutePlayer) ++SubstituteMatches;
    if (statusConvocado == StartingPlayer) ++StartingMatches;
    ++Matches;
}

}  // namespace kickvane
