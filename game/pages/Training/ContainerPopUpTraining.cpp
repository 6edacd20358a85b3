#include "game/pages/Training/ContainerPopUpTraining.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Button.h"
#include "engine/ui/Localization.h"
#include "engine/ui/LocalizedNumber.h"
#include "game/career/Challenges/ChallengeInfoState.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/pages/Training/Drill.h"
#include "game/pages/Training/TrainingLevelsGUI.h"
#include "game/widgets/Bars/BaseLerper.h"
#include "game/widgets/Effects/FX.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/Parts/Colors.h"
#include "game/widgets/Parts/TeamComparison.h"

namespace kickvane {

ENGINE_COMPONENT(ContainerPopUpTraining);

void ContainerPopUpTraining::OnCreated() {
    Find<engine::Button>("Button_Accept")->Tapped.Add(this, &ContainerPopUpTraining::OnAccept);
    Find<engine::Button>("Button_VideoReplay")->Tapped.Add(this, &ContainerPopUpTraining::OnVideoReplay);
}

void ContainerPopUpTraining::OnAccept() {
    if (!std::exchange(m_accepted, true)) Drill::Required().OnAcceptFinishTraining();
}
void ContainerPopUpTraining::OnVideoReplay() {
    if (!m_accepted) Drill::Required().RewardedVideoButtonClick();
}

void ContainerPopUpTraining::SetTrainingResult(const DrillResult& result) {
    const auto show = [this](const char* path, bool shown) { Child(path)->SetActive(shown); };
    const bool passed = result.stars > 0, rewarded = result.coins > 0,
               opensNext = passed && (result.starsBefore == 0 || rewarded),
               hasAllStars = std::max(result.stars, result.starsBefore) == 3;

    show("Button_VideoReplay", result.stars < 3 && !GuideProgress::Required().PlayingTutorial());
    show("Label_Congrats", passed);
    show("Label_IncompleteLevel", !passed);
    TellWhatIsNext(result.level, opensNext, hasAllStars);
    show("Label_KeepTraining", !opensNext && !hasAllStars);
    show("Contenedor_Stars/Container_Reward", rewarded);
    for (const char* star : {"Star_01", "Star_02", "Star_03"})
        show((std::string("Contenedor_Stars/") + star).c_str(), false);
    if (rewarded) ShowReward(result.coins, result.experience);
    ShowGain(result);
    if (passed)
        Routine(ScaleStars(result.stars));
    else
        SoundMNG::Required().SoundGolContra();
}

// The next drill may lie behind a padlock until he is good enough, and after the last one there is none. Who has all
// stars hears of the padlock again, since he gains nothing more before it.
void ContainerPopUpTraining::TellWhatIsNext(int next, bool opensNext, bool hasAllStars) {
    const int opensAt = TrainingLevelsGUI::OpensAt(next);
    auto* label = Find<engine::Label>("Label_LevelUnlock");
    const bool isOpen = PlayerMNG::Required().Level() >= opensAt;
    label->Object().SetActive(next < EntrenamientoMNG::LevelCount && (opensNext || (hasAllStars && !isOpen)));
    const bool hasDrillsLeft = HabilidadesMNG::Required().CheckEntrenar();
    if (isOpen) return label->SetKey(hasDrillsLeft ? "K_Training_LevelUnlocked" : "K_YouCantTrain");
    label->SetText(engine::Localized("K_Training_OpensAt", std::to_string(opensAt)));
}

// What the drill was good for.
void ContainerPopUpTraining::ShowGain(const DrillResult& result) {
    engine::SceneObject& row = *Child("Container_Skill");
    row.SetActive(result.points > 0);
    if (!row.IsActiveSelf()) return;
    TrainingLevelsGUI::ShowNameOf(static_cast<MiniGameType>(result.skill), row);
    row.Find<engine::Label>("Label_Gain")->SetText("+" + engine::LocalizedDecimal(engine::format("{}", result.points)));
    CompareWithNextRival(result.skill, row);
}

void ContainerPopUpTraining::CompareWithNextRival(SkillTypes skill, engine::SceneObject& row) {
    auto& label = *row.Find<engine::Label>("Label_Compared");
    const bool compares = ChallengeInfoState::ComingMatch() && !GuideProgress::Required().PlayingTutorial();
    label.Object().SetActive(compares);
    for (const char* words : {"Label", "Label_Gain"}) {  // in the middle of the row when nothing stands below them
        engine::SceneObject& above = *row.Child(words);
        above.SetLocalPosition({above.LocalPosition().x, compares ? 30.0F : 0, 0});
    }
    DifficultyMNG::Required().Calculate();
    const auto [player, rival] = TeamComparison::Of(skill);
    label.SetText(engine::ReplaceAll(engine::Localized("K_Training_Compared", std::to_string(player)), "$rival",
                                     std::to_string(rival)));
    label.SetColor(Colors::GetColor(player >= rival ? Colors::ColorGreen01 : Colors::ColorRed01));
}

void ContainerPopUpTraining::ShowReward(int coins, int experience) {
    constexpr float CountSeconds = 1;
    const engine::SceneObject& reward = *Child("Contenedor_Stars/Container_Reward");
    const auto place = [&](const char* name) { return reward.Child(name)->Position(); };
    reward.Find<LabelLerper>("Coins/Label_Coins")->Play(0, static_cast<float>(coins), CountSeconds);
    FX::Coins(place("Coins/Sprite"), place("Target"), coins / 5);
    reward.Child("Experience")->SetActive(experience > 0);
    if (experience == 0) return reward.Child("Coins")->SetLocalPosition({});  // alone, in the middle
    reward.Find<LabelLerper>("Experience/Label_Experience")->Play(0, static_cast<float>(experience), CountSeconds);
    FX::Experience(place("Experience/Label_XP"), place("TargetXP"), std::clamp(experience, 10, 50));
}

engine::Task<> ContainerPopUpTraining::ScaleStars(int stars) {
    constexpr float BetweenStars = 0.4F, BeforeCheers = 0.1F;
    SoundMNG& sounds = SoundMNG::Required();
    for (int star = 1; star <= stars; ++star) {
        if (star > 1) co_await engine::Seconds(BetweenStars);
        Child("Contenedor_Stars/Star_0" + std::to_string(star))->SetActive(true);
        if (star == 1) sounds.SoundSfxStar1();
        if (star == 2) sounds.SoundSfxStar2();
        if (star == 3) sounds.SoundSfxStar3();
    }
    if (stars < 3) co_return;
    co_await engine::Seconds(BeforeCheers);
    sounds.SoundGolFavor();
}

}  // namespace kickvane
