#include "game/pages/Challenges/ContainerEventGUIList.h"

#include "engine/graphics/ParticleSystem.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Tween.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/pages/Challenges/ChallengeGUIPopup.h"
#include "game/widgets/Effects/FX.h"

namespace kickvane {

// The joined event goes on: the next match waits.
class ChallengeContainerButtonAvailable : public ChallengeContainerHighlightButton {
public:
    using ChallengeContainerHighlightButton::ChallengeContainerHighlightButton;

private:
    void ShowResult(bool won, float barSeconds) override {
        if (won) {
            ChallengeMNG::Required().Run(ShowNewWin(barSeconds));
        } else {
            PlayGroup(TWEEN_LOSE_GROUP);
            SettingLosesAndLaunchTweens(true, true);
        }
    }
};

// The joined event is over, by wins, defeats or time: its prize waits.
class ChallengeContainerButtonFinish : public ChallengeContainerHighlightButton {
public:
    using ChallengeContainerHighlightButton::ChallengeContainerHighlightButton;

    void SettingReferences() override {
        ChallengeContainerHighlightButton::SettingReferences();
        const ChallengeMNG& events = ChallengeMNG::Required();
        const bool won = events.State().CurrentChallengePlayerData()->NumVictoriesPlayer >= m_event->TotalStages;
        Child("Container_Over")->ShowEither("Won", "Lost", won);
        Child("Button_PlayEvent_Centre")->SetActive(false);
        Child("Container_Rival")->SetActive(false);
        // A defeat in an event that costs coins brings nothing: he only leaves it.
        Find<engine::Label>("Button_CollectPrize/Label")
            ->SetKey(events.GetRewardCode().empty() ? "K_Events_Close" : "K_Events_Collect");
        if (m_before) return;  // first comes what the match changed
        ShowNextReward(0);
        ChallengeMNG::Required().Run(ShowEnd(Moment));  // as the page comes to rest
    }

private:
    static constexpr float Moment = 0.7F;  // seconds

    void ShowResult(bool won, float barSeconds) override {
        if (won)
            ChallengeMNG::Required().Run(ShowNewWin(barSeconds));
        else
            SettingLosesAndLaunchTweens(true, true);
        ChallengeMNG::Required().Run(ShowEnd(won ? barSeconds : Moment));
    }

    engine::Task<> ShowEnd(float delay) {
        const engine::Ref<ChallengeContainerHighlightButton> self = this;
        co_await engine::Seconds(delay);
        if (!self || !m_row) co_return;
        for (const char* part : {"Container_Over", "Button_CollectPrize"}) Child(part)->SetActive(true);
        ShowNextReward(0);
        if (!m_event->IsPaidWithSoftCoins && Child("Container_Over/Won")->IsActive())
            m_row->RequireInParents<ChallengeGUIPopup>()
                .Find<engine::ParticleSystem>("Panel_Events/Particles_Finished")
                ->Play();
    }
};

// From the right: the list keeps its height meanwhile.
static void Arrive(engine::SceneObject& row, float delay) {
    constexpr float Seconds = 0.2F, Way = 160;
    row.SetLocalPosition({Way, 0, 0});
    engine::BeginTween<engine::TweenPosition>(row, Seconds, engine::Vector3{})->SetDelay(delay);
}

ContainerEventGUIList::ContainerEventGUIList(engine::ScrollView& scrollView, engine::SceneObject& table,
                                             const std::string& rowTemplate) {
    ChallengeInfoState& state = ChallengeMNG::Required().State();
    const auto before = std::exchange(state.BackupOldInfoPreMatch, std::nullopt);
    for (const auto& event : state.ListChallengesData) {
        if (event.get() != state.CurrentChallenge()) {
            m_challengeGUI.push_back(std::make_unique<ChallengeContainerButtonActive>(rowTemplate, table, event));
            continue;
        }
        if (ChallengeData::IsFinishedCurrentEvent())
            m_containerHighlightButton =
                std::make_unique<ChallengeContainerButtonFinish>(rowTemplate, table, event, before);
        else
            m_containerHighlightButton =
                std::make_unique<ChallengeContainerButtonAvailable>(rowTemplate, table, event, before);
        m_containerHighlightButton->SettingReferences();
    }
    table.Require<engine::Layout>().Reposition();
    scrollView.ResetPosition();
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
