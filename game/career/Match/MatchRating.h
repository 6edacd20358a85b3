#pragma once

#include <array>
#include <vector>

#include "game/career/Competitions/Statistics.h"
#include "game/career/Relations/RelationChanges.h"
#include "game/career/Training/MiniGameType.h"

namespace kickvane {

// His match in numbers. Of a play that he takes back, nothing stays in them.
struct AllFigures : CountedFigures {
    int chances = 0;
    std::vector<MiniGameType> failures;  // the plays that went wrong, none of a shoot-out
    bool golDecisivo = false;
    bool hasTaught = false;  // the commentary, what skills are good for
    // No play counts these.
    int DisparosPoste = 0;
    bool GolOlimpico = false;
    float EnergiaTotalGastadaPartido = 0;
};

// What the user did in a match, and what follows from it.
struct MatchPerformance {
    int level = 1;     // of the player
    int minuteOn = 0;  // 0 for a starter, below 0 when he isn't on the pitch
    AllFigures did;
    int result = 0;  // 1 won, 0 drawn, -1 lost
    int homeGoals = 0, awayGoals = 0;
    int strengthAhead = 0;  // of his side over the other

    // Points for having played at all; a newcomer gets more.
    float Start() const;
    bool IsNewcomers() const { return level <= 1; }
    // For goals, assists and other passes.
    std::array<float, 3> Earned() const;
    // All for what went well, without limits.
    float Merit() const;
    // What his failures take from them.
    float Wasted() const;
    // Worth 10 but for a chance that came to nothing: a perfect match has none.
    bool IsSpoilt() const;
    // 1 to 10 in steps of 0.1.
    float Rate() const;
    int Experience(float rating) const;
};

// That match in the end: his rating, what coach, team and fans make of it, and his experience.
struct MatchReport : MatchPerformance {
    MatchReport() = default;
    MatchReport(MatchPerformance match, const std::array<RelationNow, 3>& before);

    float Rating() const { return m_rating; }
    float getTpcBoss() const { return Change(0); }
    float getTpcTeam() const { return Change(1); }
    float getTpcFans() const { return Change(2); }
    int GetExperienceWithoutXPBoosterMultiply() const { return m_experience; }
    int getExperiencia() const;

private:
    float Change(std::size_t relation) const;

    float m_rating = 0;
    std::array<float, 3> m_changes{};
    int m_experience = 0;
};

}  // namespace kickvane
