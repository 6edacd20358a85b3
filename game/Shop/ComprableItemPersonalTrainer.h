/*
 * Declares a shop item with durability that also carries three training values. They are set in
 * the constructor and only read afterwards.
 */
#pragma once

#include "game/Shop/ComprableItem.h"

namespace kickvane {

class ComprableItemPersonalTrainer : public ComprableItem {
public:
    // Mind the order: what is left of the durability comes first, then the maximum.
    ComprableItemPersonalTrainer(std::string name, int durRest, int durMax, int energyRecovery,
                                 int trainingEnergyDiscount, int extraTrainings, bool needGems, float price);

    int EnergyRecovery() const { return m_energyRecovery; }  // pieces given back after a match
    int TrainingEnergyDiscount() const { return m_trainingEnergyDiscount; }
    int ExtraTrainings() const { return m_trainings; }  // drills more between two matches
    engine::Json GetSerialization() const override;

private:
    int m_energyRecovery, m_trainingEnergyDiscount, m_trainings;
};

}  // namespace kickvane
