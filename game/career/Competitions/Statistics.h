#pragma once

namespace kickvane {

// What the footballer does in a match that counts for his records.
struct CountedFigures {
    int goals = 0, passes = 0, assists = 0;
    float longestGoal = 0, longestPass = 0;  // metres; he scores from 25 at most
};
// The same with how it ended.
struct PlayedMatch : CountedFigures {
    int statusConvocado = 0;  // 0 not called, 1 substitute, 2 starter
    int result = 0;           // 1 won, 0 drawn, -1 lost
    float score = 0;
};

// What he has done in his matches: of a season, a career, or a year at one team. Matches of events don't belong to
// them: their goals and number lie in the settings, CHALLENGE_GOALS and CHALLENGE_MATCHES, and his profile adds them.
struct Statistics {
    static constexpr int MATCH_WON = 1, MATCH_DRAW = 0, MATCH_LOST = -1;

    int Matches = 0, Goals = 0;
    int Hattricks = 0;  // matches with three goals or more
    int Passes = 0, Assists = 0;
    int Starman = 0;                 // matches rated 10
    float CumulativeScore = 0;       // sum of the ratings
    int BestGoal = 0, BestPass = 0;  // the longest ones
    int MatchesWon = 0, MatchesDraw = 0, MatchesLost = 0;

    float AverageScore() const { return Matches > 0 ? CumulativeScore / static_cast<float>(Matches) : 0; }
    void UpdateStatistics(const PlayedMatch& match);  // a match without him counts only as a result
    void Add(const Statistics& more);                 // all but the results
    bool operator==(const Statistics&) const = default;
};

// The same for one competition of a season. Here "Matches" counts those without him too.
struct CompetitionStatistics : Statistics {
    enum PlayerMatchState { NotCalled, SubstitutePlayer, StartingPlayer };

    int StartingMatches = 0, SubstituteMatches = 0;

    float AverageScore() const;
    void UpdateStatistics(const PlayedMatch& match);
    bool operator==(const CompetitionStatistics&) const = default;
};

}  // namespace kickvane
