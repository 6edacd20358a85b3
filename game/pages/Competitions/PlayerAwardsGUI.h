#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kickvane {

// The awards of a season, won or not, and the way into the next one.
class PlayerAwardsGUI : public engine::Component {
public:
    void Show();
    void OnButtonContinue();
    // He stays at his club. His team mates take it otherwise when he has looked at the offers of others.
    void BeginNextSeason(bool sawOffers = false);

private:
    engine::SceneObject* View() const;
    void ShowAwards();
    void FillAwardsInstant();
    void AllowContinue();
    void PlaySoundTrophy();
    engine::Task<> TapListener();
    engine::Task<> AskForTransfers();
    void FlowStartNextSeason();

    std::vector<engine::Ref<engine::SceneObject>> m_cards;  // those shown, in the order in which taps end them
    engine::TaskHandle m_tapListener;
    bool m_canContinue = false, m_sawOffers = false;
};

}  // namespace kickvane
