#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"
#include "game/career/Contracts/PersonalHelper.h"

namespace kickvane {

// The hired trainer: energy back after a match and more drills while his matches last.
class EntrenadorPersonalMNG : public PersonalHelper<ComprableItemPersonalTrainer>,
                              public engine::Single<EntrenadorPersonalMNG> {
public:
    EntrenadorPersonalMNG();

    engine::Event<> OnTrainerUpdatedCallback;
    engine::Event<> OnTrainerPurchasedCallback;

    bool hasTrainer() const { return IsHired(); }
    const ComprableTable<ComprableItemPersonalTrainer>& getEntrenador() const { return All(); }
    const std::string& getCurrentTrainer() const { return m_hired; }  // empty without one
    int getCurrentTrainerRest() const { return MatchesLeft(); }
    ComprableItemPersonalTrainer* GetCurrentEquipedTrainer() const { return Hired(); }  // or none

    int getEnergyCurrentTrainer() const { return getEnergyRecoveryPieces(); }
    int getEnergyRecoveryPieces() const;

    void EquiparEntrenador(const std::string& name) { Equip(name); }
    void RegalarEntrenador(const std::string& name, int matches = 0) { Give(name, matches); }
    void ComprarEntrenador(const std::string& name) {
        if (Buy(name)) OnTrainerPurchasedCallback();
    }
    int GetTrainerValue(const std::string& name) const { return Tier(name); }  // 1 to 3, 0 for none
    void setEntrenadoresDictionaryAndCurrentEntrenador(const std::string& hired) { m_hired = hired; }

private:
    engine::Json Write() override;
    void Read(const engine::Json& record) override;
    void OnHiring(const ComprableItemPersonalTrainer& next) override;
    void OnChanged() override { OnTrainerUpdatedCallback(); }
};

}  // namespace kickvane
