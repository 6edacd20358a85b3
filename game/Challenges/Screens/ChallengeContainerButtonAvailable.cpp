/*
 * Sets up the row of a joined event that goes on, with the play button shown and the prize button
 * hidden, and animates the result of the last match. The win count saved before the match is
 * compared with the present one: 1 before and 2 now is a win, 1 and 1 takes the defeat branch.
 */
#include "game/Challenges/Screens/ChallengeContainerButtonAvailable.h"

#include "game/Challenges/ChallengeMNG.h"

namespace kickvane {

void ChallengeContainerButtonAvailable::SettingReferences() {
    ChallengeContainerHighlightButton::SettingReferences();
    Child("Button_PlayEvent_Centre")->SetActive(true);
    Child("Button_CollectPrize")->SetActive(false);
}

void ChallengeContainerButtonAvailable::UpdateTweensForUpdateProgress() {
    ChallengeMNG& events = ChallengeMNG::Required();
    const bool won = events.State().BackupOldInfoPreMatch.NumVictoriesPlayer <
                     events.State().CurrentChallengePlayerData()->NumVictoriesPlayer;
    const float seconds = CountProgress(won);
    if (won) {
        // ShowNewWin is a task, so the manager runs it; the defeat branch starts its tweens
        // directly.
        events.Run(ShowNewWin(seconds));
    } else {
        PlayGroup(TWEEN_LOSE_GROUP);
        SettingLosesAndLaunchTweens(true, true);
    }
}

}  // namespace kickvane
