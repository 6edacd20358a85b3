#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/career/Shop/ShopMNG.h"

namespace kickvane {

// The player's luxury goods. While a good lasts it lifts relations and lifestyle and shortens the wait for energy.
class LujoMNG : public engine::Component, public engine::Single<LujoMNG> {
public:
    engine::Event<> OnLuxuryUpdatedCallback;
    engine::Event<> OnLuxuryItemBoughtCallback;
    engine::Event<> OnLuxuryItemRemovedCallback;

    // What he has bought of each in this run, until the newspaper wrote about it.
    std::string ItemTecnology, ItemHouse, ItemVehicle;

    const ComprableTable<ComprableItemLuxury>& getLuxuryItems() const;
    const std::vector<ComprableItemLuxury*>& GetOwnedLuxury() const { return m_owned; }  // broken ones too
    std::vector<ComprableItemLuxury*> GetOwnedLuxuryByType(LuxuryType type) const;
    ComprableItemLuxury* Find(const std::string& name) const;  // or none
    bool IsOwned(const ComprableItemLuxury* item) const;

    // Buys, or repairs what he has; true when done.
    bool ComprarItem(const std::string& name);
    void RegalarItem(const std::string& name);
    void AddOwnedLuxury(ComprableItemLuxury* item, bool notify);
    void RemoveOwnedLuxury(ComprableItemLuxury* item);
    bool RepairAll();
    int GetRepairAllCost() const { return m_repairAllCost; }
    void UpdateRepairAllCost();
    void RestarJornada();
    void DecreaseDuration(const std::string& name, int percent);
    void EliminarVehiculo(const std::string& name);

    int getSumaLujoComprados() const;  // lifestyle, 0 to 100
    int GetCoachBonus() const;
    int GetTeamBonus() const;
    int GetFansBonus() const;
    float GetAverageBonus() const;
    int getEnergyTotalLujo() const;  // minutes
    int CalculatePropertiesCount() const;

    std::optional<std::string> CheckRepararLujo() const;  // a good on its last match day
    bool AllLuxuryOwned() const;
    bool CanAffordLuxury() const { return !FindAffordable().empty(); }
    std::string FindAffordable() const;                    // the cheapest that he lacks, or empty
    std::string GetRandomVehiculo() const;                 // empty without one
    std::optional<std::string> GetNextLuxuryGift() const;  // a gadget that he lacks

    void LoadData(int profile);
    void SaveData();
    void ResetData();

    void OnStart() override;

private:
    template <typename Value>
    int SumOfLasting(Value value) const;
    void TellRelations(const ComprableItemLuxury& item);
    void NoteFirstPurchase(const ComprableItemLuxury& item);
    void ForgetGoods();

    std::vector<ComprableItemLuxury*> m_owned;
    int m_repairAllCost = 0;
};

}  // namespace kickvane
