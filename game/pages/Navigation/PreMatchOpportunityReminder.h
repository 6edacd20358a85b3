#pragma once

#include <functional>
#include <string>

namespace kickvane {

enum class MainNavContainer;

// Reminds the player once before each match of what he could still train or do for his relations.
class PreMatchOpportunityReminder {
public:
    using Action = std::function<void()>;
    // Calls the action at once when there is nothing to remind of, else when he chooses to play.
    static void TryShowBeforeMatch(const Action& onContinueMatch);

    static bool IsDismissedForCurrentFixture();  // he has been reminded before the next match

    static bool HasUnusedTrainingOpportunity();
    static bool HasUnusedSocialOpportunity();

private:
    struct Reminder {
        const char *body, *title, *go;
        MainNavContainer page;
    };
    static bool ShouldCheckOpportunities();
    static std::string GetCurrentFixtureKey();
    static void MarkDismissedForCurrentFixture();
    static void ShowTrainingReminder(const Action& onContinueMatch);
    static void ShowSocialReminder(const Action& onContinueMatch);
    static void Show(const Reminder& reminder, const Action& onContinueMatch);
};

}  // namespace kickvane
