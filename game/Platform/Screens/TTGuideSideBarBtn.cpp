/*
 * Makes a tap on its own button open TTGuideSideBarPanel on the popup layer, and hides the object
 * on creation.
 */
#include "game/Platform/Screens/TTGuideSideBarBtn.h"

#include "engine/ui/Button.h"
#include "game/Framework/GameRoot.h"
#include "game/Framework/UISystem.h"
#include "game/Platform/Screens/TTGuideSideBarPanel.h"

namespace kickvane {

ENGINE_COMPONENT(TTGuideSideBarBtn);

void TTGuideSideBarBtn::OnCreated() {
    Require<engine::Button>().Tapped.Add(this, [] { GameRoot::UI->OpenPanel<TTGuideSideBarPanel>(UILayer::Popup); });
    Object().SetActive(false);
}

}  // namespace kickvane
