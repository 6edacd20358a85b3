#include "game/career/Competitions/Statistics.h"

#include <algorithm>
#include <iterator>

namespace kickvane {

namespace {

// What each match adds to, and how much.
struct Figure {
    int Statistics::* total;
    int (*of)(const PlayedMatch& match);
    bool isRecord = false;  // the best match counts, not their sum
};
constexpr Figure Figures[] = {
    {&Statistics::Matches, [](const PlayedMatch&) { return 1; }},
    {&Statistics::Goals, [](const PlayedMatch& match) { return match.goals; }},
    {&Statistics::Hattricks, [](const PlayedMatch& match) { return match.goals > 2 ? 1 : 0; }},
    {&Statistics::Passes, [](const PlayedMatch& match) { return match.passes; }},
    {&Statistics::Assists, [](const PlayedMatch& match) { return match.assists; }},
    {&Statistics::Starman, [](const PlayedMatch& match) { return match.score == 10 ? 1 : 0; }},
    {&Statistics::BestGoal, [](const PlayedMatch& match) { return static_cast<int>(match.longestGoal); }, true},
    {&Statistics::BestPass, [](const PlayedMatch& match) { return static_cast<int>(match.longestPass); }, true},
};
static_assert(std::size(Figures) + 4 == sizeof(Statistics) / sizeof(int), "a figure without its row stays 0");

Statistics FiguresOf(const PlayedMatch& match) {
    Statistics figures;
    if (match.statusConvocado == 0) return figures;
    for (const Figure& figure : Figures) figures.*figure.total = figure.of(match);
    figures.CumulativeScore = match.score;
    return figures;
}

}  // namespace

void Statistics::Add(const Statistics& more) {
    for (const auto& [total, of, isRecord] : Figures)
        this->*total = isRecord ? std::max(this->*total, more.*total) : this->*total + more.*total;
    CumulativeScore += more.CumulativeScore;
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
