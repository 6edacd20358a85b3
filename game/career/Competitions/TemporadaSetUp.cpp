#include <algorithm>
#include <array>
#include <deque>
#include <set>

#include "engine/core/Log.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/World/CompetitionIds.h"
#include "game/career/World/FootballWorld.h"
#include "game/system/Basics/Contains.h"

// How a season begins: which competitions it holds, who plays in them, and the first draws.
namespace kickvane {

Temporada::Temporada() {
    FiltrarCompeticiones();
    InitCompeticionesInternacionales();
    FiltrarEquipos();
    GenerarCalendarioInicial();
    CheckInicioCompeticiones();
    UpdateCalendarSimulation();
    Install(m_equipos, m_competiciones);
}

void Temporada::FiltrarCompeticiones() {
    const FootballWorld& world = FootballWorld::Current();
    const PlayerSide side = world.Career().Side();
    const int clubNation = dynamic_cast<const Equipo&>(world.GetEquipo(side.equipoID)).NacionID();
    const int clubContinent = world.GetEquipo(clubNation).ContinenteID();
    const int ownContinent = world.GetEquipo(side.nacionID).ContinenteID();
    const bool isAmerican = ownContinent == 3 || ownContinent == 4;
    for (const auto& [id, competicion] : world.Competiciones()) {
        const int place = competicion->NacionID();
        bool listed = competicion->FormatoPartidos() != FormatoPartidos::NoSeJuega;
        if (competicion->IsCompeticionSelecciones())
            listed = listed && competicion->SeJuegaEn(m_data.añoActual) && (place == ownContinent || place == 0) &&
                     (id != CompetitionId::FinalOfTheAmericas || isAmerican);
        else if (place != (competicion->IsCompeticionInternacionalClubs() ? clubContinent : clubNation))
            continue;
        (*m_competiciones)[id] = competicion;
        if (listed) ListCompeticion(*competicion);
    }
}

void Temporada::ListCompeticion(const CompeticionBase& competicion) {
    m_data.competicionesVisibles.push_back(competicion.ID());
    auto& group = m_data.competitionGroups[competicion.NameID()];
    if (!group) group = std::make_shared<CompetitionsGroup>(competicion.NameID());
    group->AddPhase(competicion.ID());
}

// Last season's results would have filled these. In a career's first season there are none, so the competitions begin
// with the teams that the tables of the world give them.
static bool IsFilledByTables(const Promocion& regla) {
    using namespace CompetitionId;
    const int id = regla.DestinoID();
    // Bare numbers are of competitions that a larger world may have.
    const bool byPosition =
        Contains(ClubCups, id) || Contains(std::array{390, 410, 420, 440, 7910, 8000, 8101, 8105, 8111, 8120, 8121,
                                                      8315, 8320, 9500, 9510, 9521, 9522, 9530},
                                           id);
    const bool byCupWinner =
        (Contains(ClubCups, id) && id != EuropeanCrown && id != AndesCup) || id == 8120 || id == 8121;
    const TipoPromocion kind = regla.TipoPromocion();
    if (kind == TipoPromocion::Posicion) return byPosition;
    if (kind == TipoPromocion::GanadorSinoMejorLiga) return byCupWinner;
    if (kind == TipoPromocion::TodosGanadores) return id == 9521;
    return kind == TipoPromocion::TodosPerdedores && id == BaobabCup;
}

void Temporada::InitCompeticionesInternacionales() {
    std::vector<std::shared_ptr<CompeticionBase>> internacionales;
    for (const auto& [id, competicion] : *m_competiciones)
        if (competicion->IsCompeticionInternacionalClubs()) internacionales.push_back(competicion);

    if (m_data.añoActual == 1) {
        for (const auto& competicion : internacionales)
            for (const auto& regla : competicion->PromocionesParaComenzar())
                if (IsFilledByTables(*regla)) regla->SetCompletada(true);
        return;
    }
    PlayFeeders(internacionales);
    for (const auto& competicion : internacionales)
        if (CheckPromocionesParaComenzar(*competicion)) Start(*competicion);
}

// A competition and everything that feeds it, each once: leagues first, then national groups, then the rounds of cups
// from the earliest on.
static std::vector<std::shared_ptr<CompeticionBase>> FeedersFirst(const CompeticionMap& world, int id) {
    std::vector<std::shared_ptr<CompeticionBase>> seen;
    std::deque<int> queue{id};
    for (; !queue.empty(); queue.pop_front()) {
        const auto* competicion = world.Find(queue.front());
        if (!competicion || (*competicion)->FormatoPartidos() == FormatoPartidos::NoSeJuega ||
            Contains(seen, *competicion))
            continue;
        seen.push_back(*competicion);
        std::set<int, std::greater<>> before;
        for (const auto& regla : (*competicion)->PromocionesParaComenzar()) before.insert(regla->OrigenID());
        queue.insert(queue.end(), before.begin(), before.end());
    }
    std::ranges::reverse(seen);
    std::ranges::stable_sort(seen, {}, [](const auto& competicion) {
        return competicion->IsLiga()                                                   ? 0
               : competicion->TipoCompeticion() == TipoCompeticion::FaseGruposNacional ? 1
                                                                                       : 2;
    });
    return seen;
}

static void PlayThrough(CompeticionBase& competicion) {
    competicion.GenerarCalendario();
    if (competicion.JornadasTotales() < 1) {
        engine::LogWarning("Competition {} has no matchdays and can't be played through", competicion.ID());
        return;
    }
    while (!competicion.CompeticionFinalizada()) competicion.SimularSiguienteJornada();
}

// The leagues and cups abroad have run unseen: they are played now, so that their places are known. The season's own
// ones have ended with it; they are new only after a move to another nation, and then are played like those abroad.
void Temporada::PlayFeeders(const std::vector<std::shared_ptr<CompeticionBase>>& internacionales) {
    const CompeticionMap& world = FootballWorld::Current().Competiciones();
    std::set<int, std::greater<>> feeders;
    for (const auto& competicion : internacionales)
        for (const auto& regla : competicion->PromocionesParaComenzar()) feeders.insert(regla->OrigenID());
    for (int feeder : feeders)
        for (const auto& competicion : FeedersFirst(world, feeder)) {
            if (competicion->CompeticionFinalizada() || Contains(internacionales, competicion)) continue;
            if (competicion->IsLiga() || CheckPromocionesParaComenzar(*competicion)) PlayThrough(*competicion);
        }
}

// Those that he can meet. Only they keep what changes in a season: when he plays elsewhere, the tables count again.
void Temporada::FiltrarEquipos() {
    const EquipoMap& world = FootballWorld::Current().Equipos();
    m_equipos = std::make_shared<EquipoMap>();
    for (const auto& [id, competicion] : *m_competiciones)
        for (int equipo : competicion->EquiposCompeticion())
            if (const auto* record = world.Find(equipo)) (*m_equipos)[equipo] = *record;
}

void Temporada::GenerarCalendarioInicial() {
    for (const auto& [id, competicion] : *m_competiciones) {
        if (competicion->FormatoPartidos() == FormatoPartidos::NoSeJuega || competicion->CompeticionComenzada())
            continue;
        const bool fromWeek1 = competicion->SemanaInicio() == 1;
        if (competicion->IsLiga() || (fromWeek1 && competicion->IsFaseEliminatoria()) ||
            (fromWeek1 && competicion->IsFaseGrupos() && competicion->AñoInicio() == 1))
            Start(*competicion);
    }
}

void Temporada::CheckInicioCompeticiones() {
    for (const auto& [id, competicion] : *m_competiciones)
        if (!competicion->IsLiga() && competicion->FormatoPartidos() != FormatoPartidos::NoSeJuega &&
            !competicion->CompeticionComenzada() && competicion->SeJuegaEn(m_data.añoActual) &&
            CheckPromocionesParaComenzar(*competicion))
            Start(*competicion);
}

void Temporada::Start(CompeticionBase& competicion) {
    competicion.GenerarCalendario();
    UpdateCalendario(competicion);
}

void Temporada::UpdateCalendario(const CompeticionBase& competicion) {
    WeekCalendar& calendario = competicion.JugadorParticipa() ? m_data.calendarioJugador : m_data.calendarioTemporada;
    for (int jornada = 0; jornada < competicion.JornadasTotales(); ++jornada)
        calendario[competicion.SemanaInicio() + jornada].push_back(competicion.ID());
}

// --- the next season

void Temporada::LoadWorld() const {
    FootballWorld& world = FootballWorld::Current();
    world.LoadAllCSVData();
    for (const auto& [id, competicion] : *m_competiciones)
        if (!competicion->IsCompeticionInternacionalClubs()) (*world.SharedCompeticiones())[id] = competicion;
    for (const auto& [id, equipo] : *m_equipos) (*world.SharedEquipos())[id] = equipo;
}

void Temporada::PrepararSiguienteTemporada() {
    const int año = m_data.añoActual + 1, partidos = m_data.partidosAcumuladosCarrera;
    m_data = {.añoActual = año, .partidosAcumuladosCarrera = partidos};

    LoadWorld();  // the final tables decide who plays abroad
    m_competiciones = std::make_shared<CompeticionMap>();
    FiltrarCompeticiones();
    for (const auto& [id, competicion] : *m_competiciones)
        if (competicion->IsCompeticionInternacionalClubs()) competicion->Clear();
    InitCompeticionesInternacionales();
    for (const auto& [id, competicion] : *m_competiciones) {
        if (competicion->FormatoPartidos() == FormatoPartidos::NoSeJuega ||
            competicion->IsCompeticionInternacionalClubs())
            continue;
        if (!competicion->IsCompeticionSelecciones() ||
            (competicion->CompeticionFinalizada() && competicion->SeJuegaEn(año)))
            competicion->Clear();
    }
    FiltrarEquipos();
    GenerarCalendarioInicial();
    CheckInicioCompeticiones();
    UpdateCalendarSimulation();
    Install(m_equipos, m_competiciones);
    FootballWorld::Current().Career().OnSeasonStatsOver();
    OnNewSeasonStart();
}

}  // namespace kickvane
