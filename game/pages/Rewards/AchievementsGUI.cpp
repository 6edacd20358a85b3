#include "game/pages/Rewards/AchievementsGUI.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Tween.h"
#include "game/career/Achievements/LogrosMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/pages/AfterMatch/PostMatchLevelUpGUI.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Navigation/MainMenu.h"
#include "game/pages/Navigation/MenuScene.h"
#include "game/widgets/Bars/BaseLerper.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Parts/ChallengeFlagsLockerButtons.h"
#include "game/widgets/Parts/LockScreen.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(AchievementsGUI);

using engine::Label;
using engine::SceneObject;

namespace {

constexpr const char* Panel = "Panel_Achievements";
constexpr const char* Progress = "Panel_Achievements/Bottom/Progress_Bar";

void ShowRewards(const SceneObject& state, const Achievement& achievement) {
    const auto show = [&](const char* name, bool shown, int amount) {
        auto* label = state.Find<Label>(name);
        label->Object().SetActive(shown);
        label->SetNumber(amount);
    };
    const int coins = achievement.GetCoinReward(), gems = achievement.GetGemsReward();
    const bool hasCoins = achievement.HasCoinReward(), hasEnergy = !hasCoins && achievement.HasEnergyReward();
    show("Label_Num_01", hasCoins, coins);
    show("Label_Num_02", hasEnergy, achievement.GetEnergyReward());
    show("Label_Num_03", !PlayerMNG::Required().HasMaxLevel(), achievement.GetExpReward());
    show("Label_Num_04", !hasCoins && !hasEnergy && achievement.HasGemsReward(), gems);
}

void UpdateContainerStatus(const Achievement& achievement, const SceneObject& row) {
    const char* shown = achievement.Finished()    ? "Container_Completed"
                        : achievement.Completed() ? "Container_Collect"
                                                  : "Container_Disable";
    for (const char* name : {"Container_Completed", "Container_Collect", "Container_Disable"})
        row.Child(name)->SetActive(name == shown);
    const SceneObject& state = *row.Child(shown);
    state.Find<Label>("Label_Title")->SetText(achievement.GetName());
    if (achievement.Finished()) return;
    ShowRewards(state, achievement);
    if (achievement.Completed()) return;
    const std::string progress = achievement.GetProgressText();  // none for what is won at once
    state.Find<Label>("Label_Progress")->SetText(progress);
    state.Child("Plate")->SetActive(!progress.empty());
}

}  // namespace

void AchievementsGUI::DescribeFields(engine::FieldList& fields) {
    fields("row", m_row);
    fields("levelUp", m_levelUp);
}

void AchievementsGUI::OnStart() {
    auto& navigation = Object().RequireInParents<MainMenu>();
    m_homeButton = navigation.Child("Panel_MainNav/ScrollView/Table/Container_Home/Container_State/Button_Achiv");
    m_bar = navigation.Child("Panel_MainNav/Container_MainNav");
    m_homeButton->Require<engine::Button>().Tapped.Add(this, &AchievementsGUI::OnAchievementsClick);
    Find<engine::Button>("Panel_Achievements/Bottom/Button_Prev")->Tapped.Add(this, &AchievementsGUI::OnExitClick);
}

void AchievementsGUI::Fill() {
    if (PlayerMNG::Required().Level() < 2) return;
    m_homeButton->Child("Notification")->SetActive(LogrosMNG::Required().CheckLogrosPendientes());
}

// --- opening and closing

void AchievementsGUI::OnAchievementsClick() {
    if (m_isOpen || LockScreen::Locked() || ChallengeFlagsLockerButtons::IsLockedInterface() ||
        Object().RequireInParents<MainMenu>().IsDraggingPanel())
        return;
    LockScreen::Lock(SlideSeconds);
    ChallengeFlagsLockerButtons::LockChallengeButton();
    if (LogrosMNG::Required().DisableAchievements)
        return OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(engine::Localized("K_AchieveAvailableSoon"), true);
    m_isOpen = true;
    CancelAfter(&AchievementsGUI::HidePanel);
    PlayerMNG::Required().OnLevelUpdatedCallback.AddOnce(this, &AchievementsGUI::OnLevelUpdated);

    SceneObject& panel = *Child(Panel);
    panel.SetActive(true);
    panel.SetLocalPosition({PageWidth, 0, 0});
    FillGridWithAchievements();
    engine::BeginTween<engine::TweenPosition>(panel, SlideSeconds, engine::Vector3{});
    m_bar->Require<engine::TweenPosition>().PlayForward();
    Find<ProgressBarLerper>(Progress)->ForceValue(0);
    After(1, &AchievementsGUI::SetAchievementProgress);
}

