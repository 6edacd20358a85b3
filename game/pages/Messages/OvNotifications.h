#pragma once

#include "game/system/Device/NotificationMNG.h"

namespace kickvane {

// What the career has waiting for the player: boxes, energy, offers, events, fans.
class OvNotifications : public NotificationMNG {
public:
    static OvNotifications& Required() { return static_cast<OvNotifications&>(NotificationMNG::Required()); }

    void Init() override;
    void ScheduleNotifications() override;
    void ClearNotifications() override;
    // Keeps the reminders of this career for the time when another one is played.
    void SaveProfileNotifications();

    const std::vector<TamskNotificationData>& ProfileNotifications() const { return m_profileNotifications; }

private:
    void Rebuild();
    void AddBoxes();
    void AddEnergy();
    void AddOffer();
    void AddFans();
    void Add(std::string_view key, engine::DateTime when);
    void RemindOfEvents();

    std::vector<TamskNotificationData> m_profileNotifications;
};

}  // namespace kickvane
