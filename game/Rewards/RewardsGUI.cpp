/*
 * Keeps two reward boxes on screen in step with the rewards manager and lets the player open them.
 * Once enabled, a routine refreshes both boxes every second: it asks the manager to check
 * availability, then reads its flags, time and goal counter. A tap on a box, unless the interface
 * is locked, starts the matching task of the manager, plays the coin and gem effects from the
 * button's place, and refreshes again without waiting for the next second.
 */
#include "game/Rewards/RewardsGUI.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "game/Menus/ChallengeFlagsLockerButtons.h"
#include "game/Presentation/FX.h"
#include "game/Rewards/RewardsMNG.h"

namespace kickvane {

ENGINE_COMPONENT(RewardsGUI);

namespace {
constexpr const char *Free = "Tweener_Box_Free/Base/", *Scorer = "Tweener_Box_Scorer/Base/";
}

void RewardsGUI::OnCreated() {
    Find<engine::Button>(std::string(Free) + "Button_Open")->Tapped.Add(this, &RewardsGUI::OnFreeClicked);
    Find<engine::Button>(std::string(Scorer) + "Button_Open")->Tapped.Add(this, &RewardsGUI::OnScorerClicked);
}

void RewardsGUI::OnEnabled() { Routine(KeepUpToDate()); }

engine::Task<> RewardsGUI::KeepUpToDate() {
    while (true) {
        Refresh();
        co_await engine::Seconds(1);
    }
}

// The button and the waiting panel swap places, so a box shows one or the other.
void RewardsGUI::ShowBox(const char* box, bool canOpen) {
    Child(std::string(box) + "Button_Open")->SetActive(canOpen);
    Child(std::string(box) + "Container_Wait")->SetActive(!canOpen);
}

void RewardsGUI::Refresh() {
    auto* rewards = RewardsMNG::Instance();
    if (!rewards) return;
    rewards->CheckAvailability();
    ShowBox(Free, rewards->QuickReward);
    // The cast drops the seconds, so one minute is added to keep a started minute in view: 89.5
    // minutes left gives 90 and reads 1:30. Times well below zero end at 0:00.
    const int minutes = std::max(0, static_cast<int>(rewards->TimeToQuick().TotalMinutes()) + 1);
    Find<engine::Label>(std::string(Free) + "Container_Wait/Label_Time")
        ->SetText(engine::format("{}:{:02}", minutes / 60, minutes % 60));

    // Goals above the target are cut off, so the bar stops at full and the label never shows more
    // than the target.
    const int goals = std::min(rewards->GoalCounter(), RewardsMNG::GoalsToOpen);
    ShowBox(Scorer, rewards->InstantReward || (rewards->SlowReward && goals >= RewardsMNG::GoalsToOpen));
    const std::string wait = std::string(Scorer) + "Container_Wait/Bar";
    Find<engine::ProgressBar>(wait)->SetValue(static_cast<float>(goals) / RewardsMNG::GoalsToOpen);
    Find<engine::Label>(wait + "/Label_Goals")->SetText(engine::format("{}/{}", goals, RewardsMNG::GoalsToOpen));
}

void RewardsGUI::OnFreeClicked() {
    if (ChallengeFlagsLockerButtons::IsLockedInterface()) return;
    Run(RewardsMNG::Instance()->GetQuick());
    PayFrom(Free);
}

void RewardsGUI::OnScorerClicked() {
    if (ChallengeFlagsLockerButtons::IsLockedInterface()) return;
    Run(RewardsMNG::Instance()->GetSlow());
    PayFrom(Scorer);
}

void RewardsGUI::PayFrom(const char* box) {
    const RewardsMNG& rewards = *RewardsMNG::Instance();
    const engine::Vector3 place = Child(std::string(box) + "Button_Open")->Position();
    if (rewards.LastRewardCoins > 0) FX::Coins(place, FX::CornerCoinPosition(), rewards.LastRewardCoins);
    if (rewards.LastRewardGems > 0) FX::Gems(place, FX::CornerGemsPosition(), rewards.LastRewardGems);
    Refresh();
}

}  // namespace kickvane
