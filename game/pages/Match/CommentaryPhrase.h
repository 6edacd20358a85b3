#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/career/Match/Comment.h"

namespace kickvane {

// A line of commentary, coloured by the side that it is about.
class CommentaryPhrase : public engine::Component {
public:
    // The side is a team's number; without one the line is about the player.
    void Init(const std::string& minute, const std::string& text, int team, Comment kind);
    void StartBlinking();
    void StopBlinking();

    void OnDisabled() override { StopBlinking(); }

private:
    static constexpr int BLINKTIMES = 4;
    void ShowSide(int team);
    void Arrange(Comment kind);
    engine::Task<> Blink();

    engine::Color m_base;
    bool m_blinking = false;
};

}  // namespace kickvane
