/*
 * Builds the rows of the events panel: one highlighted row for the current event, in its Available
 * or Finish variant, and a plain row for each of the others. Later calls for clicks, times and
 * cleanup go to both kinds, while progress tweens and particles concern the highlighted row alone.
 * When no event is current, that row stays null, which is why its uses are guarded.
 */
#include "game/Challenges/Screens/ContainerEventGUIList.h"

#include "engine/ui/Layout.h"
#include "engine/ui/Tween.h"
#include "game/Challenges/ChallengeMNG.h"
#include "game/Challenges/Screens/ChallengeContainerButtonAvailable.h"
#include "game/Challenges/Screens/ChallengeContainerButtonFinish.h"
#include "game/Presentation/FX.h"

namespace kickvane {

// From the right: the list keeps its height meanwhile.
static void Arrive(engine::SceneObject& row, float delay) {
    constexpr float Seconds = 0.2F, Way = 160;
    // The row is put at its starting place at once, since the tween may wait for its delay; it
    // then slides to its local origin.
    row.SetLocalPosition({Way, 0, 0});
    engine::BeginTween<engine::TweenPosition>(row, Seconds, engine::Vector3{})->SetDelay(delay);
}

ContainerEventGUIList::ContainerEventGUIList(engine::ScrollView& scrollView, engine::SceneObject& table,
                                             const std::string& rowTemplate) {
    const ChallengeInfoState& state = ChallengeMNG::Required().State();
    for (const auto& event : state.ListChallengesData) {
        // The current event is recognised by address, not by id, so it has to be the same object
        // as in the list.
        if (event.get() != state.CurrentChallenge()) {
            m_challengeGUI.push_back(std::make_unique<ChallengeContainerButtonActive>(rowTemplate, table, event));
            continue;
        }
        if (ChallengeData::IsFinishedCurrentEvent())
            m_containerHighlightButton = std::make_unique<ChallengeContainerButtonFinish>(rowTemplate, table, event);
        else
            m_containerHighlightButton = std::make_unique<ChallengeContainerButtonAvailable>(rowTemplate, table, event);
        // Called through the base pointer after construction, so the override of the chosen
        // variant runs.
        m_containerHighlightButton->SettingReferences();
    }
    // The rows get their places before the slide begins; Arrive moves their children, so the
    // layout isn't disturbed.
    table.Require<engine::Layout>().Reposition();
    scrollView.ResetPosition();
    // The delay grows before it is passed: the first active variant starts after 0.05 seconds, the
    // fourth after 0.2, and with a slide of 0.2 seconds that one rests at 0.4.
    float delay = 0;
    for (const engine::SceneObject* row : table.Children())
        for (engine::SceneObject* variant : row->Children())
            if (variant->IsActiveSelf()) Arrive(*variant, delay += 0.05F);
}

void ContainerEventGUIList::InitReset() {
    if (m_containerHighlightButton) m_containerHighlightButton->Destroy();
    for (const auto& row : m_challengeGUI) row->Destroy();
}

void ContainerEventGUIList::AddEvents(const OnClickInOneEvent& onClickEvent,
                                      const OnClickInOneEvent& onClickEventToShowInfo) {
    if (m_containerHighlightButton) m_containerHighlightButton->AddEvents(onClickEvent, onClickEventToShowInfo);
    for (const auto& row : m_challengeGUI) row->AddEvents(onClickEvent, onClickEventToShowInfo);
}

void ContainerEventGUIList::UpdateTweensForUpdateProgress() {
    if (m_containerHighlightButton) m_containerHighlightButton->UpdateTweensForUpdateProgress();
}

void ContainerEventGUIList::StopParticlesAndEffects() {
    FX::Clear();
    if (m_containerHighlightButton) m_containerHighlightButton->StopAllParticles();
}

void ContainerEventGUIList::UpdateTimes() {
    if (m_containerHighlightButton) m_containerHighlightButton->UpdateTime();
    for (const auto& row : m_challengeGUI) row->UpdateTime();
}

}  // namespace kickvane
