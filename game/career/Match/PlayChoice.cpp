#include "game/career/Match/PlayChoice.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Match/PlayKind.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

using engine::Random;
using enum MiniGameType;

namespace {

// Below two cases always.
bool OneIn(int cases) { return Random::Int(0, cases) == 0; }
// One less in one of so many cases.
int Usually(int level, int cases) { return OneIn(cases) ? level - 1 : level; }

int FreeKicks() { return static_cast<int>(HabilidadesMNG::Required().GetFreekicks()); }

// New players get easy plays, goal chances stay playable, and cups are hard.
int LevelOf(const PlayChoice::Chance& chance) {
    const DifficultyMNG& difficulty = DifficultyMNG::Required();
    const int career = PlayerMNG::Required().Level();
    if (career <= difficulty.MiniGameNewbieProtectionLevel) {
        constexpr int FirstMatches = 16;
        if (CareerMatches() < FirstMatches || chance.isGoalChance) return Usually(1, 2);
        if (chance.isKnockout) return Usually(2, career);
        const int level = OneIn(career) ? 1 : 0;
        return level + Usually(1, career);
    }
    const bool growing = career <= difficulty.MiniGameGrowthProtectionLevel;
    int level = 0;
    if (chance.isGoalChance) {
        level = Usually(2, 2);
        if (Random::Int(0, career) <= (growing ? 2 : 5)) level = Usually(growing ? 1 : 2, 2);
    } else if (chance.isKnockout) {
        level = Usually(3, career + 3);
        if (OneIn(3)) level = Usually(2, career);
    } else {
        level = Usually(growing ? 1 : 2, career);
        level += Usually(1, career);
    }
    if (OneIn(career + 3)) level = Usually(growing ? 2 : 3, career);
    if (growing) return level;
    if (OneIn(4)) return Usually(3, career);
    if (OneIn(20)) return 1;
    return OneIn(50) ? 0 : level;
}

// His side has all the goals that were meant for it.
void MakeHarder(PlayChoice& choice, const PlayChoice::Chance& chance) {
    constexpr int ManyGoals = 6, Hardest = 3;
    const int luck = Random::Int(0, 100), skill = FreeKicks();
    MiniGameType play = matchPase;
    if (chance.goals >= ManyGoals) {
        if (luck > 80 || static_cast<float>(luck) <= static_cast<float>(skill) * 1.5F) play = matchTiroLibre;
    } else if (chance.effort == 1) {
        if (luck >= 76)
            play = matchPorteria;
        else if (luck >= 50 || (skill > luck && Random::Int(0, 4) == 3))
            play = matchTiroLibre;
    } else if (chance.effort == 2) {
        if (luck >= 71)
            play = matchPorteria;
        else if (luck >= 51 && (skill > luck || Random::Int(1, 21) == 7))
            play = matchTiroLibre;
    } else {
        return;
    }
    choice = {play, play == matchPase ? choice.level : Hardest};
}

}  // namespace

PlayChoice PlayChoice::Of(const Chance& chance) {
    PlayChoice choice{chance.asked, LevelOf(chance)};
    if (!PlayKind::Of(chance.asked).IsSetPiece()) {
        // In extra time, of cups and events, passes become shots at goal, or by luck free kicks.
        if (chance.isExtraTime)
            choice.play =
                Random::Int(0, 11) >= 7 && Random::Int(10, 50) <= FreeKicks() ? matchTiroLibre : matchPorteria;
        else if (chance.hasAllGoals && CareerMatches() >= DifficultyMNG::Required().MiniGameOverTargetGoalsProtection)
            MakeHarder(choice, chance);
    }
    if (PlayKind::Of(choice.play).IsSetPiece()) choice.level = std::max(choice.level, 1);
    return choice;
}

int RecentPlays::CheckJugadaRepetida(int count, const std::string& family) {
    count = std::max(count, 1);
    std::vector<int>& recent = m_numbers[family];
    if (std::ssize(recent) >= count) recent.erase(recent.begin(), recent.end() - count / 2);
    int play = 0;
    do play = Random::Int(1, count + 1);
    while (Contains(recent, play));
    recent.push_back(play);
    return play;
}

void RecentPlays::Note(const std::string& play) {
    const std::size_t slash = play.find('/');
    AddOnce(m_numbers[engine::ToLowerAscii(play.substr(0, slash))], engine::ToInt(play.substr(slash + 1)));
}

}  // namespace kickvane
