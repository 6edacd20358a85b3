#include "game/pages/Rewards/RewardsGUI.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "game/career/Rewards/RewardsMNG.h"
#include "game/pages/AfterMatch/PostMatchLevelUpGUI.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Navigation/MenuNews.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/pages/Rewards/RewardsPanel.h"
#include "game/widgets/Bars/BaseLerper.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/Parts/CollectTile.h"
#include "game/widgets/Parts/RewardChest.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(RewardsGUI);

using engine::format;
using engine::Label;

namespace {

constexpr const char *RedBox = "Tweener_Box_Free/Base", *GoldBox = "Tweener_Box_Scorer/Base";

void ShowBox(const engine::SceneObject& box, bool isReady, bool showsRays) {
    box.Require<CollectTile>().SetReady(isReady);
    box.Child("Deco")->SetActive(showsRays);
    box.ShowEither("Button_Open", "Label_Next", isReady);
    auto* chest = box.Find<RewardChest>("Box");
    chest->SetReady(isReady);
    chest->SetGrey(!showsRays);
}

void Notice(const char* key) { OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(engine::Localized(key), true); }

}  // namespace

RewardsGUI* RewardsGUI::Instance() {
    const auto* menu = MenuScene::Instance();
    return menu ? menu->Object().GetInChildren<RewardsGUI>(true) : nullptr;
}

void RewardsGUI::OnCreated() {
    for (const auto& [box, onClick] :
         {std::pair(RedBox, &RewardsGUI::OnRedBoxClick), std::pair(GoldBox, &RewardsGUI::OnGoldBoxClick)}) {
        Find<engine::Button>(box)->Tapped.Add(this, onClick);
        Find<engine::Button>(format("{}/Button_Open", box))->Tapped.Add(this, onClick);
    }
    RewardsMNG::Required().OnRewardsLoadedCallback.Add(this, &RewardsGUI::RefreshLabels);
    if (auto* navigation = Object().GetInParents<MainMenu>())
        navigation->OnEnabledCallback.Add(this, &RewardsGUI::OnMainNavigationEnabled);
}

void RewardsGUI::OnMainNavigationEnabled() {
    RefreshLabels();
    MenuNews::Tell(MenuNews::Kind::OwedBox, &RewardsGUI::OpenOwedBox);
}

void RewardsGUI::OpenOwedBox() {
    if (RewardsMNG::LevelBoxesOwed() > 0) return PostMatchLevelUpGUI::ShowInMenu();
    if (RewardsMNG::OwesCompetitionBox()) OpenCompetitionRewardBoxInstant(true, true);
}

// --- how the boxes stand

void RewardsGUI::OnEnabled() { Routine(KeepUpToDate()); }

engine::Task<> RewardsGUI::KeepUpToDate() {
    for (UpdateTextLabels(); true; co_await engine::Seconds(1)) UpdateLabels();
}

void RewardsGUI::RefreshLabels() {
    UpdateTextLabels();
    UpdateLabels();
}

void RewardsGUI::UpdateLabels() {
    RewardsMNG* rewards = &RewardsMNG::Required();
    rewards->CheckAvailability();
    const engine::TimeSpan toQuick = rewards->TimeToQuick(), toSlow = rewards->TimeToSlow();

    const engine::SceneObject &red = *Child(RedBox), &gold = *Child(GoldBox);
    ShowBox(red, toQuick.ticks <= 0, toQuick.ticks <= 0);
    red.Child("Container_Time")->SetActive(toQuick.ticks > 0);
    red.Find<Label>("Container_Time/Label_TimeTo")->SetText(CountdownText(toQuick));

    // First it takes its time, then goals.
    const bool countsGoals = toSlow.ticks <= 0;
    const bool isReady = countsGoals && rewards->GoalCounter() >= RewardsMNG::GoalsToOpen;
    ShowBox(gold, isReady, countsGoals);
    gold.Find<Label>("Label_Next")->SetKey(countsGoals ? "K_ToOpen" : "K_Next");
    gold.Child("Container_Time")->SetActive(!countsGoals);
    gold.Find<Label>("Container_Time/Label_TimeTo")->SetText(CountdownText(toSlow));
    // Beside the button that opens it, the full bar makes way for its number.
    gold.Child("Container_Goals")->SetActive(countsGoals && !isReady);
    gold.Child("Container_Full")->SetActive(isReady);
}

