/*
 * Hands local notifications to the engine's reminders and uses the reminder's number, written as
 * text, as the notification's id.
 */
#include "game/Presentation/NotificationProvider.h"

#include "engine/core/Text.h"
#include "engine/host/Reminders.h"

namespace kickvane {

std::string DesktopNotificationProvider::ScheduleLocalNotification(const std::string& text, const std::string& title,
                                                                   const std::string& /*icon*/, engine::DateTime when) {
    const int id = engine::Reminders::Post(title, text, when);
    // A number of 0 or less gives an empty id.
    return id > 0 ? std::to_string(id) : "";
}

void DesktopNotificationProvider::CancelLocalNotification(const std::string& id) {
    engine::Reminders::Withdraw(engine::ToInt(id));
}

}  // namespace kickvane
