/*
 * Offers the hired trainer's state and the ways to change it. Name, matches left and tier come
 * from m_helper, which finds the trainer among the shop's items by name. The pointers and the
 * table handed out are therefore the shop's, and a change to an item is seen by everyone who uses
 * the shop.
 */
#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/Career/PersonalHelper.h"

namespace kickvane {

// The hired trainer: energy back after a match and more drills while his matches last.
class EntrenadorPersonalMNG : public engine::Component, public engine::Single<EntrenadorPersonalMNG> {
public:
    engine::Event<> OnTrainerUpdatedCallback;
    engine::Event<> OnTrainerPurchasedCallback;

    // May change state: a hired trainer without matches is let go here, and getCurrentTrainer() is
    // empty afterwards.
    bool hasTrainer() { return m_helper.IsHired(); }
    const ComprableTable<ComprableItemPersonalTrainer>& getEntrenador() const { return m_helper.All(); }
    const std::string& getCurrentTrainer() const { return m_helper.HiredName(); }  // empty without one
    int getCurrentTrainerRest() const { return m_helper.MatchesLeft(); }
    // Doesn't look at the matches left, unlike hasTrainer(), so it can still return a trainer with
    // 0.
    ComprableItemPersonalTrainer* GetCurrentEquipedTrainer() const { return m_helper.Hired(); }  // or none

    int getEnergyCurrentTrainer() const { return getEnergyRecoveryPieces(); }
    int getEnergyRecoveryPieces() const;

    void EquiparEntrenador(const std::string& name);
    void RegalarEntrenador(const std::string& name, int matches);
    void RegalarEntrenador(const std::string& name);
    void ComprarEntrenador(const std::string& name);
    int GetTrainerValue(const std::string& name) const { return m_helper.Tier(name); }  // 1 to 3, 0 for none
    // One match was played.
    void RestarJornada();

    void SaveData();
    void LoadData(int profile);
    void ResetData();
    // Sets the name alone, without the adjustment of trainings, the saving and the event of
    // EquiparEntrenador.
    void setEntrenadoresDictionaryAndCurrentEntrenador(const std::string& hired) { m_helper.Hire(hired); }

    void OnStart() override;

private:
    void OnProfileLoaded(int profile);
    engine::Task<> LoadWhenShopReady(int profile);

    // Listed from tier 1 to tier 3: "TrainExp" has the value 3.
    PersonalHelper<ComprableItemPersonalTrainer> m_helper{&ShopMNG::GetTrainer,
                                                          {"TrainAmateur", "TrainPro", "TrainExp"}};
};

}  // namespace kickvane
