#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "game/widgets/Parts/RewardChest.h"

namespace kickvane {

// For looking at a box's animation, in the gallery: its button plays it.
class GuiRegalosTest : public engine::Component {
public:
    void OnCreated() override {
        auto* chest = Find<RewardChest>("PanelRegalo");
        Find<engine::Button>("Button_Regalo")->Tapped.Add(this, [chest] {
            chest->CancelAllAfter();
            chest->Arrive();
            chest->After(0.6F, &RewardChest::Tremble);
            chest->After(1.5F, &RewardChest::Open);
        });
    }
};

ENGINE_COMPONENT(GuiRegalosTest);

}  // namespace kickvane
