#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace kickvane {

// The money of the match, with what an agent adds, and the energy that a trainer wins back. The coins are paid when the
// page opens, the energy piece by piece or all at once.
class PostMatchEarningsPage : public engine::Component {
public:
    engine::Event<> Completed;

    void Begin();
    void ShowEarningValuesWithNoWait();
    void SetEnergyValuesWithNoWait();  // completes the page
    void Leave();

    void OnCreated() override;

private:
    engine::Task<> SetEarningValues();
    engine::Task<> SetEarningSingle(std::string label, int amount, std::string effect);
    engine::Task<> SetEnergyValuesRoutine();
    engine::Task<> SetEnergyEarnFX();
    void FlyEnergy(const char* from, int count) const;
    void ShowCaptions();
    void SetAgentTrainerButtons();
    void ShowTrainer(int pieces);

    // --- hiring one on the spot, for the matches to come
    void OnClickAgentButton();
    void OnClickTrainerButton();
    void OnClickExit();
    void UpdateAgentEarnings();
    void UpdateTrainerEarnings();

    // --- a video for more energy
    void RewardedVideoInit();
    void EnableRewardedVideoButton(bool enabled);
    void RewardedVideoButtonClick();
    void GiveVideoReward();
    void CancelledVideo();
    void VideoNotAvailable();

    int m_accTotal = 0;  // coins counted into the total so far
    double m_timeVideoRequest = 0;
    bool m_buttonEnabled = false;
};

}  // namespace kickvane
