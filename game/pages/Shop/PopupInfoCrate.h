#pragma once

#include "engine/scene/Component.h"
#include "game/career/Rewards/Crate.h"

namespace kickvane {

// Tells what a crate may hold and how likely that is, and sells it.
class PopupInfoCrate : public engine::Component {
public:
    void SetCrateInfo(const Crate& crate);

    void OnBuyButtonClick();
    void OnProbabilityButtonClick();
    void OnClose() { Object().Destroy(); }

    void OnCreated() override;

private:
    void ListContent();
    void GiveCrateGiftToPlayer();

    Crate m_Crate;
};

}  // namespace kickvane
