#pragma once

#include <array>
#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/career/Shop/ShopMNG.h"

namespace kickvane {

// Cans in stock. Nothing is drunk from it: what has a price in coins is refunded.
class BebidasMNG : public engine::Component, public engine::Single<BebidasMNG> {
public:
    engine::Event<> OnDrinksLoadedCallback;
    engine::Event<const std::string&> OnDrinkBoughtCallback;
    engine::Event<const std::string&> OnDrinkDrunkCallback;

    bool DrinksLoaded() const { return m_loaded; }
    int TotalBought() const { return m_totalBought; }
    int TotalDrunk() const { return m_totalDrunk; }
    const ComprableTable<ComprableDrink>& getBebidas() const;
    int getTotalBebidas() const;

    void ComprarBebida(const std::string& name);
    void ComprarPack(const std::string& name);
    void RegaloLata(const std::string& name);
    void EquipBebida(const std::string& name);
    void BebidasIniciales();
    void resetEmptySlots();

    int GetDrinkRefundCoins() const;
    void RefundDrinks();

    void LoadData(int profile);
    void SaveData();
    void ResetData();
    void SetTotals(int bought, int drunk) { m_totalBought = bought, m_totalDrunk = drunk; }

    void OnStart() override;

private:
    ComprableDrink* Find(const std::string& name) const;
    void Take(const std::string& name);  // one can more

    std::array<std::string, 3> m_slots;
    int m_totalBought = 0, m_totalDrunk = 0;
    bool m_loaded = false;
};

}  // namespace kickvane
