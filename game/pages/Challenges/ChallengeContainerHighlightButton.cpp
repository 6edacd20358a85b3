#include "game/pages/Challenges/ChallengeContainerHighlightButton.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/graphics/ParticleSystem.h"
#include "engine/scene/Template.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/PlayTween.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tween.h"
#include "game/career/Challenges/ChallengeMNG.h"
#include "game/pages/Challenges/EventLook.h"
#include "game/widgets/Bars/BaseLerper.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Effects/SoundMNG.h"

namespace kickvane {

using engine::Label;
using engine::SceneObject;

namespace {

constexpr const char *Info = "Table_Prizes_Info/Container_Info_Events", *Prizes = "Table_Prizes_Info/Container_Prizes",
                     *Wins = "Table_Prizes_Info/Container_Info_Events/Container_Wins/Label_Wins",
                     *Own = "Table_Prizes_Info/Container_Prizes/Container_YourPrize/Label_Item",
                     *OwnCoin = "Table_Prizes_Info/Container_Prizes/Container_YourPrize/Icon",
                     *Next = "Table_Prizes_Info/Container_Prizes/Container_NextPrize/Label_Item",
                     *Bar = "Container_Bar/Progress_Bar";
constexpr const char* Losses[] = {"Base_Error/Icon_Error", "Base_Error01/Icon_Error01", "Base_Error02/Icon_Error02"};

// With a line after each stage.
void SetProgressBar(const SceneObject& progressBar, int totalStages, float progress) {
    constexpr int Width = 784;
    auto* lines = progressBar.Find<engine::Grid>("Grid");
    const int stageWidth = Width / std::max(1, totalStages);
    const auto stage = static_cast<float>(stageWidth);
    lines->SetCell({stage, 0});
    lines->Object().SetLocalPosition({stage - Width / 2.0F, 0, 0});
    lines->Object().ShowFirst(totalStages - 1);
    lines->Reposition();
    progressBar.Require<engine::ProgressBar>().SetSteps(0);
    progressBar.Require<engine::ProgressBar>().SetValue(progress);
}

float GetDurationProgressLerper(int totalStages) {
    constexpr float Longest = 3, Shortest = 2;
    return std::max(Longest - Longest / static_cast<float>(std::max(1, totalStages)), Shortest);
}

const ChallengePlayerData& Run() { return *ChallengeMNG::Required().State().CurrentChallengePlayerData(); }

}  // namespace

ChallengeContainerHighlightButton::ChallengeContainerHighlightButton(const std::string& rowTemplate, SceneObject& table,
                                                                     std::shared_ptr<ChallengeData> event,
                                                                     std::optional<Shown> before)
    : m_event(std::move(event)), m_row(engine::Instantiate(rowTemplate, &table)), m_before(before) {
    m_row->Child("Container_Button_Available")->SetActive(false);
    m_row->Child("Container_Button_Off")->SetActive(false);
    m_row->Child("Container_Button_Active")->SetActive(true);
}

void ChallengeContainerHighlightButton::SettingReferences() {
    const ChallengePlayerData& run = Run();
    const Shown shown = m_before.value_or(ChallengeMNG::Required().State().InfoNow());
    Find<engine::Sprite>("Banner")->SetSprite(EventLook::Banner(*m_event));
    UpdateTime();

    Child(Prizes)->SetActive(!m_event->IsPaidWithSoftCoins);
    Find<Label>(Own)->SetNumber(shown.CurrentCoinReward);
    ShowNextReward(shown.NextCoinReward);
    Find<Label>(Wins)->SetNumber(shown.NumVictoriesPlayer);
    const bool wonLast = run.NumVictoriesPlayer > shown.NumVictoriesPlayer;
    SettingLosesAndLaunchTweens(false, wonLast || !m_before);

    Find<Label>("Container_Bar/Progress_Bar/Label_Num")
        ->SetText(engine::format("{}/{}", run.NumVictoriesPlayer, m_event->TotalStages));
    SetProgressBar(*Child(Bar), m_event->TotalStages, shown.Progress);

    const SceneObject& icons = *Child(Info)->Child("Container_Icon_Event");
    EventLook::ShowIcons(icons, *m_event);
    EventLook::ShowTeam(icons, run.IdTeamPlayer, run.IsInAWorldMatch());
    EventLook::ShowTeam(*Child("Container_Rival"), ChallengeMNG::Required().State().TeamIDOpponent(),
                        run.IsInAWorldMatch());
}

// None once the event is over.
void ChallengeContainerHighlightButton::ShowNextReward(int coins) const {
    Child("Table_Prizes_Info/Container_Prizes/Container_NextPrize")->SetActive(coins > 0);
    Find<Label>(Next)->SetText("+" + engine::LocalizedNumber(coins));
}

void ChallengeContainerHighlightButton::UpdateTime() {
    if (m_row) EventLook::ShowName(*m_row->Child("Container_Button_Active"), *m_event);
}

void ChallengeContainerHighlightButton::AddEvents(const OnClickInOneEvent& onClickEvent,
                                                  const OnClickInOneEvent& onClickEventToShowInfo) {
    const auto bind = [&](const char* button, const OnClickInOneEvent& tap) {
        auto& tapped = Find<engine::Button>(button)->Tapped;
        tapped.Clear();
        tapped.Add([event = m_event, tap] { tap(*event); });
    };
    bind("Button_PlayEvent_Centre", onClickEvent);
    bind("Button_CollectPrize", onClickEvent);
    bind("Button_Info", onClickEventToShowInfo);
}

// --- what the last match changed

void ChallengeContainerHighlightButton::SettingLosesAndLaunchTweens(bool launchLast, bool setLast) {
    int shown = std::min(Run().NumLosesPlayer, 3);
    if (!setLast && shown > 0) --shown;
    const SceneObject& marks = *Child(Info)->Child("Container_Losses");
    for (int i = 0; i < 3; ++i) {
        SceneObject& mark = *marks.Child(Losses[i]);
        mark.SetActive(i < shown);
        auto& pop = mark.Require<engine::TweenScale>();
        if (i == shown - 1 && launchLast) {
            pop.JumpToStart();
            pop.PlayForward();
        } else {
            pop.JumpToEnd();
        }
    }
}

void ChallengeContainerHighlightButton::UpdateTweensForUpdateProgress() {
    const auto before = std::exchange(m_before, std::nullopt);
    if (!before) return;
    const bool won = before->NumVictoriesPlayer < Run().NumVictoriesPlayer;
    ShowResult(won, CountProgress(*before, won));
}

float ChallengeContainerHighlightButton::CountProgress(const Shown& before, bool won) {
    const float seconds = GetDurationProgressLerper(m_event->TotalStages);
    if (!m_event->IsPaidWithSoftCoins) {
        Find<LabelLerper>(Own)->Play(static_cast<float>(before.CurrentCoinReward),
                                     static_cast<float>(Run().GetCurrentReward()), seconds);
        if (won) Find<LabelLerper>(Next)->Play(static_cast<float>(before.NextCoinReward), 0, seconds);
    }
    Find<ProgressBarLerper>(Bar)->Play(before.Progress * 100, Run().GetCurrentProgresss() * 100, seconds);
    if (won) FlyCoins(before.NextCoinReward);
    return seconds;
}

void ChallengeContainerHighlightButton::FlyCoins(int coins) const {
    if (m_event->IsPaidWithSoftCoins) return;
    FX::Coins(Child(Next)->Position(), Child(OwnCoin)->Position(), std::clamp(coins, 1, 60));
}

engine::Task<> ChallengeContainerHighlightButton::ShowNewWin(float barSeconds) {
    const engine::Ref<ChallengeContainerHighlightButton> self = this;
    co_await engine::Seconds(barSeconds);
    if (!self || !m_row || !ChallengeMNG::Required().State().CurrentChallengePlayerData()) co_return;
    Find<Label>(Wins)->SetNumber(Run().NumVictoriesPlayer);
    Find<LabelLerper>(Next)->Stop();
    ShowNextReward(Run().GetNextReward());
    if (!ChallengeInfoState::IsChallengeState(ChallengeInfoState::ChallengeState::MatchChallengeMenu)) co_return;
    PlayGroup(TWEEN_WIN_GROUP);
    for (const char* particles : {"Particles_Win_01", "Particles_Win_02"})
        if (auto* system = Child(Info)->FindOptional<engine::ParticleSystem>(particles)) system->Play();
    SoundMNG::Required().SoundSfxAchievementCollect();
}

void ChallengeContainerHighlightButton::PlayGroup(int group) const {
    auto& player = m_row->Child("Container_Button_Active")->Require<engine::PlayTween>();
    player.SetGroup(group);
    player.Play();
}

void ChallengeContainerHighlightButton::StopAllParticles() const {
    if (!m_row) return;
    for (const char* particles : {"Particles_Win_01", "Particles_Win_02"})
        if (auto* system = Child(Info)->FindOptional<engine::ParticleSystem>(particles)) {
            system->Stop();
            system->Clear();
        }
}

void ChallengeContainerHighlightButton::Destroy() {
    if (m_row) m_row->Destroy();
}

}  // namespace kickvane
