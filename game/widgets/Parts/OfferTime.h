#pragma once

#include <functional>
#include <string>

#include "engine/core/DateTime.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Label.h"

namespace kickvane {

// How long an offer still runs.
class OfferTime {
public:
    using Form = std::string (*)(engine::TimeSpan left);
    static std::string Text(engine::TimeSpan left);   // "02h 05m", "59m 07s"
    static std::string Clock(engine::TimeSpan left);  // "100:05:03"

    static bool IsOver(engine::DateTime end);  // UTC
    // Keeps the label up to date until the time is over.
    static engine::Task<> CountDown(engine::Label& label, engine::DateTime end, std::function<void()> whenOver,
                                    Form form = Text);
};

}  // namespace kickvane
