#pragma once

#include "game/Challenges/Screens/ChallengeContainerHighlightButton.h"

namespace kickvane {

// The joined event is over, by wins, defeats or time: its prize waits.
class ChallengeContainerButtonFinish : public ChallengeContainerHighlightButton {
public:
    using ChallengeContainerHighlightButton::ChallengeContainerHighlightButton;
    void SettingReferences() override;
    void UpdateTweensForUpdateProgress() override;

private:
    engine::Task<> FinishAfter(float barSeconds, bool won);
    void LaunchFinishedTweenButtons() const;
};

}  // namespace kickvane