void AchievementsGUI::OnExitClick() {
    if (m_buttonLock.Take()) CloseAchievementsGUI();
}

void AchievementsGUI::CloseAchievementsGUI() {
    if (!std::exchange(m_isOpen, false)) return;
    CancelAfter(&AchievementsGUI::SetAchievementProgress);
    PlayerMNG::Required().OnLevelUpdatedCallback.Remove(this, &AchievementsGUI::OnLevelUpdated);
    Object().RequireInParents<MainMenu>().ShowMainTable(true);
    engine::BeginTween<engine::TweenPosition>(*Child(Panel), SlideSeconds, engine::Vector3{PageWidth, 0, 0});
    m_bar->Require<engine::TweenPosition>().PlayReverse();
    After(SlideSeconds, &AchievementsGUI::HidePanel);
    FX::Clear();
    TutorialManager::Required().OnBackToMainNavigation();
}

void AchievementsGUI::HidePanel() { Child(Panel)->SetActive(false); }

// --- the list

void AchievementsGUI::FillGridWithAchievements() {
    auto* list = Find<engine::Layout>("Panel_Achievements/Container_Achievements/ScrollView/Grid");
    list->Object().DestroyChildren();
    std::vector<Achievement*> achievements = LogrosMNG::Required().AchievementList();
    std::ranges::stable_sort(achievements, LogroComparer());
    for (Achievement* achievement : achievements) {
        SceneObject* row = engine::Instantiate(m_row, &list->Object());
        if (!row) return;
        UpdateContainerStatus(*achievement, *row);
        row->Require<engine::Button>().Tapped.Add(this,
                                                  [this, achievement, row] { OnClickCollect(*achievement, *row); });
    }
    list->Reposition();
    Find<engine::ScrollView>("Panel_Achievements/Container_Achievements/ScrollView")->ResetPosition();
}

void AchievementsGUI::OnClickCollect(Achievement& achievement, SceneObject& row) {
    if (!achievement.Completed() || achievement.Finished() || !m_buttonLock.Take()) return;
    const int coins = achievement.GetCoinReward(), energy = achievement.GetEnergyReward(),
              gems = achievement.GetGemsReward();
    auto* all = &LogrosMNG::Required();
    all->CollectReward(achievement);

    const auto from = [&](const char* label) { return row.Child("Container_Collect")->Child(label)->Position(); };
    const SceneObject* level = engine::Scenes::Find("Container_HUD/Container_Level/Icon");
    if (level && row.Child("Container_Collect/Label_Num_03")->IsActive())
        FX::Experience(from("Label_Num_03"), level->Position(), 15);
    if (coins > 0)
        FX::CoinsSmall(from("Label_Num_01"), FX::CornerCoinPosition(), 15);
    else if (energy > 0)
        FX::Energy(from("Label_Num_02"), FX::CornerEnergyPosition(), energy, 1);
    else if (gems > 0)
        FX::Gems(from("Label_Num_04"), FX::CornerGemsPosition(), 10);
    SoundMNG::Required().SoundSfxAchievementCollect();

    // The next step may be reached already.
    if (achievement.CheckCompletion()) {
        achievement.Complete();
        all->SavePlayerAchievementProgress();
        all->NewAchievementsCheck();
    }
    UpdateContainerStatus(achievement, row);
}

void AchievementsGUI::SetAchievementProgress() {
    const float share = LogrosMNG::Required().GetProgressPercentage();
    Find<ProgressBarLerper>(Progress)->Play(0, share * 100, share < 0.5F ? 0.5F : 1);
}

// Once the first stars have flown off.
void AchievementsGUI::OnLevelUpdated() { After(0.33F, &AchievementsGUI::ShowLevelUp); }

void AchievementsGUI::ShowLevelUp() {
    if (SceneObject* levelUp = engine::Instantiate(m_levelUp, MenuScene::Required().Child("UI Root")))
        levelUp->Require<PostMatchLevelUpGUI>().SubirNivel(true, true);
}

}  // namespace kickvane
