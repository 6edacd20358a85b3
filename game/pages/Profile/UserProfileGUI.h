#pragma once

#include "engine/scene/Scenes.h"
#include "game/pages/Profile/ProfileCard.h"

namespace kickvane {

// The player's profile: his look in 3D, his numbers and his trophies. It is made when it opens and destroyed when it
// closes.
class UserProfileGUI : public ProfileCard, public engine::Single<UserProfileGUI> {
public:
    // Nothing happens while it is open already, or opening.
    static void ShowUserProfileGUI();
    void OnButtonClose();
    // On to the clothes in the shop.
    void OnButtonCustomize();
    // The two tabs: his figures, and his look.
    void OnClickPlayerInfo();
    void OnClickAppearance();

    // New things to wear are waiting.
    static bool ShowNotificationIcon();
    static void SetShowNotificationIcon(bool shown);
    static void NewAppearanceUnlocked();

    void OnCreated() override;
    void OnStart() override;

private:
    static engine::Task<> Open();
    void AddEvents(const char* figure, int career, const std::string& eventsKey, const char* caption);
    void ShowTab(bool info);
    void ClearNotification();
    void Dress(engine::SceneObject& avatar, bool soccer) override;
};

}  // namespace kickvane