std::string RewardsGUI::CountdownText(engine::TimeSpan left) {
    const auto seconds = static_cast<int>(std::max(left.TotalSeconds(), 0.0));  // long past for a new career
    const auto part = [](int number, const char* unit) {
        return format("[FFFFFF]{}[-][D3D5D2]{}[-]", number, engine::Localized(unit));
    };
    if (seconds <= 60) return part(seconds, "K_Sec");
    const std::string minutes = part(seconds / 60 % 60, "K_Min");
    if (seconds < 120) return minutes + " " + part(seconds % 60, "K_Sec");
    return seconds < 3600 ? minutes : part(seconds / 3600, "K_H") + " " + minutes;
}

// The goals of the last match are counted up.
void RewardsGUI::UpdateTextLabels() {
    RewardsMNG* rewards = &RewardsMNG::Required();
    const int goals = std::min(rewards->GoalCounter(), RewardsMNG::GoalsToOpen);
    auto* counter = Find<LabelLerper>(format("{}/Container_Goals/Bar/Label_Progress", GoldBox));
    if (!counter->IsRunning()) return;
    Routine(CountGoals(std::max(0, goals - std::exchange(rewards->lastMatchGoals, 0)), goals));
}

engine::Task<> RewardsGUI::CountGoals(int from, int to) {
    const std::string path = format("{}/Container_Goals/Bar", GoldBox);
    auto* bar = Find<ProgressBarLerper>(path);
    auto* label = Find<LabelLerper>(path + "/Label_Progress");
    const float percent = 100.0F / RewardsMNG::GoalsToOpen;
    bar->ForceValue(static_cast<float>(from) * percent);
    label->ForceValue(static_cast<float>(from));
    if (from == to) co_return;
    co_await engine::Seconds(1);
    label->Play(static_cast<float>(from), static_cast<float>(to), 0.5F);
    bar->Play(static_cast<float>(from) * percent, static_cast<float>(to) * percent, 0.5F);
}

// --- taps

void RewardsGUI::OnRedBoxClick() {
    if (!ChallengeFlagsLockerButtons::TakesTap()) return;
    const RewardsMNG& rewards = RewardsMNG::Required();
    if (rewards.testRegalos || rewards.QuickReward) return OpenFreeRedBoxInstant(false);
    Notice("K_Rewards_InfoMistery");
}

void RewardsGUI::OnGoldBoxClick() {
    if (!ChallengeFlagsLockerButtons::TakesTap()) return;
    const RewardsMNG& rewards = RewardsMNG::Required();
    if (!rewards.testRegalos && !rewards.SlowReward) return Notice("K_Rewards_InfoGold");
    if (!rewards.testRegalos && rewards.GoalCounter() < RewardsMNG::GoalsToOpen) return Notice("K_Rewards_InfoGoldSet");
    if (RewardsPanel* panel = RewardsPanel::Create()) panel->StartGoldBox(true, true);
}

// --- opening

void RewardsGUI::OpenLevelUpBoxInstant(bool backToMenu, bool enableMainNavigation) {
    if (RewardsPanel* panel = RewardsPanel::Create()) return panel->StartLevelUpBox(backToMenu, enableMainNavigation);
    RewardsMNG::Required().GetLevelUpRewards();
}

void RewardsGUI::OpenCompetitionRewardBoxInstant(bool backToMenu, bool enableMainNavigation) {
    if (RewardsPanel* panel = RewardsPanel::Create())
        return panel->StartCompetitionRewardBox(backToMenu, enableMainNavigation);
    RewardsMNG::Required().GetCompetitionRewards();
}

void RewardsGUI::OpenSideBarRedBoxInstant() {
    if (RewardsPanel* panel = RewardsPanel::Create()) return panel->StartSideBarRedBox();
    RewardsMNG::Required().GetQuickForSideBarGrant();
}

void RewardsGUI::OpenFreeRedBoxInstant(bool force) {
    if (force) RewardsMNG::Required().QuickReward = true;
    if (RewardsPanel* panel = RewardsPanel::Create()) panel->StartRedBox();
}

void RewardsGUI::CoinsAndGemsFX(bool isRedBox, int coins, int gems) const {
    constexpr int MostCoins = 50;
    if (!Object().IsActive()) return;  // a box also opens over pages without the two, as after a match
    const engine::Vector3 start = Child(format("{}/Box", isRedBox ? RedBox : GoldBox))->Position();
    FX::Coins(start, FX::CornerCoinPosition(), std::min(engine::RoundToEven(static_cast<float>(coins) / 3), MostCoins));
    FX::Gems(start, FX::CornerGemsPosition(), gems);
}

void RewardsGUI::HidePanel() { Object().SetActive(false); }

void RewardsGUI::OnPopUpButton(PopUpButtons answer) {
    if (answer == PopUpButtons::BT_OK || answer == PopUpButtons::BT_CLOSE) OvPopUpMNG::Required().DismissPopUp();
}

}  // namespace kickvane
