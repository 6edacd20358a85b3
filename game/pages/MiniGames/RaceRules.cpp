#include "game/pages/MiniGames/RaceRules.h"

#include "game/pages/MiniGames/CasinoGame.h"

namespace kickvane {

namespace {

struct Range {
    int least, most;
};
constexpr std::array<Range, 5> OddsByStrength{{{7, 11}, {6, 10}, {4, 9}, {3, 5}, {2, 3}}};
constexpr std::array MiddleGain{1.0F, 1.1F, 1.1F, 1.2F, 1.2F}, LastGain{1.1F, 1.1F, 1.2F, 1.5F, 1.5F};
constexpr float HandicappedGain = 0.5F;

}  // namespace

float RaceRules::Speed(int phase, int strength, float before, bool handicapped) {
    auto& chance = CasinoGame::Chance();
    if (phase == 0) return chance.Real(9, 9.2F);
    if (phase == 1) return strength < 4 ? chance.Real(9, 9.5F) : chance.Real(9.2F, 9.8F);
    const auto place = static_cast<std::size_t>(strength - 1);
    const float gain = handicapped ? HandicappedGain : (phase == 2 ? MiddleGain : LastGain)[place];
    return chance.Real(before, before + gain);
}

float RaceRules::WaitAfter(int phase) {
    if (phase == 0) return 3;
    return static_cast<float>(phase == 1 ? CasinoGame::Chance().Int(2, 8) : CasinoGame::Chance().Int(3, 10));
}

RaceRules::Run RaceRules::DrawRun(int strength, const std::function<bool()>& handicapped) {
    Run run;
    float speed = 0;
    for (int phase = 0; phase < Phases; ++phase) {
        const auto place = static_cast<std::size_t>(phase);
        run.speeds[place] = speed = Speed(phase, strength, speed, phase > 1 && handicapped());
        if (phase + 1 < Phases) run.seconds[place] = WaitAfter(phase);
    }
    return run;
}

float RaceRules::Run::SecondsFor(float way) const {
    float time = 0;
    for (std::size_t phase = 0; phase + 1 < speeds.size(); ++phase) {
        const float covered = speeds[phase] * seconds[phase];
        if (covered >= way) return time + way / speeds[phase];
        way -= covered;
        time += seconds[phase];
    }
    return time + way / speeds.back();
}

int RaceRules::Odds(int strength) {
    if (strength < 1 || strength > MostStrength) return 1;
    const Range range = OddsByStrength[static_cast<std::size_t>(strength - 1)];
    return CasinoGame::Chance().Int(range.least, range.most + 1);
}

}  // namespace kickvane
