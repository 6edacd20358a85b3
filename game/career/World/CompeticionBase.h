#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/OrderedMap.h"
#include "game/career/World/CustomTypes.h"
#include "game/career/World/Encuentro.h"
#include "game/career/World/Promocion.h"

namespace kickvane {

class Calendario;
class Clasificacion;

struct CompeticionData {
    TipoCompeticion tipoCompeticion = TipoCompeticion::Liga;
    int id = 0;
    int nacionID = 0;  // the continent for international competitions, 0 for the world
    std::string tla;
    int nameID = 0;     // shared by all phases of one competition; "K_" + nameID is the key of its name's text
    int phaseID = 0;    // stage within the competition; phases side by side share it
    int phaseInfo = 0;  // "K_" + phaseInfo is the key of the stage's text
    std::vector<int> equipos;
    FormatoPartidos formatoPartidos = FormatoPartidos::NoSeJuega;
    int jornadaActual = 1;  // next matchday to simulate
    int semanaInicio = 0;   // week of matchday 1; one matchday a week
    int añoInicio = 0;
    int añosVolverAJugar = 0;  // 0 only in the first year, -1 every year, n every n-th year
    bool comenzada = false, finalizada = false;
    Promociones promocionesParaComenzar, promocionesAlFinalizar;
};

// One league, one group phase or one knockout phase. A cup is several of them that share their name's number.
class CompeticionBase {
public:
    static constexpr int WeeksOfASeason = 64;

    virtual ~CompeticionBase() = default;

    kickvane::TipoCompeticion TipoCompeticion() const { return m_data.tipoCompeticion; }
    int ID() const { return m_data.id; }
    int NacionID() const { return m_data.nacionID; }
    const std::string& TLA() const { return m_data.tla; }
    int NameID() const { return m_data.nameID; }
    int PhaseID() const { return m_data.phaseID; }
    int PhaseInfo() const { return m_data.phaseInfo; }
    const std::vector<int>& EquiposCompeticion() const { return m_data.equipos; }
    kickvane::FormatoPartidos FormatoPartidos() const { return m_data.formatoPartidos; }
    int JornadaActual() const { return m_data.jornadaActual; }
    int SemanaInicio() const { return m_data.semanaInicio; }
    int AñoInicio() const { return m_data.añoInicio; }
    int AñosVolverAJugar() const { return m_data.añosVolverAJugar; }
    bool CompeticionComenzada() const { return m_data.comenzada; }
    bool CompeticionFinalizada() const { return m_data.finalizada; }
    const Promociones& PromocionesParaComenzar() const { return m_data.promocionesParaComenzar; }
    const Promociones& PromocionesAlFinalizar() const { return m_data.promocionesAlFinalizar; }
    const CompeticionData& Data() const { return m_data; }

    bool IsLiga() const { return m_data.tipoCompeticion == TipoCompeticion::Liga; }
    bool IsFaseEliminatoria() const;
    bool IsFaseGrupos() const;
    bool IsCompeticionSelecciones() const;  // of national teams
    bool IsCompeticionInternacionalClubs() const;
    // Played in this season year; club competitions are played every year.
    bool SeJuegaEn(int año) const;
    // The continent of the competition's nation.
    int ContinenteID() const;
    // The team plays in it this season. Once it is drawn, its tables tell: when a league ends, the lists of teams
    // already become those of the next season.
    virtual bool Participa(int equipoID) const;
    // The league's or group's table that the team stands in, and its place there, from 1. None and -1 in a knockout
    // phase.
    virtual const Clasificacion* TablaDe(int /*equipoID*/) const { return nullptr; }
    // The fixtures among which the team's are; none before the draw.
    virtual const Calendario* CalendarioDe(int equipoID) const = 0;
    int PosicionDe(int equipoID) const;
    // Where its place in the final table has led the team; none when it goes nowhere.
    const CompeticionBase* DestinoDe(int equipoID) const;
    // How many may play in a league or a group, where everybody meets everybody, once a week, within a season.
    int MostEquiposPorGrupo() const;
    virtual int NumeroGrupos() const { return 1; }
    // The user's club, or his nation where nations play.
    int GetPlayerTeam() const;
    // That one does; in a competition of national teams only when he is called up.
    bool JugadorParticipa() const;

    // One for whom there is no room stays outside: a damaged career's rules could send the whole world.
    void AddEquipo(int equipoID);
    bool HasEquipo(int equipoID) const;
    void RemoveEquipo(int equipoID);
    void ClearEquipos() { m_data.equipos.clear(); }
    void AddPromocionParaComenzar(std::shared_ptr<Promocion> regla);
    void AddPromocionAlFinalizar(std::shared_ptr<Promocion> regla);

    virtual void GenerarCalendario() = 0;
    virtual void SimularSiguienteJornada() = 0;
    // Back to the state before a season.
    virtual void Clear() = 0;
    // Number of matchdays; 0 before the draw.
    virtual int JornadasTotales() const = 0;
    // The fixture of the user's side in the current matchday; none when there is none.
    std::shared_ptr<Encuentro> GetSiguienteEncuentroJugador() const;
    // The matchday played in a week of the season; -1 outside.
    int GetFixtureFromGlobalWeek(int semana) const;
    // Colour of a position in the table, or in each group's table, from 1.
    PromotionColor GetPromotionColor(int posicion) const;

protected:
    explicit CompeticionBase(CompeticionData data) : m_data(std::move(data)) {}
    // Scores the fixtures of a matchday but the one that the user plays himself.
    void SimularJornada(const Jornada& jornada);
    void AdvanceJornada();  // or finishes after the last one
    void Reset();           // the part of Clear that all kinds share; keeps the teams

    CompeticionData m_data;

private:
    const Promocion* PromocionDe(int posicion) const;  // none for a place that leads nowhere
};

using CompeticionMap = engine::OrderedMap<int, std::shared_ptr<CompeticionBase>>;

}  // namespace kickvane
