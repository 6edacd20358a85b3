#include "game/career/Competitions/Statistics.h"

#include <algorithm>
#include <iterator>

namespace kickvane {

static Statistics FiguresOf(const PlayedMatch& match) {
    if (match.statusConvocado == 0) return {};
    return {.Matches = 1,
            .Goals = match.goals,
            .Hattricks = match.goals > 2 ? 1 : 0,
            .Passes = match.passes,
            .Assists = match.assists,
            .Starman = match.score == 10 ? 1 : 0,
            .CumulativeScore = match.score,
            .BestGoal = static_cast<int>(match.longestGoal),
            .BestPass = static_cast<int>(match.longestPass)};
}

void Statistics::Add(const Statistics& more) {
    constexpr int Statistics::* Sums[] = {&Statistics::Matches, &Statistics::Goals,   &Statistics::Hattricks,
                                          &Statistics::Passes,  &Statistics::Assists, &Statistics::Starman};
    static_assert(std::size(Sums) + 6 == sizeof(Statistics) / sizeof(int), "a figure that isn't added here stays 0");
    for (int Statistics::* sum : Sums) this->*sum += more.*sum;
    CumulativeScore += more.CumulativeScore;
    BestGoal = std::max(BestGoal, more.BestGoal);
    BestPass = std::max(BestPass, more.BestPass);
}

void Statistics::UpdateStatistics(const PlayedMatch& match) {
    Add(FiguresOf(match));
    if (match.result == MATCH_WON) ++MatchesWon;
    if (match.result == MATCH_DRAW) ++MatchesDraw;
    if (match.result == MATCH_LOST) ++MatchesLost;
}

float CompetitionStatistics::AverageScore() const {
    const int played = StartingMatches + SubstituteMatches;
    return played > 0 ? CumulativeScore / static_cast<float>(played) : 0;
}

void CompetitionStatistics::UpdateStatistics(const PlayedMatch& match) {
    Add(FiguresOf(match));
    if (match.statusConvocado == NotCalled) ++Matches;
    if (match.statusConvocado == SubstitutePlayer) ++SubstituteMatches;
    if (match.statusConvocado == StartingPlayer) ++StartingMatches;
}

}  // namespace kickvane
