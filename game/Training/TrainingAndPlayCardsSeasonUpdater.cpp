/*
 * Shows a row of marks by comparing each mark's index with two counts, the total and what is left.
 * The object's name decides which event it listens to and whose counts it reads; under another
 * name all marks are on. OnStart collects the marks before it subscribes, because every refresh
 * indexes both lists.
 */
#include "game/Training/TrainingAndPlayCardsSeasonUpdater.h"

#include "game/Career/EntrenadorPersonalMNG.h"
#include "game/Career/RelacionesMNG.h"
#include "game/Menus/MainNavigationGUI.h"
#include "game/Training/HabilidadesMNG.h"

namespace kickvane {

ENGINE_COMPONENT(TrainingAndPlayCardsSeasonUpdater);

void TrainingAndPlayCardsSeasonUpdater::DescribeFields(engine::FieldList& fields) {
    fields("marks", m_totalAttemptsShow);
}

void TrainingAndPlayCardsSeasonUpdater::OnStart() {
    for (int i = 1; i <= m_totalAttemptsShow; ++i) {
        const std::string name = "Play_0" + std::to_string(i);
        m_attemptsPlayOn.emplace_back(Child(name));
        m_attemptsPlayOff.emplace_back(Child(name + "_Off"));
    }
    const auto refresh = &TrainingAndPlayCardsSeasonUpdater::UpdateValuesReferences;
    if (Name() == "Container_Training_Season")
        EntrenadorPersonalMNG::Required().OnTrainerUpdatedCallback.Add(this, refresh);
    if (Name() == "Container_PlayCards_Season") RelacionesMNG::Required().OnDecreaseRelaciones.Add(this, refresh);
    // A match day gives all of them back.
    MainNavigationGUI::Required().OnEnabledCallback.Add(this, refresh);
    // The events report later changes only, so the first state is drawn here.
    UpdateValuesReferences();
}

void TrainingAndPlayCardsSeasonUpdater::UpdateValuesReferences() {
    // Card plays keep this total, so only the drills can have fewer places than marks.
    int total = m_totalAttemptsShow, left = m_totalAttemptsShow;
    const HabilidadesMNG& skills = HabilidadesMNG::Required();

    if (Name() == "Container_Training_Season") {
        total = skills.getTrainingCurrentTotal();
        left = skills.getEntrenamientosMax();
    } else if (Name() == "Container_PlayCards_Season") {
        left = RelacionesMNG::Required().EntrenamientosMax();
    }
    // With three marks, total = 2 and left = 1, the first place shows both marks, the second only
    // "_Off" and the third nothing.
    for (int i = 0; i < m_totalAttemptsShow; ++i) {
        const auto place = static_cast<std::size_t>(i);
        m_attemptsPlayOff[place]->SetActive(i < total);
        m_attemptsPlayOn[place]->SetActive(i < left);
    }
}

}  // namespace kickvane
