#pragma once

#include <optional>

namespace kickvane {

// Whether the club talks about a better contract with him now.
struct RenewalRules {
    struct Refusal {
        const char *answer, *reason;  // keys: what he hears when he asks all the same, and why in short
        bool upsetsCoach;             // asking was cheek
    };
    static std::optional<Refusal> FindRefusal();  // none when it does

    // After talks: the wait for the next ones, 6 to 9 matchdays. A try that he paid for comes before it.
    static void BeginWait();
    // His agent may tell him again when the club is ready.
    static void ForgetMessages();
};

}  // namespace kickvane
