#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/career/Training/MiniGameType.h"

namespace kickvane {

// Which play a chance becomes, and how hard it is.
struct PlayChoice {
    struct Chance {
        MiniGameType asked;
        bool isGoalChance = false, isKnockout = false, isExtraTime = false;
        bool hasAllGoals = false;  // his side, that were meant for it
        int goals = 0;             // of both sides
        int effort = 1;
    };
    static PlayChoice Of(const Chance& chance);

    MiniGameType play;
    int level;  // 0 to 3
};

// The plays that he has seen lately, by their family.
class RecentPlays {
public:
    // Each play of a family comes once before one comes again, and then none of those seen last.
    int CheckJugadaRepetida(int count, const std::string& family);
    void Note(const std::string& play);  // "JugadaTL_1/2"

private:
    std::map<std::string, std::vector<int>> m_numbers;
};

}  // namespace kickvane
