#pragma once

#include "game/Challenges/Screens/ChallengeContainerHighlightButton.h"

namespace kickvane {

// The joined event goes on: the next match waits.
class ChallengeContainerButtonAvailable : public ChallengeContainerHighlightButton {
public:
    using ChallengeContainerHighlightButton::ChallengeContainerHighlightButton;
    void SettingReferences() override;
    void UpdateTweensForUpdateProgress() override;
};

}  // namespace kickvane
