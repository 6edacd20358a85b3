#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// On the home page: says whether today's gift waits, and opens the calendar.
class DailyRewardButton : public engine::Component {
public:
    void OnCreated() override;
    void OnFrame() override;

private:
    void Refresh();
    void OpenCalendar();
    float m_width = 0;
};

}  // namespace kickvane
