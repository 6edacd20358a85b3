/*
 * Keeps track of which agent is hired and how many matches he has left. The queries pass straight
 * to m_helper, which holds only the hired name and looks the records up in the shop, so the
 * matches left live on the shop's items and not here.
 */
#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/Career/PersonalHelper.h"

namespace kickvane {

// The hired agent: coins for every match while his matches last.
class AgentePersonalMNG : public engine::Component, public engine::Single<AgentePersonalMNG> {
public:
    engine::Event<> OnAgentUpdatedCallback;
    engine::Event<> OnAgentPurchasedCallback;

    // Not a plain query: when the hired one has no matches left, the helper clears his name, and
    // getCurrentAgente() is empty afterwards.
    bool hasAgente() { return m_helper.IsHired(); }
    const ComprableTable<ComprableItemPersonalAgent>& getAgente() const { return m_helper.All(); }
    const std::string& getCurrentAgente() const { return m_helper.HiredName(); }  // empty without one
    int getCurrentAgenteRest() const { return m_helper.MatchesLeft(); }
    ComprableItemPersonalAgent* GetCurrentEquipedAgent() const { return m_helper.Hired(); }  // or none

    int GetCurrentBonusSalary() const;
    int GetCurrentBonusGoals() const;
    int GetCurrentBonusAssists() const;
    int GetCurrentBonusSponsors() const;

    void EquiparAgente(const std::string& name);
    void RegalarAgente(const std::string& name, int matches);
    void RegalarAgente(const std::string& name);
    void ComprarAgente(const std::string& name);
    int GetAgentValue(const std::string& name) const { return m_helper.Tier(name); }  // 1 to 3, 0 for none
    // One match was played.
    void RestarJornada();

    void SaveData();
    void LoadData(int profile);
    void ResetData();
    // Sets the name only: it neither saves nor raises OnAgentUpdatedCallback.
    void setAgentesDictionaryAndCurrentAgente(const std::string& hired) { m_helper.Hire(hired); }

    void OnStart() override;

private:
    void OnProfileLoaded(int profile);
    engine::Task<> LoadWhenShopReady(int profile);

    // The order gives the tier, so GetAgentValue("AgentPro") is 2.
    PersonalHelper<ComprableItemPersonalAgent> m_helper{&ShopMNG::GetAgent, {"AgentAmateur", "AgentPro", "AgentExp"}};
};

}  // namespace kickvane
