#include "game/system/Device/NotificationMNG.h"

#include "engine/core/Clock.h"
#include "game/system/Basics/Director.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/system/Saving/Switches.h"

namespace kickvane {

void NotificationMNG::Init() {
    if (!m_notificationProvider) m_notificationProvider = std::make_unique<DesktopNotificationProvider>();
}

void NotificationMNG::ScheduleNotification(std::string text, std::string title, std::string icon,
                                           engine::DateTime when) {
    if (m_notificationProvider)
        m_notifications.push_back({std::move(text), std::move(title), std::move(icon), when, ""});
}

void NotificationMNG::ScheduleNotifications() {
    if (!IsSwitchedOn(PlayerPrefKeys::SETTINGS_NOTIFICATIONS(), false) || !m_notificationProvider) return;
    for (TamskNotificationData& reminder : m_notifications)
        reminder.Id = m_notificationProvider->ScheduleLocalNotification(
            reminder.Text, reminder.Title, reminder.Icon,
            allNotifsAt5Seconds ? engine::Clock::Now() + engine::TimeSpan::Seconds(5) : reminder.When);
    std::erase_if(m_notifications, [](const TamskNotificationData& reminder) { return reminder.Id.empty(); });
}

void NotificationMNG::ClearNotifications() {
    m_notifications.clear();
    if (!m_notificationProvider) return;
    m_notificationProvider->CancelAllLocalNotifications();
    m_notificationProvider->ClearAllLocalNotifications();
}

void NotificationMNG::CancelSent(const std::vector<int>& ids) {
    for (int id : ids) m_notificationProvider->CancelLocalNotification(std::to_string(id));
}

bool NotificationMNG::IsCareerSelected() {
    const Director* director = Director::Instance();  // it may go first when the game ends
    return director && director->SelectedProfile() >= 0;
}

void NotificationMNG::OnPaused(bool paused) {
    if (!paused)
        ClearNotifications();
    else if (IsCareerSelected())
        ScheduleNotifications();
}

void NotificationMNG::OnQuit() {
    if (IsCareerSelected()) ScheduleNotifications();
}

}  // namespace kickvane
