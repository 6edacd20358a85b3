#include "engine/host/Host.h"
#include "engine/scene/Component.h"
#include "engine/storage/Settings.h"
#include "engine/ui/Button.h"
#include "game/system/Saving/BuildSettings.h"
#include "game/system/Saving/SettingsKeys.h"

namespace kickvane {

// A popup that asks the player to accept the privacy policy.
class Popup_Privacy_Policy : public engine::Component {
public:
    void OnLinkPressed() { engine::Host::OpenLink(BuildSettings::PrivacyPolicy()); }

    void OnOkPressed() {
        engine::Settings::SetInt(PlayerPrefKeys::POLICY_ACCEPTED(), 1);
        Object().Destroy();
    }

    void OnCreated() override {
        Find<engine::Button>("Card/Button_Link")->Tapped.Add(this, &Popup_Privacy_Policy::OnLinkPressed);
        Find<engine::Button>("Card/Button_Accept")->Tapped.Add(this, &Popup_Privacy_Policy::OnOkPressed);
    }
};

ENGINE_COMPONENT(Popup_Privacy_Policy);

}  // namespace kickvane
