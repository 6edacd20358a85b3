#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/career/World/CompeticionBase.h"
#include "game/career/World/Continente.h"
#include "game/career/World/Equipo.h"
#include "game/career/World/SeasonCareer.h"

namespace kickvane {

// The texts of the six tables.
struct WorldTables {
    std::string clubs, clubsChallenges, nations, continents, competitions, promotionPlaces;
    // Reads "Clubs.csv" and so on from a folder on disk. Missing ones are empty.
    static WorldTables FromFolder(const std::string& folder);
};

// All clubs, nations and competitions. A season that runs shares its teams and competitions with it. The records look
// each other up in the world that is current: the one made last.
class FootballWorld {
public:
    FootballWorld();
    virtual ~FootballWorld();
    FootballWorld(const FootballWorld&) = delete;
    FootballWorld& operator=(const FootballWorld&) = delete;
    static FootballWorld& Current();

    // --- look-ups
    const EquipoMap& Equipos() const { return *m_equipos; }  // clubs and national teams
    const CompeticionMap& Competiciones() const { return *m_competiciones; }
    const EquipoMap& TeamsChallenge() const { return m_teamsChallenge; }
    const engine::OrderedMap<int, std::shared_ptr<Continente>>& Continentes() const { return m_continentes; }
    const engine::OrderedMap<int, std::string>& AllEquiposNames() const { return m_allEquiposNames; }
    // None for an id that there is not.
    EquipoBase* FindEquipo(int id) const;
    CompeticionBase* FindCompeticion(int id) const;
    // For ids that must be there.
    EquipoBase& GetEquipo(int id) const;
    CompeticionBase& GetCompeticion(int id) const;
    std::vector<std::shared_ptr<Equipo>> FindTeamsByNation(int nacionID) const;

    // --- building
    void SetTables(WorldTables tables) { m_tables = std::move(tables); }
    // Builds the world anew from its tables. Continents are read once.
    void LoadAllCSVData();
    void LoadAllTeamsNames();
    EquipoMap ReadAllClubs() const;  // afresh from the table, also those that this season doesn't hold
    // Takes a season's teams, and adds the clubs of the challenge events to them.
    void SetEquipos(std::shared_ptr<EquipoMap> equipos);
    void SetCompeticiones(std::shared_ptr<CompeticionMap> competiciones) { m_competiciones = std::move(competiciones); }
    const std::shared_ptr<EquipoMap>& SharedEquipos() const { return m_equipos; }
    const std::shared_ptr<CompeticionMap>& SharedCompeticiones() const { return m_competiciones; }
    void Clear();

    // Who plays in it. Never none.
    SeasonCareer& Career() const { return *m_career; }
    void SetCareer(SeasonCareer* career) { m_career = career ? career : &m_noCareer; }

private:
    static void LoadClubsCSV(std::string_view text, EquipoMap& equipos, bool challenge);
    void LoadEquiposCSV();
    void LoadClubsChallengesCVS();
    void LoadNacionesCSV();
    void LoadContinentesCSV();
    void LoadCompeticionesCSV();
    void LoadPromotionPlacesCSV();
    void RepartirEquipos();

    WorldTables m_tables;
    std::shared_ptr<EquipoMap> m_equipos = std::make_shared<EquipoMap>();
    std::shared_ptr<CompeticionMap> m_competiciones = std::make_shared<CompeticionMap>();
    EquipoMap m_teamsChallenge;
    engine::OrderedMap<int, std::shared_ptr<Continente>> m_continentes;
    engine::OrderedMap<int, std::string> m_allEquiposNames;
    SeasonCareer m_noCareer;
    SeasonCareer* m_career = &m_noCareer;
    FootballWorld* m_previous;
};

}  // namespace kickvane
