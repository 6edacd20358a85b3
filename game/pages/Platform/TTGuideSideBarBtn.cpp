#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "game/pages/Platform/TTGuideSideBarPanel.h"
#include "game/system/Services/Services.h"
#include "game/system/Services/UISystem.h"

namespace kickvane {

// On the button that opens TTGuideSideBarPanel. It hides itself, and nothing shows it yet.
class TTGuideSideBarBtn : public engine::Component {
public:
    void OnCreated() override {
        Require<engine::Button>().Tapped.Add(this,
                                             [] { Services::UI->OpenPanel<TTGuideSideBarPanel>(UILayer::Popup); });
        Object().SetActive(false);
    }
};

ENGINE_COMPONENT(TTGuideSideBarBtn);

}  // namespace kickvane
