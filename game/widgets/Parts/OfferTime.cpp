#include "game/widgets/Parts/OfferTime.h"

#include "engine/core/Clock.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Localization.h"

namespace kickvane {

using engine::format;
using engine::Localized;

std::string OfferTime::Text(engine::TimeSpan left) {
    const auto seconds = static_cast<int>(left.TotalSeconds());
    const int hours = seconds / 3600, minutes = seconds / 60 % 60;
    return hours > 0 ? format("{:02}{} {:02}{}", hours, Localized("K_H"), minutes, Localized("K_Min"))
                     : format("{:02}{} {:02}{}", minutes, Localized("K_Min"), seconds % 60, Localized("K_Sec"));
}

std::string OfferTime::Clock(engine::TimeSpan left) { return left.ClockText(); }

bool OfferTime::IsOver(engine::DateTime end) { return engine::Clock::UtcNow() >= end; }

engine::Task<> OfferTime::CountDown(engine::Label& label, engine::DateTime end, std::function<void()> whenOver,
                                    Form form) {
    for (; !IsOver(end); co_await engine::Seconds(1)) label.SetText(form(end - engine::Clock::UtcNow()));
    whenOver();
}

}  // namespace kickvane
