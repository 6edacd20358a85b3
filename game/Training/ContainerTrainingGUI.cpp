/*
 * Shows the training page of the main menu: stars and level for four skills, and the trainer and
 * boots in use. OnCreated links the two buttons to ContainerHomeGUI and builds their displays,
 * then OnStart subscribes to the navigation, skill, trainer and equipment events. From then on
 * these events drive the two update methods, which read the managers afresh and keep no copy of
 * the values.
 */
#include "game/Training/ContainerTrainingGUI.h"

#include <array>

#include "engine/core/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/Career/EntrenadorPersonalMNG.h"
#include "game/Menus/ContainerHomeGUI.h"
#include "game/Menus/MainNavigationGUI.h"
#include "game/Shop/ItemsMNG.h"
#include "game/Training/EntrenamientoMNG.h"
#include "game/Training/HabilidadesMNG.h"

namespace kickvane {

ENGINE_COMPONENT(ContainerTrainingGUI);

namespace {
constexpr const char* Page = "Panel_MainNav/ScrollView/Table/Container_Training/";
// A name's position is the skill number handed to EntrenamientoMNG, so the order must stay in step
// with it: Vision is 3.
constexpr std::array Skills{"Power", "Technique", "FreeKicks", "Vision"};
constexpr int MostStars = 3 * EntrenamientoMNG::LevelCount;
}  // namespace

void ContainerTrainingGUI::OnCreated() {
    const std::string bottom = std::string(Page) + "Container_Data_Bottom/";
    auto* trainer = Find<engine::Button>(bottom + "Button_Trainer");
    auto* boots = Find<engine::Button>(bottom + "Button_Boots");
    auto* home = Get<ContainerHomeGUI>();
    trainer->Tapped.Add(home, &ContainerHomeGUI::OnTrainerButtonClicked);
    boots->Tapped.Add(home, &ContainerHomeGUI::OnBootsButtonClicked);
    // Both displays are built here, before OnStart subscribes, because UpdateTrainerAndBoots
    // relies on their being there.
    m_trainer.emplace(&trainer->Object(), "Trainer");
    m_boots.emplace(&boots->Object(), "Boots");
}

void ContainerTrainingGUI::OnStart() {
    Get<MainNavigationGUI>()->OnEnabledCallback.Add(this, &ContainerTrainingGUI::OnMainNavigationEnabled);
    // A manager that is absent is passed over, and the page then gets no updates from it.
    if (auto* skills = HabilidadesMNG::Instance())
        skills->OnHabilitiesUpdatedCallback.Add(this, &ContainerTrainingGUI::UpdateTrainingWeeksData);
    if (auto* trainer = EntrenadorPersonalMNG::Instance())
        trainer->OnTrainerUpdatedCallback.Add(this, &ContainerTrainingGUI::UpdateTrainerAndBoots);
    if (auto* items = ItemsMNG::Instance())
        items->OnEquipmentUpdatedCallback.Add(this, &ContainerTrainingGUI::UpdateTrainerAndBoots);
}

void ContainerTrainingGUI::OnMainNavigationEnabled() {
    UpdateTrainingWeeksData();
    UpdateTrainerAndBoots();
}

void ContainerTrainingGUI::UpdateTrainingWeeksData() {
    const auto* trainings = EntrenamientoMNG::Instance();
    if (!trainings) return;
    for (int skill = 0; skill < static_cast<int>(Skills.size()); ++skill) {
        const engine::SceneObject* row =
            Child(std::string(Page) + "Container_Skills/Container_Skill_" + Skills[static_cast<std::size_t>(skill)]);
        // With a LevelCount of 5, seven stars would read 7/15.
        row->Find<engine::Label>("Label_Stars")
            ->SetText(engine::format("{}/{}", trainings->GetTotalStars(skill), MostStars));
        row->Find<engine::Label>("Label_Level")->SetNumber(trainings->CalculaNivel(skill));
    }
}

void ContainerTrainingGUI::UpdateTrainerAndBoots() {
    const auto* trainers = EntrenadorPersonalMNG::Instance();
    const auto* items = ItemsMNG::Instance();
    // Both managers are needed: if one is absent, the two displays stay as they are.
    if (!trainers || !items) return;
    // A null pointer means that nothing is equipped, and the display is set to its empty state so
    // that the last trainer doesn't linger.
    if (const auto* trainer = trainers->GetCurrentEquipedTrainer())
        m_trainer->ShowHelper(*trainer, trainers->GetTrainerValue(trainer->Name()));
    else
        m_trainer->ShowNone();
    if (const auto* boots = items->GetCurrentEquipedBoots())
        m_boots->ShowBoots(*boots);
    else
        m_boots->ShowNone();
}

}  // namespace kickvane
