#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

class Comprable;
class XPBooster;
enum class StatusPlayer { Normal, InitialBonus };

// What the footballer has: coins, gems, energy and experience boosters, and the level that unlocks goods. Whoever sells
// or gives needs no more of him.
class Purse : public engine::Component, public engine::Single<Purse> {
public:
    // Raised after the change; screens show the new values then.
    engine::Event<> OnCoinsUpdatedCallback, OnGemsUpdatedCallback, OnEnergyDataUpdatedCallback, OnLevelUpdatedCallback;
    engine::Event<int> OnCoinsMoved, OnGemsMoved;     // by that many
    engine::Event<> OnUserProfileDataLoadedCallback;  // all of a career is loaded
    void CoinsDataUpdated() { OnCoinsUpdatedCallback(); }
    void GemsUpdated() { OnGemsUpdatedCallback(); }
    void EnergyDataUpdated() { OnEnergyDataUpdatedCallback(); }

    int Level() const { return m_stats.level; }
    bool HasMaxLevel() const;  // experience brings him nothing more

    // --- coins and gems. A negative amount spends; ask HasCoins or the shop before.
    int Coins() const { return m_stats.coins; }
    int Gems() const { return m_stats.gems; }
    bool HasCoins(int price, bool launchPopUp = false) const;
    void AddCoins(int amount, bool notify = true);
    void AddGems(int amount);
    // The price of a thing now, in its currency.
    void Pay(const Comprable& item);
    void Pay(const Comprable& item, int price);

    // --- energy
    int EnergyPieces() const { return m_energyPieces; }
    int getMaxEnergyPieces() const { return MaxEnergyPieces; }
    bool HasMaxEnergy() const { return m_energyPieces >= MaxEnergyPieces; }
    void AddEnergyPieces(int amount, bool notify = true);
    void SetEnergyPiecesWithoutSave(int amount);
    virtual void SaveEnergyData() = 0;
    static constexpr int MaxEnergyPieces = 20, PiecesOfAMatch = 4;

    // --- experience boosters
    float MultiplyBoosterEquiped = 1;                                         // of the match being played
    XPBooster* XPBoosterEquipped() const { return m_equippedBooster.get(); }  // or none
    const std::vector<std::shared_ptr<XPBooster>>& AllXPBoosterBougth() const { return m_boosters; }
    void AddNewXPBooster(const std::string& name);
    XPBooster* SearchXPBoosterBought(const std::string& name) const;  // or none
    bool HasBoughtThisXPBooster(const std::string& name) const { return SearchXPBoosterBought(name) != nullptr; }
    void EquipXPBoosterByIndex(int index);
    void EquipXPBoosterByObject(const XPBooster* booster);
    void UpdateXPBoosterDuration();
    void SaveAllXPBooster();
    void LoadAllXPBooster(int profile);

    // --- the stored record
    struct Stats {
        int level = 1, experience = 0, maxExp = 75, coins = 0, gems = 0, strength = 100;
        StatusPlayer status = StatusPlayer::Normal;
        bool forceSub = false;
        int fixturesRemaining = 0, retriesRemaining = 0, firstTimeNotSummoned = 0;
    };
    const Stats& GetStats() const { return m_stats; }
    bool PlayerStatsLoaded() const { return m_statsLoaded; }
    virtual void SaveData() = 0;

protected:
    Stats m_stats;
    int m_energyPieces = MaxEnergyPieces;
    bool m_statsLoaded = false;

private:
    void CountEarnings(int amount);

    std::vector<std::shared_ptr<XPBooster>> m_boosters;
    std::shared_ptr<XPBooster> m_equippedBooster;
};

}  // namespace kickvane
