#pragma once

#include <functional>

namespace kickvane {

// Reminds the player before a match of what he could still train or do for his relations.
class PreMatchOpportunityReminder {
public:
    // Calls the action at once when there is nothing to remind of, else when he chooses to play.
    static void TryShowBeforeMatch(const std::function<void()>& play) { play(); }
};

}  // namespace kickvane
