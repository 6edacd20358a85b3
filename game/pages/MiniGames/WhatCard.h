#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"
#include "game/pages/MiniGames/PlayingCard.h"

namespace kickvane {

// A card on the table, face down until it is turned.
class WhatCard : public engine::Component {
public:
    int cardNumber = 0;  // what the game counts it as

    void Show(PlayingCard card, int number);
    // Slides over the felt from one place to another, in its parent's space, and turns over on the way when it is open.
    void Slide(engine::Vector3 from, engine::Vector3 to, bool open);
    void MoveTo(engine::Vector3 place, float seconds = 0.22F);
    void TurnOver(float afterSeconds = 0);
    void Leave();  // shrinks away
    bool IsOpen() const { return Child("Sides/Face")->IsActive(); }

private:
    engine::Task<> Turn(float afterSeconds);
};

}  // namespace kickvane
