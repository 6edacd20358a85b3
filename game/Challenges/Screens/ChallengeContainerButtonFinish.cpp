/*
 * Shows the end of a joined event in two steps. SettingReferences prepares the result and the
 * prize button, but keeps both hidden while a progress animation is pending.
 * UpdateTweensForUpdateProgress then plays the last match's change, and FinishAfter reveals them
 * when that is done.
 */
#include "game/Challenges/Screens/ChallengeContainerButtonFinish.h"

#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/Challenges/ChallengeMNG.h"

namespace kickvane {

void ChallengeContainerButtonFinish::SettingReferences() {
    ChallengeContainerHighlightButton::SettingReferences();
    const ChallengeMNG& events = ChallengeMNG::Required();
    // This judges the whole event: 3 wins of 3 stages show Won, 2 wins show Lost.
    const bool won = events.State().CurrentChallengePlayerData()->NumVictoriesPlayer >= m_event->TotalStages;
    engine::SceneObject& over = *Child("Container_Over");
    over.SetActive(true);
    over.ShowEither("Won", "Lost", won);
    Child("Button_PlayEvent_Centre")->SetActive(false);
    Child("Container_Rival")->SetActive(false);
    // A defeat in an event that costs coins brings nothing: he only leaves it.
    Find<engine::Label>("Button_CollectPrize/Label")
        ->SetKey(events.GetRewardCode().empty() ? "K_Events_Close" : "K_Events_Collect");
    // Without this the outcome would be on screen before the progress that led to it has played.
    const bool pending = events.State().BackupOldInfoPreMatch.IsPendingToTween;
    Child("Button_CollectPrize")->SetActive(!pending);
    if (pending) over.SetActive(false);
}

void ChallengeContainerButtonFinish::UpdateTweensForUpdateProgress() {
    ChallengeMNG& events = ChallengeMNG::Required();
    // Here won concerns the last match alone, so it can be true in an event that shows Lost.
    const bool won = events.State().BackupOldInfoPreMatch.NumVictoriesPlayer <
                     events.State().CurrentChallengePlayerData()->NumVictoriesPlayer;
    const float seconds = CountProgress(won);
    events.Run(FinishAfter(seconds, won));
}

engine::Task<> ChallengeContainerButtonFinish::FinishAfter(float barSeconds, bool won) {
    // Taken before the first wait, because the row can be destroyed while the task sleeps; the
    // test after the waits then keeps it from touching a row that is gone.
    const engine::Ref<ChallengeContainerHighlightButton> self = this;
    constexpr float LossSeconds = 0.7F;
    if (won) {
        co_await ShowNewWin(barSeconds);
    } else {
        SettingLosesAndLaunchTweens(true, true);
        co_await engine::Seconds(LossSeconds);
    }
    if (self && m_row) LaunchFinishedTweenButtons();
}

void ChallengeContainerButtonFinish::LaunchFinishedTweenButtons() const {
    Child("Container_Over")->SetActive(true);
    Child("Button_CollectPrize")->SetActive(true);
    PlayGroup(TWEEN_FINISHED_GROUP);
}

}  // namespace kickvane
