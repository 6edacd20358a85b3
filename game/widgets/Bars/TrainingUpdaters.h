#pragma once

#include "game/career/Training/HabilidadesMNG.h"
#include "game/widgets/Bars/ProgressBarUpdater.h"

namespace kickvane {

// The bar of one skill, without what boots add; 50 fills it.
class TrainingProgressBarUpdater : public ProgressBarUpdater {
public:
    TrainingProgressBarUpdater(UpdaterKind kind, std::string updaterKey, SkillTypes skill)
        : ProgressBarUpdater(kind, std::move(updaterKey)), m_skill(skill) {}

    int GetValue() const override { return 0; }
    float GetFloatValue() const override;
    void UpdateValue() override;
    void SaveValue() override;
    void RestoreValue() override;

private:
    SkillTypes m_skill;
    float m_floatValue = -1;
};

class TrainingPowerProgressBarUpdater : public TrainingProgressBarUpdater {
public:
    TrainingPowerProgressBarUpdater()
        : TrainingProgressBarUpdater(UpdaterKind::TrainingPower, "TrainingPower", SkillTypes::Potencia) {}
};
class TrainingTechniqueProgressBarUpdater : public TrainingProgressBarUpdater {
public:
    TrainingTechniqueProgressBarUpdater()
        : TrainingProgressBarUpdater(UpdaterKind::TrainingTechnique, "TrainingTechnique", SkillTypes::Tecnica) {}
};
class TrainingFreeKicksProgressBarUpdater : public TrainingProgressBarUpdater {
public:
    TrainingFreeKicksProgressBarUpdater()
        : TrainingProgressBarUpdater(UpdaterKind::TrainingFreeKicks, "TrainingKicks", SkillTypes::TirosLibres) {}
};
class TrainingVisionProgressBarUpdater : public TrainingProgressBarUpdater {
public:
    TrainingVisionProgressBarUpdater()
        : TrainingProgressBarUpdater(UpdaterKind::TrainingVision, "TrainingVision", SkillTypes::Vision) {}
};

// His form as a gauge.
class TrainingCircleProgressBarUpdater : public CircleProgressBarUpdater {
public:
    TrainingCircleProgressBarUpdater() : CircleProgressBarUpdater(UpdaterKind::Training, "TrainingCircle") {
        m_full = 200;
    }
    int GetValue() const override;
};

}  // namespace kickvane
