/*
 * Plays the chest's arrival, tremble and opening on a tap, first cancelling delayed calls so that
 * a second tap starts the sequence afresh.
 */
#include "game/Rewards/Opening/GuiRegalosTest.h"

#include "engine/ui/Button.h"
#include "game/Rewards/Opening/RewardChest.h"

namespace kickvane {

ENGINE_COMPONENT(GuiRegalosTest);

void GuiRegalosTest::OnCreated() {
    auto* chest = Find<RewardChest>("PanelRegalo");
    Find<engine::Button>("Button_Regalo")->Tapped.Add(this, [chest] {
        chest->CancelAllAfter();
        chest->Arrive();
        chest->After(0.6F, &RewardChest::Tremble);
        chest->After(1.5F, &RewardChest::Open);
    });
}

}  // namespace kickvane
