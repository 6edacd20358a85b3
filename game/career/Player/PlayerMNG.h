#pragma once

#include <array>
#include <functional>
#include <memory>
#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/career/Shop/Purse.h"

namespace kickvane {

class UserProfileData;

// Who the footballer is, and how far he is: name, club, level and experience. What he has is in his purse.
class PlayerMNG : public Purse, public engine::Single<PlayerMNG> {
public:
    using engine::Single<PlayerMNG>::Instance, engine::Single<PlayerMNG>::Required;
    PlayerMNG();
    ~PlayerMNG() override;

    // Raised after the change; screens show the new values then.
    engine::Event<> OnExperienceUpdatedCallback;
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
    int NacionID() const { return m_nacionId; }
    void SetNacionID(int nation) { m_nacionId = nation; }
    bool ConvocadoSeleccion() const { return m_convocadoSeleccion; }  // in the national team's squad
    void SetConvocadoSeleccion(bool called) { m_convocadoSeleccion = called; }
    int TShirtNumber() const { return m_shirtNumber; }
    void SetTShirtNumber(int number) { m_shirtNumber = number; }
    int getAge() const { return m_age; }
    void UpdateName(const std::string& name) { m_name = name; }
    void UpdateAge(int age);
    void UpdateEquipo(int club);
    int getStrength() const { return m_stats.strength; }
    StatusPlayer getStatus() const { return m_stats.status; }
    void UpdateStatus(StatusPlayer status);

    // --- level and experience
    void SetLevel(int level);
    int Experience() const { return m_stats.experience; }
    int getMaxExperience() const { return m_stats.maxExp; }  // to leave this level
    int getExperiencePercent() const;
    int getPreviousLevelMaxExperience() const;
    static int ExperienceOfLevel(int level);
    void AddExperience(int amount, const std::string& source);
    int GetPowerLevel() const;

    // --- energy
    int getEnergy() const { return 100; }
    // True when there is enough for a match.
    bool CheckMatchEnergy(std::function<void()> onClose = {});
    void SaveEnergyData() override;

    // --- selection for his season's next match
    // 0 not in the squad, 1 on the bench, 2 from the start.
    int CheckStatusConvocado() const { return Choose().status; }
    enum class Reason { TopForm, PoorForm, UnhappyCoach, LowEnergy };
    Reason CaseSwitch() const { return Choose().reason; }
    // The status for the match that comes. Those of the guide and of events he always starts.
    int MatchSummonStatus() const;
    bool GetForzarSustituto() const { return m_stats.forceSub; }
    void SetForzarSustituto(bool forced);
    // True for the first time in a career that energy is short; then comes one free refill.
    bool IsFirstTimeNotSummoned() const;
    void ClearFirstTimeNotSummoned();

    // --- talks about a new contract
    int FixturesNegotiationRemaining() const { return m_stats.fixturesRemaining; }
    int NegotiationRetriesRemaining() const { return m_stats.retriesRemaining; }
    void SetFixturesRemainingToRenegotiate(int matchdays);
    void SetNegotiationRetriesRemaining();
    void DecreaseNegotiationRetries();
    void GiveBackNegotiation();  // the try, and no wait for the next
    void OnPlayerWeekChanged();

    // --- the public profile, made on first use
    UserProfileData& GetUserProfileData();
    UserProfileData* UserProfileDataWithoutNews() const { return m_userProfileData.get(); }  // or none
    const std::string& RankingLeague() const { return m_rankingLeague; }
    void SetRankingLeague(std::string league) { m_rankingLeague = std::move(league); }

    // --- events by name
    void ExperienceDataUpdated() { OnExperienceUpdatedCallback(); }
    void LevelUpdated();

    // --- files
    bool CorruptedData = false;  // his file was there, and neither it nor its copy could be read
    engine::Task<> LoadData(int profile);
    engine::Task<> InitPlayerData();
    void SaveData() override;
    void ResetData();
    void Init(const Stats& stats);

    void OnStart() override;

private:
    struct Selection {
        int status;
        Reason reason;
    };
    Selection Choose() const;
    void OnProfileLoaded(int profile);
    void ReadEnergy(int profile);

    int m_equipoId = 0, m_nacionId = 0, m_shirtNumber = 0, m_age = 0;
    std::string m_name;
    bool m_convocadoSeleccion = false;

    std::string m_rankingLeague;
    std::unique_ptr<UserProfileData> m_userProfileData;
};

}  // namespace kickvane
