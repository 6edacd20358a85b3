#include "game/pages/Ranking/RankingHeaderTime.h"

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/ui/Localization.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(RankingHeaderTime);

static std::string TextOf(TimeSpan left) {
    if (left <= TimeSpan::Days(1)) return left.ClockText();
    const int hours = static_cast<int>(left.TotalHours());
    return format("{}{} {}{}", hours / 24, Localized("K_Days"), hours % 24, Localized("K_H"));
}

void RankingHeaderTime::OnStart() { m_label = Get<Label>(); }

void RankingHeaderTime::OnFrame() {
    constexpr int DaysFromSundayToEnd = 8;
    const TimeSpan closedBefore = TimeSpan::Minutes(5);
    const DateTime now = Clock::UtcNow();
    const int day = now.DayOfWeek();
    const TimeSpan left = now.Date() + TimeSpan::Days(day == 0 ? 1 : DaysFromSundayToEnd - day) - now;
    m_label->SetText(left <= closedBefore ? Localized("K_Ranking_Finished")
                                          : TextOf({left.ticks - closedBefore.ticks}));
}

}  // namespace kickvane
