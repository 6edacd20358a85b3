#include "game/pages/AfterMatch/PostMatchLevelPage.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/core/Text.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Label.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "game/career/Match/PartidoMNG.h"
#include "game/career/Match/PendingRewardsMNG.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/pages/AfterMatch/PostMatchLevelUpGUI.h"
#include "game/pages/Guide/TutorialManager.h"
#include "game/pages/Rewards/RewardsPanel.h"
#include "game/pages/Shop/ShopDrinkCards.h"
#include "game/widgets/Bars/BarKinds.h"
#include "game/widgets/Bars/BaseLerper.h"
#include "game/widgets/Bars/GUIUpdatersMNG.h"
#include "game/widgets/Bars/ProgressBarUpdater.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Parts/Colors.h"
#include "game/widgets/PopUps/WaitOrTap.h"

namespace kickvane {

using namespace engine;

ENGINE_COMPONENT(PostMatchLevelPage);

namespace {

constexpr float SecondsOfAPoint = 0.1F;  // of the bars, as their updaters move

struct Statistic {
    const char* label;
    int (PartidoMNG::*value)() const;
};
constexpr Statistic MatchFigures[] = {
    {"Data_Performace/Grid/Base_Row_Chances/Label_Chances_Num", &PartidoMNG::getPlayerOportunity},
    {"Data_Performace/Grid/Base_Row_Goals/Label_Goals_Num", &PartidoMNG::getPlayerGoles},
    {"Data_Performace/Grid/Base_Row_Assits/Label_Assits_Num", &PartidoMNG::getPlayerAsist},
    {"Data_Performace/Grid/Base_Row_Passes/Label_Passes_Num", &PartidoMNG::getPlayerPases},
};
constexpr const char* RatingLabel = "Data_Performace/Base_Row_MatchRating/Label_MatchRating_Num";
constexpr std::array EarnedLabels{"Data_Performace/Grid/Base_Row_Goals/Label_Earned",
                                  "Data_Performace/Grid/Base_Row_Assits/Label_Earned",
                                  "Data_Performace/Grid/Base_Row_Passes/Label_Earned"};
constexpr const char *ForPlayingLabel = "Data_Performace/Base_Row_MatchRating/Label_ForPlaying",
                     *WastedLabel = "Data_Performace/Base_Row_MatchRating/Label_Wasted";

bool ShowsRelationsInTutorial() {
    return TutorialManager::Required().IsAt(TutorialManager::TutorialSteps::PostMatchRelations);
}

}  // namespace

void PostMatchLevelPage::DescribeFields(FieldList& fields) { fields("levelUp", m_levelUp); }

// --- the page

void PostMatchLevelPage::PrepareRelations(bool national) {
    const auto [coach, team, fans] = RelacionesMNG::KeysOf(national);
    m_relations = {{{MatchReward::Coach, "Progress_Social_Coach", coach, {}},
                    {MatchReward::Team, "Progress_Social_Team", team, {}},
                    {MatchReward::Fans, "Progress_Social_Fans", fans, {}}}};
    for (Relation& relation : m_relations) {
        const BarKind& kind = *FindBarKind(relation.key);
        SceneObject& bar = *Child(relation.bar);
        relation.updater = kind.AddUpdater(bar);
        bar.Child("Container_Target")->SetActive(false);
        bar.Find<Label>("Label_Caption")->SetKey(kind.key);
    }
}

void PostMatchLevelPage::Begin() {
    GUIUpdatersMNG& updaters = GUIUpdatersMNG::Required();
    updaters.OnPostMatchLevels();
    Object().SetActive(true);
    Child("Container_Level/Active_Booster")->SetActive(false);
    Child("Container_Level/Container_Target")->SetActive(false);
    Child("Container_Starman")->SetActive(false);
    PrepareRelations(PartidoMNG::Required().IsForNation());
    m_levelUpdater = Object().GetInChildren<LevelCircleProgressBarUpdater>(true);
    m_levelUpdater->OnPostMatchLevelUpdaterCallback.AddOnce(this, &PostMatchLevelPage::ShowNewLevelPopUp);

    for (const Relation& relation : m_relations) updaters.Suscribe(relation.updater);
    updaters.Suscribe(m_levelUpdater);
    if (!PartidoMNG::Required().getStarMan()) RaiseRelations();
    Routine(SetPerformanceValues());
}

// Without the banner of the star, the relations take half of its room.
void PostMatchLevelPage::RaiseRelations() {
    const auto raise = [this](const char* name) {
        constexpr Vector3 HalfOfTheRoom{0, 85, 0};
        SceneObject& object = *Child(name);
        object.SetLocalPosition(object.LocalPosition() + HalfOfTheRoom);
    };
    raise("Data_Relations");
    for (const Relation& relation : m_relations) raise(relation.bar);
}

void PostMatchLevelPage::Leave() {
    GUIUpdatersMNG& updaters = GUIUpdatersMNG::Required();
    for (const Relation& relation : m_relations) updaters.Unsuscribe(relation.updater);
    updaters.Unsuscribe(m_levelUpdater);

    Object().SetActive(false);
}

Task<> PostMatchLevelPage::SetPerformanceValues() {
    const PartidoMNG& match = PartidoMNG::Required();
    for (const Statistic& row : MatchFigures) Find<Label>(row.label)->SetText("");
    for (const char* label : {RatingLabel, ForPlayingLabel, WastedLabel}) Find<Label>(label)->SetText("");
    for (const char* label : EarnedLabels) Find<Label>(label)->SetText("");
    for (const Statistic& row : MatchFigures) {
        auto* label = Find<LabelLerper>(row.label);
        label->SetFormat("0");
        label->ForceValue(0);
        const int value = (match.*row.value)();
        if (value == 0) continue;
        label->Play(0, static_cast<float>(value), 0.5F);
        co_await WaitForSecondsOrTap(0.6F, label);
    }
    auto* rating = Find<LabelLerper>(RatingLabel);
    rating->Play(0, match.getCalificacion(), 0.5F);
    ShowWhatCounted();
    co_await WaitForSecondsOrTap(0.7F, rating);
    if (match.getStarMan()) ShowStarman();

    const PlayerMNG& player = PlayerMNG::Required();
    const int level = player.Level();
    if (!player.HasMaxLevel()) {
        const int experience = PendingRewardsMNG::Required().Amount(MatchReward::Experience);
        ShowExperienceTarget(experience);
        const float percent = static_cast<float>(experience) / static_cast<float>(player.getMaxExperience()) * 100;
        PendingRewardsMNG::Required().Pay(MatchReward::Experience);
        co_await WaitForSecondsOrTapUpdaters(std::min(SecondsOfAPoint * percent, GUIUpdatersMNG::BaseDuration) + 0.5F,
                                             m_levelUpdater);
    }
    // With a new level, its popup comes first.
    if (player.Level() == level) co_await SocialUpdaters();
}

// A goal and an assist may still make a poor match: what he has for playing, what his figures gave to the rating, and
// what missed chances took. Between 1 and 10 the parts add up to it as they are written, so the misses bear what
// rounding leaves. When they add up to 10 and he got less, a missed chance alone has spoilt it.
void PostMatchLevelPage::ShowWhatCounted() {
    const MatchReport& match = PartidoMNG::Required().Report;
    const auto tell = [](float points) { return LocalizedDecimal(format("{:+.1f}", points)); };
    Find<Label>(ForPlayingLabel)
        ->SetText(
            Localized(match.IsNewcomers() ? "K_PostMatch_Newcomer" : "K_PostMatch_ForPlaying", tell(match.Start())));
    const std::array earned = match.Earned();
    float told = match.Start();
    for (std::size_t i = 0; i < earned.size(); ++i) {
        Find<Label>(EarnedLabels[i])->SetText(earned[i] == 0 ? "" : tell(earned[i]));
        told += std::nearbyint(earned[i] * 10) / 10;
    }
    const float rating = match.Rating(), wasted = match.Wasted();
    const bool isLimited = rating <= 1 || rating >= 10;
    Find<Label>(WastedLabel)
        ->SetText(match.IsSpoilt() ? Localized("K_PostMatch_NotPerfect")
                  : wasted == 0    ? ""
                                   : Localized("K_PostMatch_Wasted", tell(isLimited ? -wasted : rating - told)));
}

void PostMatchLevelPage::ShowStarman() {
    Child("Container_Starman")->SetActive(true);
    SoundMNG::Required().SoundSfxStarman();
}

void PostMatchLevelPage::ShowExperienceTarget(int experience) {
    SceneObject& target = *Child("Container_Level/Container_Target");
    auto* number = target.Find<Label>("Label_Num_Target");
    auto* arc = target.Find<Sprite>("Radial_Fill_Target");
    const PlayerMNG& player = PlayerMNG::Required();
    if (experience > 0) {
        number->SetText("+" + std::to_string(experience));
        number->SetColor(Colors::GetColor(Colors::ColorEnergyGreenBar_Top));
        const int percent = experience * 100 / player.getMaxExperience() + player.getExperiencePercent();
        arc->SetFill(std::min(static_cast<float>(percent) / 100, 1.0F));
        if (player.MultiplyBoosterEquiped > 1) ShowXPBoosterExperiencePlus();
    } else {
        number->SetText("0");
        number->SetColor(Colors::GetColor(Colors::ColorLabel02));
        arc->SetFill(0);
    }
    target.SetActive(true);
}

void PostMatchLevelPage::ShowXPBoosterExperiencePlus() {
    SceneObject& badge = *Child("Container_Level/Active_Booster");
    const float times = PlayerMNG::Required().MultiplyBoosterEquiped;
    badge.Find<Sprite>("Icon_Booster")
        ->SetSprite(ShopXPBoosterConfigurer::GetNameBoosterByIncrement(static_cast<int>(times)));
    badge.Find<Label>("Label_Booster_XP_Value")->SetText("x" + LocalizedDecimal(ShortestText(times)));
    badge.SetActive(true);
}

// --- relations

void PostMatchLevelPage::ShowRelationTarget(const Relation& relation) {
    SceneObject& bar = *Child(relation.bar);
    SceneObject& target = *bar.Child("Container_Target");
    const auto points = static_cast<float>(PendingRewardsMNG::Required().Amount(relation.reward));
    const int change = RelacionesMNG::Required().ShownChange(relation.key, points);
    const float shown = bar.Find<ProgressBar>("Progress_Bar")->Value();
    // A gain reaches beyond the bar, a loss is uncovered as the bar falls.
    target.Find<ProgressBar>("Bar_Fill_Target")
        ->SetValue(std::min(shown + static_cast<float>(std::max(change, 0)) / 100, 1.0F));
    const auto top = change > 0 ? Colors::ColorGreen05 : Colors::ColorRed03;
    const auto bottom = change > 0 ? Colors::ColorGreen06 : Colors::ColorRed01;
    target.Find<Sprite>("Bar_Fill_Target/Fill")->SetPaint({Colors::GetColor(top), Colors::GetColor(bottom)});
    auto* number = target.Find<Label>("Label_Num_Target");
    number->SetText(format("{:+}", change));
    number->SetColor(Colors::GetColor(change < 0 ? Colors::ColorRed03 : Colors::ColorGreen01));
    target.SetActive(change != 0);
}

Task<> PostMatchLevelPage::SocialUpdaters() {
    const bool isExplained = ShowsRelationsInTutorial();
    if (isExplained) {
        // The box of a new level opens right after its popup, over the bars that the guide speaks of.
        co_await NextFrame();
        co_await Until([] { return !Scenes::FindComponent<RewardsPanel>(); });
        TutorialManager::Required().RelationsTutorialStart();
    }
    // After the last one a pause would only swallow his tap on "continue".
    for (const Relation& relation : m_relations) {
        if (Child(relation.bar)->Child("Container_Target")->IsActiveSelf()) continue;  // it was shown already
        const auto change = static_cast<float>(PendingRewardsMNG::Required().Amount(relation.reward));
        ShowRelationTarget(relation);
        PendingRewardsMNG::Required().Pay(relation.reward);
        if (isExplained)
            co_await WaitForTap();
        else if (change != 0)  // nobody dwells on a loss
            co_await WaitForSecondsOrTapUpdaters(std::min(change * SecondsOfAPoint, GUIUpdatersMNG::BaseDuration) +
                                                     (&relation == &m_relations.back() ? 0 : 0.5F),
                                                 relation.updater);
    }
    Completed();
}

// --- all at once

void PostMatchLevelPage::PayRelationsAtOnce() {
    const Files::Together together;
    for (const Relation& relation : m_relations) {
        if (PendingRewardsMNG::Required().Left(relation.reward) != 0) {
            ShowRelationTarget(relation);
            PendingRewardsMNG::Required().Pay(relation.reward);
        }
        relation.updater->SetValue();
    }
}

bool PostMatchLevelPage::ShowPerformanceValuesWithNoWait() {
    if (ShowsRelationsInTutorial()) return false;
    StopRoutines();
    CancelAllAfter();
    SetPerformanceAtOnce();
    PayRelationsAtOnce();
    const PlayerMNG& player = PlayerMNG::Required();
    PendingRewardsMNG& rewards = PendingRewardsMNG::Required();
    if (!player.HasMaxLevel() && rewards.Left(MatchReward::Experience) > 0) {
        ShowExperienceTarget(rewards.Amount(MatchReward::Experience));
        rewards.Pay(MatchReward::Experience);
    }
    m_levelUpdater->SetValue();  // shows a new level's popup
    return true;
}

void PostMatchLevelPage::SetPerformanceAtOnce() {
    const PartidoMNG& match = PartidoMNG::Required();
    for (const Statistic& row : MatchFigures) {
        Find<LabelLerper>(row.label)->Stop();
        Find<Label>(row.label)->SetNumber((match.*row.value)());
    }
    auto* rating = Find<LabelLerper>(RatingLabel);
    rating->Stop();
    rating->ForceValue(match.getCalificacion());
    ShowWhatCounted();
    if (match.getStarMan() && !Child("Container_Starman")->IsActiveSelf()) ShowStarman();
}

// --- a new level

void PostMatchLevelPage::ShowNewLevelPopUp(LevelCircleProgressBarUpdater* circle) {
    circle->OnPostMatchLevelUpdaterCallback.Remove(this, &PostMatchLevelPage::ShowNewLevelPopUp);
    auto& levelUp = Instantiate(m_levelUp, Object().Parent())->Require<PostMatchLevelUpGUI>();
    levelUp.OnLevelUpPopupFinishedCallback.Add(this, &PostMatchLevelPage::OnBackFromLevelUpPopup);
    levelUp.SubirNivel(false, false);
}

void PostMatchLevelPage::OnBackFromLevelUpPopup() {
    Find<Sprite>("Container_Level/Container_Target/Radial_Fill_Target")->SetFill(0);
    if (m_levelUpdater->ForceSet) return DelayedSocialUpdaters();
    const PlayerMNG& player = PlayerMNG::Required();
    m_levelUpdater->ResetValue();
    const int experience = m_levelUpdater->GetValue();
    m_levelUpdater->DoLerp(experience, player.getMaxExperience(), player.Level());
    const float percent = static_cast<float>(experience) / static_cast<float>(player.getMaxExperience()) * 100;
    After(std::min(SecondsOfAPoint * percent, GUIUpdatersMNG::BaseDuration),
          &PostMatchLevelPage::DelayedSocialUpdaters);
}

}  // namespace kickvane
