#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"
#include "game/career/Contracts/PersonalHelper.h"

namespace kickvane {

// The hired agent: coins for every match while his matches last.
class AgentePersonalMNG : public PersonalHelper<ComprableItemPersonalAgent>, public engine::Single<AgentePersonalMNG> {
public:
    AgentePersonalMNG();

    engine::Event<> OnAgentUpdatedCallback;
    engine::Event<> OnAgentPurchasedCallback;

    bool hasAgente() const { return IsHired(); }
    const ComprableTable<ComprableItemPersonalAgent>& getAgente() const { return All(); }
    const std::string& getCurrentAgente() const { return m_hired; }  // empty without one
    int getCurrentAgenteRest() const { return MatchesLeft(); }
    ComprableItemPersonalAgent* GetCurrentEquipedAgent() const { return Hired(); }  // or none

    int GetCurrentBonusSalary() const;
    int GetCurrentBonusGoals() const;
    int GetCurrentBonusAssists() const;
    int GetCurrentBonusSponsors() const;

    void EquiparAgente(const std::string& name) { Equip(name); }
    void RegalarAgente(const std::string& name, int matches = 0) { Give(name, matches); }
    void ComprarAgente(const std::string& name) {
        if (Buy(name)) OnAgentPurchasedCallback();
    }
    int GetAgentValue(const std::string& name) const { return Tier(name); }  // 1 to 3, 0 for none
    void setAgentesDictionaryAndCurrentAgente(const std::string& hired) { m_hired = hired; }

private:
    engine::Json Write() override;
    void Read(const engine::Json& record) override;
    void OnChanged() override { OnAgentUpdatedCallback(); }
};

}  // namespace kickvane
