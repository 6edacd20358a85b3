/*
 * Builds the list of levels for one skill and starts the drill that is tapped. SetTrainingType
 * stores the kind and has PopulateLevels rebuild everything: the old groups go, the header is
 * filled, new groups are made and the list is scrolled to the player's place. A tap reaches
 * OnButtonTraining, which checks energy and drills left before it hands over to OvGameManager.
 * From then on m_isStartingTraining blocks further taps until the next rebuild.
 */
#include "game/Training/Screens/TrainingLevelsGUI.h"

#include <algorithm>

#include "engine/core/Math.h"
#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "game/Career/PlayerMNG.h"
#include "game/Framework/OvGameManager.h"
#include "game/Menus/PopUps/OvPopUpMNG.h"
#include "game/Plays/MiniGameType.h"
#include "game/Presentation/SoundMNG.h"
#include "game/Training/EntrenamientoMNG.h"

namespace kickvane {

ENGINE_COMPONENT(TrainingLevelsGUI);

namespace {
constexpr const char *List = "Panel_MainNav/Container_TrainingLevels/Container_Levels/",
                     *Groups = "Panel_MainNav/Container_TrainingLevels/Container_Levels/Scroll View/Table",
                     *DrillsLeft = "Panel_MainNav/Container_TrainingLevels/Bottom/Label_DrillsLeft";
// Indexed by the number of the kind, which is also cast to SkillTypes, so the three orders must
// agree. The names are parts of sprite names and text keys.
constexpr const char* SkillNames[] = {"Power", "Technique", "FreeKicks", "Vision"};

void ShowNotice(const char* key) { OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(engine::Localized(key), true); }
}  // namespace

void TrainingLevelsGUI::DescribeFields(engine::FieldList& fields) { fields("group", m_group); }

void TrainingLevelsGUI::SetTrainingType(MiniGameType kind) {
    // The kind becomes an index into SkillNames, so a larger one must be replaced before it is
    // stored.
    if (kind > MiniGameType::skillVision) kind = MiniGameType::skillPotencia;  // before the first drill
    // Set before the rebuild, because ShowSkill and FillButton read m_kind and not the parameter.
    m_kind = kind;
    PopulateLevels(kind);
}

void TrainingLevelsGUI::ShowSkill() {
    const engine::SceneObject& header = *Child(std::string(List) + "Container_Skills");
    const int skill = static_cast<int>(m_kind);
    const std::string name = SkillNames[skill];
    header.Find<engine::Sprite>("Progress_Bar/Icon")->SetSprite("Icon_Skill_" + name);
    header.Find<engine::Label>("Progress_Bar/Label")->SetText(engine::Localized("K_Skill_" + name));
    const HabilidadesMNG& skills = HabilidadesMNG::Required();
    const float share = skills.GetSkillWithoutItem(static_cast<SkillTypes>(skill)) / HabilidadesMNG::MAX_SKILL;
    header.Find<engine::ProgressBar>("Progress_Bar/Bar")->SetValue(share);
    // Halves go to the even number: a share of 0.125 is 12.5 and shows as "12%".
    header.Find<engine::Label>("Progress_Bar/Bar/Label_Num")
        ->SetText(engine::format("{}%", engine::RoundToEven(share * 100)));
    header.Find<engine::Label>("Label")->SetText(
        engine::format("{}/{}", EntrenamientoMNG::Required().GetTotalStars(skill), 3 * EntrenamientoMNG::LevelCount));
    Find<engine::Label>(DrillsLeft)->SetNumber(skills.getEntrenamientosMax());
}

void TrainingLevelsGUI::PopulateLevels(MiniGameType kind) {
    Clean();
    ShowSkill();
    const int reachable = EntrenamientoMNG::Required().CalculaNivel(static_cast<int>(kind));
    engine::SceneObject* groups = Child(Groups);
    for (int group = 0; group < MAX_LEVELS; ++group) {
        const engine::SceneObject& made = *engine::Instantiate(m_group, groups);
        // The first group opens at level 0, the next ones at multiples of UNLOCK_EVERY_N_LEVELS.
        // This decides only the cover over the group; the buttons depend on reachable.
        const int opensAt = UNLOCK_EVERY_N_LEVELS * group;
        made.Find<engine::Label>("Container_Unlock/Label_Level_Num")->SetNumber(opensAt);
        made.Child("Container_Unlock")->SetActive(PlayerMNG::Required().Level() < opensAt);
        for (int place = 0; place < MAX_TRAININGS_PERLEVEL; ++place)
            FillButton(*made.Child("Table/Button_" + std::to_string(place + 1)), MAX_TRAININGS_PERLEVEL * group + place,
                       reachable);
    }
    // The groups are put in place before scrolling, since the offset below counts whole groups
    // from the top.
    groups->Get<engine::Layout>()->Reposition();
    // The next level to train is seen, with the group before it.
    constexpr float GroupHeight = 256;
    auto* scroll = groups->GetInParents<engine::ScrollView>();
    scroll->ResetPosition();
    // If the last reachable level is in the third group, the division gives 2 and the list moves
    // by one group, 256. In the first or second group the result is held at 0.
    scroll->MoveBy({0, GroupHeight * static_cast<float>(std::max(0, (reachable - 1) / MAX_TRAININGS_PERLEVEL - 1))});
    scroll->Restrict(true);
}

// Here level counts from 0, while GetStars, StartTraining and the labels count from 1.
void TrainingLevelsGUI::FillButton(engine::SceneObject& button, int level, int reachable) {
    const int stars = EntrenamientoMNG::Required().GetStars(static_cast<int>(m_kind), level + 1);
    const bool isLastOfGroup = level % MAX_TRAININGS_PERLEVEL == MAX_TRAININGS_PERLEVEL - 1;
    // The highest open level is never done, even with three stars, so it can be repeated. With
    // reachable = 10 that is level 9; level 8 is done with three stars, but if it ends its group
    // it needs reachable = 11.
    const bool isOpen = level < reachable, isDone = stars == 3 && level < reachable - (isLastOfGroup ? 2 : 1);
    button.Child("Base_Off")->SetActive(!isOpen);
    button.Child("Base_Done")->SetActive(isDone);
    engine::SceneObject& on = *button.Child("Base_On");
    on.SetActive(isOpen && !isDone);
    on.Child("New")->SetActive(stars == 0);
    for (int star = 1; star <= 3; ++star) on.Child("Star_0" + std::to_string(star))->SetActive(stars >= star);
    for (const char* look : {"Base_On/Label_Level_Num", "Base_Done/Label_Level_Num"})
        button.Find<engine::Label>(look)->SetNumber(level + 1);
    button.Get<engine::TapArea>()->SetEnabled(isOpen && !isDone);
    // The button was just made, so it gets this handler once; a rebuild destroys it instead of
    // filling it again.
    button.Get<engine::Button>()->Tapped.Add(this, [this, level, stars] { OnButtonTraining(level, stars); });
}

void TrainingLevelsGUI::Clean() {
    m_isStartingTraining = false;
    Child(Groups)->DestroyChildren();
}

// Passing true would also open closed and finished levels, because their state is not kept here;
// only a rebuild brings it back.
void TrainingLevelsGUI::SetLevelButtonsInteractable(bool interactable) {
    for (engine::Button* button : Child(Groups)->GetAllInChildren<engine::Button>(true))
        button->Get<engine::TapArea>()->SetEnabled(interactable);
}

void TrainingLevelsGUI::OnButtonTraining(int level, int) {
    if (m_isStartingTraining) return;
    if (PlayerMNG::Required().EnergyPieces() < 1) return ShowNotice("K_NoEnergy");
    if (!HabilidadesMNG::Required().CheckEntrenar()) return ShowNotice("K_YouCantTrain");
    // Set after the checks, so a refused tap can be tried again.
    m_isStartingTraining = true;
    SetLevelButtonsInteractable(false);
    SoundMNG::Required().StopMusica();
    OvGameManager::Required().StartTraining(m_kind, level + 1);
}

}  // namespace kickvane
