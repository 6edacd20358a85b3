#include "game/system/Device/NotificationProvider.h"

#include <utility>

#include "engine/core/Text.h"
#include "engine/host/Reminders.h"

namespace kickvane {

std::string DesktopNotificationProvider::ScheduleLocalNotification(const std::string& text, const std::string& title,
                                                                   const std::string& /*icon*/, engine::DateTime when) {
    const int id = engine::Reminders::Post(title, text, when);
    if (id > 0) m_posted.insert(id);
    return id > 0 ? std::to_string(id) : "";
}

void DesktopNotificationProvider::CancelLocalNotification(const std::string& id) {
    engine::Reminders::Withdraw(engine::ToInt(id));
    m_posted.erase(engine::ToInt(id));
}

void DesktopNotificationProvider::CancelAllLocalNotifications() {
    for (const int id : std::exchange(m_posted, {})) engine::Reminders::Withdraw(id);
}

}  // namespace kickvane
