#include "game/widgets/Bars/TrainingUpdaters.h"

#include "game/widgets/Bars/GUIUpdatersMNG.h"

namespace kickvane {

ENGINE_COMPONENT(TrainingPowerProgressBarUpdater);
ENGINE_COMPONENT(TrainingTechniqueProgressBarUpdater);
ENGINE_COMPONENT(TrainingFreeKicksProgressBarUpdater);
ENGINE_COMPONENT(TrainingVisionProgressBarUpdater);
ENGINE_COMPONENT(TrainingCircleProgressBarUpdater);

float TrainingProgressBarUpdater::GetFloatValue() const {
    return HabilidadesMNG::Required().GetSkillWithoutItem(m_skill) * (100 / HabilidadesMNG::MAX_SKILL);
}

void TrainingProgressBarUpdater::UpdateValue() {
    m_floatValue = GetFloatValue();
    ProgressBarUpdater::UpdateValue();
}

void TrainingProgressBarUpdater::SaveValue() { GUIUpdatersMNG::Required().SaveFloatValue(UpdaterKey(), m_floatValue); }
void TrainingProgressBarUpdater::RestoreValue() {
    m_floatValue = GUIUpdatersMNG::Required().GetFloatSavedValue(UpdaterKey());
}

int TrainingCircleProgressBarUpdater::GetValue() const {
    return HabilidadesMNG::Shown(HabilidadesMNG::Required().PlayerSkillsSum() / 4);
}

}  // namespace kickvane
