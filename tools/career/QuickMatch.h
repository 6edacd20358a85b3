#pragma once

#include "engine/scene/Runtime.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Player/PlayerMNG.h"

// Plays the next match of the career without any screen, from the kick-off until the season has gone on.
class QuickMatch {
public:
    // False when he isn't called up, or there is no match.
    static bool Play() {
        kickvane::PartidoMNG& match = kickvane::PartidoMNG::Required();
        if (kickvane::PlayerMNG::Required().CheckStatusConvocado() == 0) return false;
        match.Clock.SetVelocidad(2);
        match.StartMatch();
        if (!match.getCurrentEncuentro()) return false;
        while (!PlayToBreak(match)) match.onContinueClicked();
        return true;
    }
    // After the final whistle: to the menu.
    static void Leave() {
        kickvane::PartidoMNG::Required().onContinueClicked();
        for (int frame = 0; frame < 5; ++frame) engine::Runtime::Step(0.02);
    }

    // True at the final whistle.
    static bool PlayToBreak(kickvane::PartidoMNG& match) {
        constexpr int LongestHalf = 20000;
        for (int step = 0; step < LongestHalf; ++step) {
            if (match.Clock.IsDescanso() && !match.Clock.PlayingPenalties()) return match.Clock.IsEndMatch();
            engine::Runtime::Step(0.1);
        }
        throw std::runtime_error("the match stands still");
    }
};
