#pragma once

#include <string>
#include <vector>

#include "engine/core/DateTime.h"

namespace engine {

// Messages that the desktop shows at a later time, also once the game has ended: timers of the player's own session.
// Without a window, or where the session can't keep timers, nothing is posted.
class Reminders {
public:
    // `when` in local time, as clocks go now. 0 when nothing was posted.
    static int Post(const std::string& title, const std::string& text, DateTime when);
    static void Withdraw(int id);

    // What a timer is started with; the program comes first.
    static std::vector<std::string> TimerCommand(int id, const std::string& title, const std::string& text,
                                                 DateTime when);
};

}  // namespace engine
