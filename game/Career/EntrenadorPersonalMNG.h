#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/Shop/ShopMNG.h"

namespace kickvane {

// The hired trainer: energy back after a match and more drills while his matches last.
class EntrenadorPersonalMNG : public engine::Component, public engine::Single<EntrenadorPersonalMNG> {
public:
    engine::Event<> OnTrainerUpdatedCallback;
    engine::Event<> OnTrainerPurchasedCallback;

    bool hasTrainer();
    const ComprableTable<ComprableItemPersonalTrainer>& getEntrenador() const;
    const std::string& getCurrentTrainer() const { return m_current; }  // empty without one
    int getCurrentTrainerRest() const;                                  // matches left
    ComprableItemPersonalTrainer* GetCurrentEquipedTrainer() const;     // none without one

    int getEnergyCurrentTrainer() const { return getEnergyRecoveryPieces(); }
    int getEnergyRecoveryPieces() const;

    void EquiparEntrenador(const std::string& name);
    void RegalarEntrenador(const std::string& name, int matches);
    void RegalarEntrenador(const std::string& name);
    void ComprarEntrenador(const std::string& name);
    static int GetTrainerValue(const std::string& name);  // 1 to 3, 0 for none
    // One match was played.
    void RestarJornada();

    void SaveData();
    void LoadData(int profile);
    void ResetData();
    void setEntrenadoresDictionaryAndCurrentEntrenador(const std::string& equipped) { m_current = equipped; }

    void OnStart() override;

private:
    void OnProfileLoaded(int profile);
    engine::Task<> LoadWhenShopReady(int profile);
    ComprableItemPersonalTrainer* Find(const std::string& name) const;

    std::string m_current;
};

}  // namespace kickvane
