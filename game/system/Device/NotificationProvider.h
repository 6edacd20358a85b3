#pragma once

#include <set>
#include <string>

#include "engine/core/DateTime.h"

namespace kickvane {

// The device's own messages, which it shows while the game is not running.
class NotificationProvider {
public:
    virtual ~NotificationProvider() = default;
    // Empty when nothing was posted.
    virtual std::string ScheduleLocalNotification(const std::string& text, const std::string& title,
                                                  const std::string& icon, engine::DateTime when) = 0;
    virtual void CancelLocalNotification(const std::string& id) = 0;
    virtual void CancelAllLocalNotifications() = 0;  // those that still wait
    virtual void ClearAllLocalNotifications() = 0;   // those that are shown
};

class DesktopNotificationProvider : public NotificationProvider {
public:
    std::string ScheduleLocalNotification(const std::string& text, const std::string& title, const std::string& icon,
                                          engine::DateTime when) override;
    void CancelLocalNotification(const std::string& id) override;
    void CancelAllLocalNotifications() override;
    void ClearAllLocalNotifications() override {}  // the desktop takes shown ones away by itself

private:
    std::set<int> m_posted;
};

}  // namespace kickvane
