#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/Shop/ShopMNG.h"

namespace kickvane {

// The hired agent: coins for every match while his matches last.
class AgentePersonalMNG : public engine::Component, public engine::Single<AgentePersonalMNG> {
public:
    engine::Event<> OnAgentUpdatedCallback;
    engine::Event<> OnAgentPurchasedCallback;

    bool hasAgente();
    const ComprableTable<ComprableItemPersonalAgent>& getAgente() const;
    const std::string& getCurrentAgente() const { return m_current; }  // empty without one
    int getCurrentAgenteRest() const;                                  // matches left
    ComprableItemPersonalAgent* GetCurrentEquipedAgent() const;        // none without one

    int GetCurrentBonusSalary() const;
    int GetCurrentBonusGoals() const;
    int GetCurrentBonusAssists() const;
    int GetCurrentBonusSponsors() const;

    void EquiparAgente(const std::string& name);
    void RegalarAgente(const std::string& name, int matches);
    void RegalarAgente(const std::string& name);
    void ComprarAgente(const std::string& name);
    static int GetAgentValue(const std::string& name);  // 1 to 3, 0 for none
    // One match was played.
    void RestarJornada();

    void SaveData();
    void LoadData(int profile);
    void ResetData();
    void setAgentesDictionaryAndCurrentAgente(const std::string& equipped) { m_current = equipped; }

    void OnStart() override;

private:
    void OnProfileLoaded(int profile);
    engine::Task<> LoadWhenShopReady(int profile);
    ComprableItemPersonalAgent* Find(const std::string& name) const;

    std::string m_current;
};

}  // namespace kickvane
