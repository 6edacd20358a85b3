/*
 * Connects the two buttons of the privacy popup. The link opens the policy through the host and
 * leaves the popup standing, while accepting stores the consent and removes the popup.
 */
#include "game/Platform/Screens/Popup_Privacy_Policy.h"

#include "engine/host/Host.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "game/Persistence/BuildSettings.h"
#include "game/Persistence/PlayerPrefKeys.h"

namespace kickvane {
namespace {
ENGINE_COMPONENT(Popup_Privacy_Policy);
}

void Popup_Privacy_Policy::OnCreated() {
    Find<engine::Button>("Card/Button_Link")->Tapped.Add(this, &Popup_Privacy_Policy::OnLinkPressed);
    Find<engine::Button>("Card/Button_Accept")->Tapped.Add(this, &Popup_Privacy_Policy::OnOkPressed);
}

void Popup_Privacy_Policy::OnLinkPressed() { engine::Host::OpenLink(BuildSettings::PrivacyPolicy()); }

void Popup_Privacy_Policy::OnOkPressed() {
    // Stored as 1 before the object goes. Reading the policy alone doesn't set it.
    engine::Settings::SetInt(PlayerPrefKeys::POLICY_ACCEPTED(), 1);
    Object().Destroy();
}

}  // namespace kickvane
