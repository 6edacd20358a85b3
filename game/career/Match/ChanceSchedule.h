#pragma once

#include <array>
#include <bitset>
#include <functional>

namespace kickvane {

// What each minute of a match holds, decided before kick-off. Places count from 0: place 0 is the first minute.
class ChanceSchedule {
public:
    static constexpr int Minutes = 120;
    enum Cell { RivalGoal = -1, Nothing, Ordinary, Sure, Goal };  // chances of the user but for the first

    struct Plan {
        int ownGoals = 0, rivalGoals = 0;
        int ordinaryChances = 0;
        int minuteOn = 0;        // 0 for a starter
        bool singleTie = false;  // a cup tie of one match
    };
    void Generate(const Plan& plan);
    // Without a score in mind. The relation is the one with the team mates, 0 to 100.
    void Spread(const Plan& plan, float relation, int mostOrdinary, bool severalLegs);
    // One goal more for him to score, and one for either side, after those that were scored.
    void GeneraExtraTimeChances(int ownGoals, int rivalGoals);
    // One more for the user, where nothing is planned yet, if there is such a place from the first to before the end.
    void AddOportunity(int from, int end);
    // What his side is offered, and what the rival scores.
    std::array<int, 2> PlannedScore() const { return m_score; }

    int At(int place) const {
        return place >= 0 && place < Minutes ? m_cells[static_cast<std::size_t>(place)] : Nothing;
    }
    void Set(int place, Cell cell) {
        if (place >= 0 && place < Minutes) m_cells[static_cast<std::size_t>(place)] = cell;
    }
    // For the user, from that place on to before the end.
    bool HasChance(int place, int end) const;
    // Something is planned there or right beside.
    bool IsTaken(int place) const { return place >= 0 && place < Minutes && m_taken[static_cast<std::size_t>(place)]; }

private:
    static constexpr int MostDraws = 100;
    // Draws until it finds a minute that keeps its distance to others; after too many draws any free one.
    void FindPlace(const std::function<int()>& draw);
    void Take(Cell cell, int distance);
    void AddSureChances(const Plan& plan);
    void AddRivalGoals(int goals);
    void AddOwnGoals(int goals);
    void AddGoalsOfSubstitute(const Plan& plan);

    std::array<int, 2> m_score{};
    std::array<int, Minutes> m_cells{};
    std::bitset<Minutes> m_taken;
    int m_place = 0;  // the last one; the next chance stays there when it's free
    int m_draws = 0;
};

}  // namespace kickvane
