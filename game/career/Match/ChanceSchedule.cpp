#include "game/career/Match/ChanceSchedule.h"

#include <algorithm>
#include <vector>

#include "engine/core/Random.h"
#include "engine/core/Text.h"

namespace kickvane {

using engine::Random;

namespace {

constexpr int HalfTime = 45, LastPlace = 88;

// How many of the goals fall into the first half.
int FirstHalfShare(int goals) { return engine::RoundToEven(static_cast<float>(goals) / Random::Real(1, 3)); }

}  // namespace

bool ChanceSchedule::HasChance(int place, int end) const {
    return std::any_of(m_cells.begin() + std::min(place, end), m_cells.begin() + end,
                       [](int cell) { return cell > Nothing; });
}

void ChanceSchedule::FindPlace(const std::function<int()>& draw) {
    while (IsTaken(m_place) && m_draws <= MostDraws) {
        m_place = draw();
        ++m_draws;
    }
    // A full half must not cost anybody a goal: the minute right after an occupied one does too, or one before.
    const int wanted = m_place;
    while (At(m_place) != Nothing && m_place < LastPlace) ++m_place;
    if (At(m_place) != Nothing) m_place = wanted;
    while (At(m_place) != Nothing && m_place > 0) --m_place;
}

void ChanceSchedule::Take(Cell cell, int distance) {
    for (int place = m_place - distance; place <= m_place + distance; ++place)
        m_taken.set(static_cast<std::size_t>(std::clamp(place, 0, 90)));
    Set(m_place, cell);
}

void ChanceSchedule::Generate(const Plan& plan) {
    m_score = {plan.ownGoals, plan.rivalGoals};
    m_cells = {};
    m_taken.reset();
    m_place = LastPlace;
    if (plan.minuteOn >= 1) {
        m_place = Random::Int(56, 86);
        Take(Sure, 1);
    }
    m_draws = 0;
    for (int i = 0; i < plan.ordinaryChances; ++i) {
        FindPlace([] { return Random::Int(0, 89); });
        Take(Ordinary, 1);
    }
    AddSureChances(plan);
    AddRivalGoals(plan.rivalGoals);
    if (plan.minuteOn != 0)
        AddGoalsOfSubstitute(plan);
    else
        AddOwnGoals(plan.ownGoals);
}

void ChanceSchedule::AddSureChances(const Plan& plan) {
    m_draws = 0;
    FindPlace([] { return Random::Int(1, HalfTime); });
    Take(Sure, 1);
    m_draws = 0;
    FindPlace([&] { return Random::Int(46, plan.singleTie ? 88 : 90); });
    Take(Sure, 1);
}

void ChanceSchedule::AddRivalGoals(int goals) {
    if (goals == 1) {
        m_draws = 0;
        FindPlace([] { return Random::Int(5, 89); });
        Take(RivalGoal, 1);
    }
    if (goals < 2) return;
    const int first = FirstHalfShare(goals);
    for (int i = 1; i <= first; ++i) {
        FindPlace([i] { return std::clamp(i * Random::Int(5, 30), 5, HalfTime); });
        Take(RivalGoal, 1);
    }
    for (int i = 1; i <= goals - first; ++i) {
        m_draws = 0;
        FindPlace([i] { return std::clamp(HalfTime + i * Random::Int(5, 10), 46, LastPlace); });
        Take(RivalGoal, 1);
    }
}

void ChanceSchedule::AddOwnGoals(int goals) {
    const int first = FirstHalfShare(goals);
    for (int i = 1; i <= first; ++i) {
        m_draws = 0;
        FindPlace([i] { return std::clamp(i * Random::Int(5, 25), 5, HalfTime); });
        Take(Goal, 2);
    }
    for (int i = 1; i <= goals - first; ++i) {
        FindPlace([i] { return std::clamp(HalfTime + i * Random::Int(5, 10), 47, LastPlace); });
        Take(Goal, 2);
    }
}

// He gets at least three chances that are worth something.
void ChanceSchedule::AddGoalsOfSubstitute(const Plan& plan) {
    const int on = plan.minuteOn;
    for (int i = 1; i <= plan.ownGoals; ++i) {
        m_draws = 0;
        FindPlace([&] { return std::clamp(on + i * Random::Int(5, 25), on, 89); });  // the match ends with that minute
        Take(Goal, 2);
    }
    auto chances = std::count_if(m_cells.begin() + on, m_cells.begin() + 90, [](int cell) { return cell > Ordinary; });
    for (; chances < 3; ++chances) {
        m_draws = 0;
        FindPlace([&] { return Random::Int(on, 89); });
        Set(m_place, Sure);
    }
}

void ChanceSchedule::Spread(const Plan& plan, float relation, int mostOrdinary, bool severalLegs) {
    m_cells = {};
    const int last = plan.singleTie ? LastPlace : 90;
    Set(Random::Int(1, HalfTime), Sure);
    Set(Random::Int(HalfTime, last), Sure);
    if (relation < 50) Set(Random::Int(0, last), Sure);
    if (plan.minuteOn > 0) Set(Random::Int(70, last), Sure);
    const int ordinary = static_cast<int>(relation / 100 * static_cast<float>(mostOrdinary));
    for (int i = 0; i < ordinary; ++i) Set(Random::Int(0, last), Ordinary);
    Set(Random::Int(90, severalLegs ? 118 : 120), Sure);
}

void ChanceSchedule::GeneraExtraTimeChances(int ownGoals, int rivalGoals) {
    Set(Random::Int(93, 103), Goal);
    const bool isOwn = Random::Int(0, 101) >= 50;
    isOwn ? Set(Random::Int(106, 115), Goal) : Set(Random::Int(103, 114), RivalGoal);
    m_score = {ownGoals + isOwn, rivalGoals + !isOwn};
}

void ChanceSchedule::AddOportunity(int from, int end) {
    std::vector<int> free;
    for (int place = from; place < end; ++place)
        if (At(place) == Nothing) free.push_back(place);
    if (!free.empty()) Set(Random::Pick(free), Sure);
}

}  // namespace kickvane
