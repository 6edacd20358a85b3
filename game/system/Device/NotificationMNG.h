#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/system/Device/NotificationProvider.h"
#include "game/system/Device/TamskNotificationData.h"

namespace kickvane {

// Hands reminders to the device when the player leaves, and takes them back when he returns.
class NotificationMNG : public engine::Component, public engine::Single<NotificationMNG> {
public:
    bool allNotifsAt5Seconds = false;  // for trying them

    void ScheduleNotification(std::string text, std::string title, std::string icon, engine::DateTime when);
    virtual void Init();
    // Posts what is queued, if the player wants reminders. What the device doesn't take is forgotten.
    virtual void ScheduleNotifications();
    virtual void ClearNotifications();

    const std::vector<TamskNotificationData>& Notifications() const { return m_notifications; }
    void SetProvider(std::unique_ptr<NotificationProvider> provider) { m_notificationProvider = std::move(provider); }

    void DescribeFields(engine::FieldList& fields) override { fields("allAt5Seconds", allNotifsAt5Seconds); }
    void OnStart() override { Init(); }
    void OnPaused(bool paused) override;
    void OnQuit() override;

protected:
    void CancelSent(const std::vector<int>& ids);

private:
    static bool IsCareerSelected();

    std::vector<TamskNotificationData> m_notifications;
    std::unique_ptr<NotificationProvider> m_notificationProvider;
};

}  // namespace kickvane
