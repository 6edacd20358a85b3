#pragma once

#include <functional>
#include <memory>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/career/World/CustomTypes.h"

namespace kickvane {

class CompeticionBase;
class EquipoBase;
class Liga;
class Temporada;
struct CompetitionHistory;
struct PlayedMatch;

// The owner of the career's season: loads, saves, advances and replaces it, and keeps the footballer's records.
class CompetitionManager : public engine::Component, public engine::Single<CompetitionManager> {
public:
    CompetitionManager();
    ~CompetitionManager() override;

    // None until a career is loaded or created.
    Temporada* TemporadaActual() const { return m_temporadaActual.get(); }

    // --- the season's life
    void InitCurrentTemporada();  // reads the selected profile's season, or its backup, or starts a new one
    void CreateTemporada();       // for a new career; the footballer's club and nation must be set
    void StartNextSeason();
    void MidSeasonTransfer(int equipoID);
    // Has the competition screens show the new season in the next frame: the one that began it had enough to do.
    void InitCurrentTemporadaGUI() { Run(ShowInNextFrame()); }
    engine::Event<> OnTemporadaReplaced;

    // --- after a match
    engine::Task<> SimularSiguienteJornada();  // up to the next match of the user, and saves
    void SimularSiguienteJornadaWithoutSave();
    void UpdatePlayerStats(const CompeticionBase& competicion, const EquipoBase& equipo, const PlayedMatch& match);
    void AddCompetitionHistory(const CompetitionHistory& history);
    void AddPlayerAward(PlayerAward award);

    // --- saving
    engine::Task<> SaveData();  // the work is done when the call returns; the flow ends a frame later
    void SaveDataDirect() { Save(); }

    // --- questions
    Liga* GetFirstDivision() const;  // of the nation that the club plays in; none when there is none
    bool IsFirstDivision(int competicionID) const;
    int GetDivisionCount(int nacionID) const;
    // 0 without a player.
    int GetPlayerCoins() const;
    int GetPlayerGems() const;
    int GetPlayerExperience() const;
    int GetPlayerEnergyPieces() const;

    // Debug switches: the user's match counts as won or lost without being played.
    bool WinMatch = false, LoseMatch = false;

    engine::Event<> OnPlayerAwardWonCallback;

    void OnStart() override;
    void OnDestroyed() override;

private:
    enum class ErrorRestoreTemporadaFromBackUp {
        RESTORE_BACKUPS,
        LOAD_TEMPORADA,
        LOAD_EQUIPOS,
        LOAD_COMPETICIONES,
        LOAD_SEASON_HISTORY,
        LOAD_PLAYER_CAREER_STATS,
        LOAD_PLAYER_AWARDS,
        NO_ERROR  // all was read, but no season can be played with it
    };
    void ResetSeason();  // starts again at year 1, before anybody follows the season; history, totals and awards stay
    void Begin(const std::function<void()>& prepare);
    void FollowSeason();  // by the next one, also while a career loads: what he can and has isn't known yet
    void GoBackToSavedSeason();
    void LoseSeason(std::string_view reason);  // tells him so, and begins anew
    bool IsCalendarOfAnotherClub() const;
    engine::Task<> ShowInNextFrame();
    static void UpdateBackUps();
    static void RestoreBackUps();
    class Career;
    struct SavedSeason;
    static SavedSeason ReadSeason();
    void Install(SavedSeason season);
    void RestoreTemporadaFromBackUp();
    void Save();

    std::unique_ptr<Career> m_career;
    std::unique_ptr<Temporada> m_temporadaActual;
};

}  // namespace kickvane
