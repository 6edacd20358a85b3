#include "game/pages/Training/TrainingLevelsGUI.h"

#include <algorithm>
#include <array>

#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Training/EntrenamientoMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Training/MiniGameType.h"
#include "game/career/Tunables/OvValues.h"
#include "game/pages/Navigation/SceneDirector.h"
#include "game/pages/Training/TrainingButtonData.h"
#include "game/pages/Training/TrainingsLevelGroup.h"
#include "game/widgets/Bars/BarKinds.h"
#include "game/widgets/Bars/ProgressBarUpdater.h"
#include "game/widgets/Effects/SoundMNG.h"
#include "game/widgets/PopUps/OvPopUpMNG.h"

namespace kickvane {

ENGINE_COMPONENT(TrainingLevelsGUI);

namespace {
constexpr const char *List = "Panel_MainNav/Container_TrainingLevels/Container_Levels/",
                     *Groups = "Panel_MainNav/Container_TrainingLevels/Container_Levels/Scroll View/Table",
                     *Bottom = "Panel_MainNav/Container_TrainingLevels/Bottom/";

constexpr int MAX_LEVELS = EntrenamientoMNG::LevelCount / TrainingLevelsGUI::MAX_TRAININGS_PERLEVEL;

void ShowNotice(const char* key) { OvPopUpMNG::Required().ShowFadeInFadeOutPopUp(engine::Localized(key), true); }
}  // namespace

void TrainingLevelsGUI::DescribeFields(engine::FieldList& fields) { fields("group", m_group); }

void TrainingLevelsGUI::SetTrainingType(MiniGameType kind) {
    if (kind > MiniGameType::skillVision) kind = MiniGameType::skillPotencia;  // before the first drill
    m_kind = kind;
    PopulateLevels(kind);
}

void TrainingLevelsGUI::ShowNameOf(MiniGameType drill, engine::SceneObject& row) {
    const std::string name = FourSkills.at(static_cast<std::size_t>(drill)).second;
    row.Find<engine::Sprite>("Icon")->SetSprite("Icon_Skill_" + name);
    row.Find<engine::Label>("Label")->SetKey("K_Skill_" + name);
}

void TrainingLevelsGUI::ShowSkill() {
    engine::SceneObject& header = *Child(std::string(List) + "Container_Skills");
    const int skill = static_cast<int>(m_kind);
    ShowNameOf(m_kind, *header.Child("Progress_Bar"));
    if (m_bar) header.Remove(m_bar);
    m_bar =
        FindBarKind(engine::ToUpperAscii(FourSkills.at(static_cast<std::size_t>(skill)).second))->AddUpdater(header);
    m_bar->SetReferences();
    m_bar->SetValue();
    const EntrenamientoMNG& training = EntrenamientoMNG::Required();
    header.Find<engine::Label>("Label")->SetText(
        engine::format("{}/{}", training.GetTotalStars(skill), 3 * EntrenamientoMNG::LevelCount));
}

void TrainingLevelsGUI::Fill() {
    // Below 0 after a change to a trainer who gives fewer of them.
    const HabilidadesMNG& skills = HabilidadesMNG::Required();
    const std::string bottom = Bottom;
    Find<engine::Label>(bottom + "Label_DrillsLeft")->SetNumber(std::max(0, skills.getEntrenamientosMax()));
    for (const auto& [label, price] : {std::pair{"Cost", "K_Training_DrillCost"}, {"Endless", "K_Training_DrillFree"}})
        Find<engine::Label>(bottom + label)->SetKey(skills.CheckEntrenar() ? price : "K_YouCantTrain");
}

void TrainingLevelsGUI::PopulateLevels(MiniGameType kind) {
    Clean();
    ShowSkill();
    const int reachable = EntrenamientoMNG::Required().CalculaNivel(static_cast<int>(kind));
    engine::SceneObject* groups = Child(Groups);
    for (int group = 0; group < MAX_LEVELS; ++group) {
        const engine::SceneObject& made = *engine::Instantiate(m_group, groups);
        made.Require<TrainingsLevelGroup>().Init(OpensAt(MAX_TRAININGS_PERLEVEL * group));
        for (int place = 0; place < MAX_TRAININGS_PERLEVEL; ++place)
            FillButton(*made.Find<TrainingButtonData>("Table/Button_" + std::to_string(place + 1)),
                       MAX_TRAININGS_PERLEVEL * group + place, reachable);
    }
    groups->Require<engine::Layout>().Reposition();
    // The next level to train is seen, with the group before it.
    constexpr float GroupHeight = 256;
    auto& scroll = groups->RequireInParents<engine::ScrollView>();
    scroll.ResetPosition();
    scroll.MoveBy({0, GroupHeight * static_cast<float>(std::max(0, (reachable - 1) / MAX_TRAININGS_PERLEVEL - 1))});
    scroll.Restrict(true);
    scroll.SpringTo(scroll.Object().LocalPosition().XY(), 1);  // a list that is only starting would go back to its top
}

void TrainingLevelsGUI::FillButton(TrainingButtonData& button, int level, int reachable) {
    const int stars = EntrenamientoMNG::Required().GetStars(static_cast<int>(m_kind), level + 1);
    const bool isLastOfGroup = level % MAX_TRAININGS_PERLEVEL == MAX_TRAININGS_PERLEVEL - 1;
    button.levelsGUI = this;
    button.LEVEL = level;
    button.SetButtonLevel(level < reachable ? stars : TrainingButtonData::Unreachable);
    if (stars == 3 && level < reachable - (isLastOfGroup ? 2 : 1)) button.SetDone();
}

void TrainingLevelsGUI::Clean() { Child(Groups)->DestroyChildren(); }

void TrainingLevelsGUI::SetLevelButtonsInteractable(bool interactable) {
    for (engine::Button* button : Child(Groups)->GetAllInChildren<engine::Button>(true))
        button->Require<engine::TapArea>().SetEnabled(interactable);
}

void TrainingLevelsGUI::OnButtonTraining(int level, int) {
    if (PlayerMNG::Required().EnergyPieces() < OvValues::TRAINING_ENERGY_COST) return ShowNotice("K_NoEnergy");
    if (!HabilidadesMNG::Required().CheckEntrenar()) return ShowNotice("K_YouCantTrain");
    SetLevelButtonsInteractable(false);
    SoundMNG::Required().StopMusica();
    SceneDirector::Required().StartTraining(m_kind, level + 1);
}

}  // namespace kickvane
