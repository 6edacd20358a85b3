#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// The social page of the main menu: the relations with coach, team mates and fans of his club or of his national team,
// and with the sponsors.
class ContainerSocialGUI : public engine::Component {
public:
    void ConfigureButtons();
    void SwitchSocialRelations();
    void OnInternationalButtonClicked();
    void OnLuxuryClicked();
    void RefreshRelationNotifications();
    void UpdateInternationalToggleNotification();

    void OnCreated() override;
    void OnStart() override;

private:
    engine::Ref<engine::SceneObject> m_page, m_toggle;
    bool m_nationalSelectionInfoActive = false;
};

}  // namespace kickvane
