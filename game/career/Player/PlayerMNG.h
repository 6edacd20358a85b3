#pragma once

#include <array>
#include <functional>
#include <memory>
#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/career/Shop/Comprable.h"
#include "game/career/Shop/XPBooster.h"

namespace kickvane {

class UserProfileData;

enum class StatusPlayer { Normal, InitialBonus };

// Who the footballer is, what he has, and how far he is: name, club, coins, gems, energy, level and experience.
class PlayerMNG : public engine::Component, public engine::Single<PlayerMNG> {
public:
    PlayerMNG();
    ~PlayerMNG() override;

    // Raised after the change; screens show the new values then.
    engine::Event<> OnPlayerDataUpdatedCallback;
    engine::Event<> OnEnergyDataUpdatedCallback;
    engine::Event<> OnExperienceUpdatedCallback;
    engine::Event<> OnCoinsUpdatedCallback;
    engine::Event<> OnLevelUpdatedCallback;
    engine::Event<> OnGemsUpdatedCallback;
    engine::Event<> OnXPBoosterAddedCallback;
    engine::Event<> OnUserProfileDataLoadedCallback;  // all of a career is loaded
    // A match was asked for without energy. Whoever sells energy calls the function when the player is through with it,
    // and gives the one free refill if IsFirstTimeNotSummoned says so.
    engine::Event<std::function<void()>> OnMatchEnergyMissing;

    // --- identity
    // Before a career is loaded or created.
    void InitializeVars(std::string name, int teamId, int nationId, bool inNationalTeam, int shirtNumber, int age);
    static int getprofileID();
    const std::string& getName() const { return m_name; }
    const std::string& Nombre() const { return m_name; }
    int EquipoID() const { return m_equipoId; }
    void SetEquipoID(int club) { m_equipoId = club; }
    int NacionID() const { return m_nacionId; }
    void SetNacionID(int nation) { m_nacionId = nation; }
    bool ConvocadoSeleccion() const { return m_convocadoSeleccion; }  // in the national team's squad
    void SetConvocadoSeleccion(bool called) { m_convocadoSeleccion = called; }
    int TShirtNumber() const { return m_shirtNumber; }
    void SetTShirtNumber(int number) { m_shirtNumber = number; }
    int getAge() const { return m_age; }
    void UpdateName(const std::string& name);
    void UpdateAge(int age);
    void UpdateEquipo(int club);
    int getStrength() const { return m_stats.strength; }
    StatusPlayer getStatus() const { return m_stats.status; }
    void UpdateStatus(StatusPlayer status);

    // --- level and experience
    int Level() const { return m_stats.level; }
    void SetLevel(int level);
    int Experience() const { return m_stats.experience; }
    int getMaxExperience() const { return m_stats.maxExp; }  // to leave this level
    int getExperiencePercent() const;
    int getPreviousLevelMaxExperience() const;
    static int ExperienceOfLevel(int level);
    void AddExperience(int amount, const std::string& source);
    int GetPowerLevel() const;

    // --- coins and gems. A negative amount spends; ask HasCoins or the shop before.
    int Coins() const { return m_stats.coins; }
    int Gems() const { return m_stats.gems; }
    bool HasCoins(int price, bool launchPopUp = false) const;
    void AddCoins(int amount, bool notify = true);
    void AddGems(int amount);
    // The price of a thing now, in its currency.
    void Pay(const Comprable& item) { Pay(item, item.Price()); }
    void Pay(const Comprable& item, int price);

    // --- energy
    int EnergyPieces() const { return m_energyPieces; }
    int getMaxEnergyPieces() const { return MaxEnergyPieces; }
    bool HasMaxEnergy() const { return m_energyPieces >= MaxEnergyPieces; }
    int getEnergy() const { return 100; }
    void AddEnergyPieces(int amount, bool notify = true);
    void SetEnergyPiecesWithoutSave(int amount);
    void SaveEnergyData();
    // True when there is enough for a match.
    bool CheckMatchEnergy(std::function<void()> onClose = {});
    static constexpr int MaxEnergyPieces = 20, PiecesOfAMatch = 4;

