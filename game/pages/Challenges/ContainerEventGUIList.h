#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/ScrollView.h"
#include "game/pages/Challenges/ChallengeContainerButtonActive.h"
#include "game/pages/Challenges/ChallengeContainerHighlightButton.h"

namespace kickvane {

// The rows of the events panel: first the event that the player has joined, then all others.
class ContainerEventGUIList {
public:
    using OnClickInOneEvent = ChallengeContainerButtonActive::OnClickInOneEvent;

    ContainerEventGUIList(engine::ScrollView& scrollView, engine::SceneObject& table, const std::string& rowTemplate);
    void InitReset();  // takes the rows away

    void AddEvents(const OnClickInOneEvent& onClickEvent, const OnClickInOneEvent& onClickEventToShowInfo);
    void UpdateTweensForUpdateProgress();
    void StopParticlesAndEffects();
    void UpdateTimes();

private:
    std::unique_ptr<ChallengeContainerHighlightButton> m_containerHighlightButton;  // or none
    std::vector<std::unique_ptr<ChallengeContainerButtonActive>> m_challengeGUI;
};

}  // namespace kickvane
