#pragma once

#include "game/career/Shop/ComprableItem.h"

namespace kickvane {

class ComprableItemPersonalTrainer : public ComprableItem {
public:
    explicit ComprableItemPersonalTrainer(const engine::Json& row)
        : ComprableItem(row, TRAINER),
          m_energyRecovery(row["EnergyRecovery"].Int()),
          m_trainingEnergyDiscount(row["TrainingEnergyDiscount"].Int()),
          m_trainings(row["ExtraTrainings"].Int()) {}

    int EnergyRecovery() const { return m_energyRecovery; }  // pieces given back after a match
    int TrainingEnergyDiscount() const { return m_trainingEnergyDiscount; }
    int ExtraTrainings() const { return m_trainings; }  // drills more between two matches
    engine::Json GetSerialization() const override {
        return ComprableItem::GetSerialization().Set("Energy", m_energyRecovery);
    }

private:
    int m_energyRecovery, m_trainingEnergyDiscount, m_trainings;
};

}  // namespace kickvane