    // --- selection: 0 not in the squad, 1 on the bench, 2 from the start
    int CheckStatusConvocado();
    int MatchSummonStatus() const;
    bool GetForzarSustituto() const { return m_stats.forceSub; }
    void SetForzarSustituto(bool forced) { m_stats.forceSub = forced; }
    // True for the first time in a career that energy is short; then comes one free refill.
    bool IsFirstTimeNotSummoned() const;
    void ClearFirstTimeNotSummoned();

    // --- talks about a new contract
    int FixturesNegotiationRemaining() const { return m_stats.fixturesRemaining; }
    int NegotiationRetriesRemaining() const { return m_stats.retriesRemaining; }
    void SetFixturesRemainingToRenegotiate(int matchdays);
    void SetNegotiationRetriesRemaining();
    void DecreaseNegotiationRetries();
    void OnPlayerWeekChanged();

    // --- experience boosters
    float MultiplyBoosterEquiped = 1;                                         // of the match being played
    XPBooster* XPBoosterEquipped() const { return m_equippedBooster.get(); }  // or none
    const XPBooster::List& AllXPBoosterBougth() const { return m_boosters; }
    void AddNewXPBooster(const std::string& name);
    XPBooster* SearchXPBoosterBought(const std::string& name) const;  // or none
    bool HasBoughtThisXPBooster(const std::string& name) const { return SearchXPBoosterBought(name) != nullptr; }
    void EquipXPBoosterByIndex(int index);
    void EquipXPBoosterByObject(const XPBooster* booster);
    void UpdateXPBoosterDuration();
    void SaveAllXPBooster();
    void LoadAllXPBooster(int profile);

    // --- the public profile, made on first use
    UserProfileData& GetUserProfileData();
    UserProfileData* UserProfileDataWithoutNews() const { return m_userProfileData.get(); }  // or none
    const std::string& RankingLeague() const { return m_rankingLeague; }
    void SetRankingLeague(std::string league) { m_rankingLeague = std::move(league); }

    // --- events by name
    void PlayerDataUpdated() { OnPlayerDataUpdatedCallback(); }
    void EnergyDataUpdated() { OnEnergyDataUpdatedCallback(); }
    void ExperienceDataUpdated() { OnExperienceUpdatedCallback(); }
    void CoinsDataUpdated() { OnCoinsUpdatedCallback(); }
    void GemsUpdated() { OnGemsUpdatedCallback(); }
    void LevelUpdated();

    // --- files
    bool CorruptedData = false;  // his file was there, and neither it nor its copy could be read
    bool PlayerStatsLoaded() const { return m_statsLoaded; }
    engine::Task<> LoadData(int profile);
    engine::Task<> InitPlayerData();
    void SaveData();
    void ResetData();
    // What the stored record holds.
    struct Stats {
        int level = 1, experience = 0, maxExp = 75, coins = 0, gems = 0, strength = 100;
        StatusPlayer status = StatusPlayer::Normal;
        bool forceSub = false;
        int fixturesRemaining = 0, retriesRemaining = 0, firstTimeNotSummoned = 0;
    };
    void Init(const Stats& stats);
    const Stats& GetStats() const { return m_stats; }

    void OnStart() override;

private:
    void OnProfileLoaded(int profile);
    void ReadEnergy(int profile);
    void CountEarnings(int amount);

    int m_equipoId = 0, m_nacionId = 0, m_shirtNumber = 0, m_age = 0;
    std::string m_name;
    bool m_convocadoSeleccion = false;

    Stats m_stats;
    int m_energyPieces = MaxEnergyPieces;
    int m_matchSummonStatus = 0;
    XPBooster::List m_boosters;
    std::shared_ptr<XPBooster> m_equippedBooster;
    std::string m_rankingLeague;
    std::unique_ptr<UserProfileData> m_userProfileData;
    bool m_statsLoaded = false;
};

}  // namespace kickvane
