#pragma once

#include <array>
#include <functional>
#include <string>

namespace kickvane {

// A runner as it is drawn for one race.
struct Caballo {
    std::string Name;
    int Fuerza = 1;       // 1 to 5: its speed, odds and stars
    int Posicion = 1;     // 1 leads
    float Velocidad = 0;  // units a second
    int ID = 1;
};

// How fast horses run and what a bet on them pays.
class RaceRules {
public:
    static constexpr int Runners = 6, MostStrength = 5;
    static constexpr float Finish = 169.5231F;  // along the track

    // Speed changes three times: at once, then after each of these waits.
    static constexpr int Phases = 4;
    static float Speed(int phase, int strength, float before, bool handicapped);
    static float WaitAfter(int phase);
    // All of it for one horse, drawn before the start.
    struct Run {
        std::array<float, Phases> speeds{}, seconds{};  // the last speed holds to the end
        float SecondsFor(float way) const;
    };
    static Run DrawRun(int strength, const std::function<bool()>& handicapped);

    // What a bet of one coin pays, itself included.
    static int Odds(int strength);
};

}  // namespace kickvane
