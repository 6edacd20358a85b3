#include <algorithm>
#include <array>

#include "engine/core/Log.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/World/CompetitionIds.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/FaseGrupos.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/Liga.h"
#include "game/system/Basics/Contains.h"

// Who plays where. Each rule names teams of one competition for another; whichever of the two looks first moves them: a
// competition that wants to start pulls them in, one that has ended pushes them on.
namespace kickvane {

static void AddUnlessThere(CompeticionBase& competicion, int equipoID) {
    if (!competicion.HasEquipo(equipoID)) competicion.AddEquipo(equipoID);
}

static bool PlaysAbroad(int equipoID) {
    const FootballWorld& world = FootballWorld::Current();
    return std::ranges::any_of(std::array{CompetitionId::EuropeanCrown, CompetitionId::EuropeanShield}, [&](int id) {
        const CompeticionBase* cup = world.FindCompeticion(id);
        return cup && cup->HasEquipo(equipoID);
    });
}

// The league that a cup's winner belongs to, or else the first division of the cup's nation.
static const Liga* FirstDivisionOf(int equipoID, int nacionID) {
    const FootballWorld& world = FootballWorld::Current();
    const auto fits = [&](const CompeticionBase* competicion) {
        const auto* liga = dynamic_cast<const Liga*>(competicion);
        return liga && liga->NacionID() == nacionID && liga->Division() == 1 ? liga : nullptr;
    };
    if (const EquipoBase* equipo = world.FindEquipo(equipoID))
        for (int id : equipo->CompeticionesID())
            if (const Liga* liga = fits(world.FindCompeticion(id))) return liga;
    for (const auto& [id, competicion] : world.Competiciones())
        if (const Liga* liga = fits(competicion.get())) return liga;
    return nullptr;
}

// The best team of a league that has no international place and is not in the destination; -1 when there is none.
static int BestWithoutPlace(const Liga& liga, const CompeticionBase& destino) {
    if (!liga.Clasificacion()) return -1;
    const auto leadsAbroad = [&](int posicion) {
        return std::ranges::any_of(liga.PromocionesAlFinalizar(), [&](const auto& regla) {
            const CompeticionBase* target = FootballWorld::Current().FindCompeticion(regla->DestinoID());
            return regla->TipoPromocion() == TipoPromocion::Posicion && regla->Posicion() == posicion && target &&
                   target->IsCompeticionInternacionalClubs();
        });
    };
    int posicion = 0;
    for (const DatosClasificacion& row : liga.Clasificacion()->DatosClasificacion())
        if (!leadsAbroad(++posicion) && !destino.HasEquipo(row.EquipoID)) return row.EquipoID;
    return -1;
}

// The winner takes the place that a cup gives, unless he has one already: then his league's best team without one does.
static int WinnerOrBest(const FaseEliminatoria& copa, const CompeticionBase& destino, bool winnerMayHavePlace) {
    const int winner = copa.EquiposClasificados().front();
    const Liga* liga = FirstDivisionOf(winner, copa.NacionID());
    bool hasPlace = destino.HasEquipo(winner);
    if (liga && liga->Clasificacion() && !winnerMayHavePlace)
        hasPlace = hasPlace || std::ranges::any_of(liga->PromocionesAlFinalizar(), [&](const auto& regla) {
                       return regla->TipoPromocion() == TipoPromocion::Posicion &&
                              liga->Clasificacion()->EquipoEnPosicion(regla->Posicion()) == winner;
                   });
    if (!hasPlace) return winner;
    return liga ? BestWithoutPlace(*liga, destino) : -1;
}

// --- pulling

bool Temporada::CheckPromocionesParaComenzar(CompeticionBase& competicion) {
    bool ready = true;
    for (bool positions : {true, false})
        for (const auto& regla : competicion.PromocionesParaComenzar()) {
            if (regla->Completada() || (regla->TipoPromocion() == TipoPromocion::Posicion) != positions) continue;
            ready = Pull(competicion, *regla) && ready;
        }
    return ready;
}

static std::vector<int> StrongestFirst(std::vector<int> equipos) {
    std::ranges::stable_sort(equipos, std::greater{}, [](int id) {
        const EquipoBase* equipo = FootballWorld::Current().FindEquipo(id);
        return equipo ? equipo->Fuerza() : 0;
    });
    return equipos;
}

static bool PullPosition(CompeticionBase& competicion, const CompeticionBase& origen, Promocion& regla) {
    const auto take = [&](int equipo) {
        if (equipo < 0) return false;
        AddUnlessThere(competicion, equipo);
        regla.SetCompletada(true);
        return true;
    };
    const auto takeFrom = [&](const std::vector<int>& equipos, int posicion) {
        return posicion >= 1 && posicion <= static_cast<int>(equipos.size()) &&
               take(equipos[static_cast<std::size_t>(posicion - 1)]);
    };
    if (origen.IsLiga() && regla.Posicion() > Promocion::ByStrength)
        return takeFrom(StrongestFirst(origen.EquiposCompeticion()), regla.Posicion() - Promocion::ByStrength);
    if (const auto* liga = dynamic_cast<const Liga*>(&origen))
        return liga->CompeticionFinalizada() && liga->Clasificacion() &&
               take(liga->Clasificacion()->EquipoEnPosicion(regla.Posicion()));
    if (const auto* fase = dynamic_cast<const FaseGrupos*>(&origen)) {
        if (!fase->CompeticionFinalizada() || fase->Grupos().empty()) return false;
        bool all = true;
        for (const Grupo& grupo : fase->Grupos())
            all = grupo.Clasificacion() && take(grupo.Clasificacion()->EquipoEnPosicion(regla.Posicion())) && all;
        return all;
    }
    return takeFrom(origen.EquiposCompeticion(), regla.Posicion());
}

static bool IsFromPlayOff(TipoPromocion tipo) {
    return tipo == TipoPromocion::TodosGanadores || tipo == TipoPromocion::TodosPerdedores;
}

// Those that a rule chooses from: a knockout phase's winners or losers, or else all teams.
static std::vector<int> Candidates(const CompeticionBase& origen, TipoPromocion tipo) {
    if (!IsFromPlayOff(tipo)) return origen.EquiposCompeticion();
    const auto* fase = dynamic_cast<const FaseEliminatoria*>(&origen);
    if (!fase) return {};
    return tipo == TipoPromocion::TodosGanadores ? fase->EquiposClasificados() : fase->EquiposEliminados();
}

static bool Chooses(TipoPromocion tipo, int equipoID) {
    if (tipo == TipoPromocion::Europeos) return PlaysAbroad(equipoID);
    return tipo != TipoPromocion::TodosMenosEuropeos || !PlaysAbroad(equipoID);
}

bool Temporada::Pull(CompeticionBase& competicion, Promocion& regla) const {
    const CompeticionBase* origen = FootballWorld::Current().FindCompeticion(regla.OrigenID());
    if (!origen) return false;
    const TipoPromocion tipo = regla.TipoPromocion();
    if (tipo == TipoPromocion::Posicion) return PullPosition(competicion, *origen, regla);
    if (tipo == TipoPromocion::GanadorSinoMejorLiga) {
        const auto* copa = dynamic_cast<const FaseEliminatoria*>(origen);
        if (!copa || copa->EquiposClasificados().empty()) return false;
        const int equipo = WinnerOrBest(*copa, competicion, false);
        if (equipo < 0) return true;  // nobody is left for the place, and nothing to wait for
        competicion.AddEquipo(equipo);
        regla.SetCompletada(true);
        return true;
    }
    const std::vector<int> equipos = Candidates(*origen, tipo);
    if (equipos.empty()) return false;
    for (int equipo : equipos)
        if (Chooses(tipo, equipo)) AddUnlessThere(competicion, equipo);
    regla.SetCompletada(true);
    return true;
}

// --- pushing

void Temporada::DoPromocionesAlFinalizar(CompeticionBase& competicion) {
    const Promociones reglas = competicion.PromocionesAlFinalizar();
    for (bool positions : {true, false})
        for (const auto& regla : reglas) {
            if (regla->Completada() || (regla->TipoPromocion() == TipoPromocion::Posicion) != positions) continue;
            const auto* destino = m_competiciones->Find(regla->DestinoID());
            if (!destino) {
                engine::LogWarning("Competition {} sends teams to {}, which is not in the season", competicion.ID(),
                                   regla->DestinoID());
                continue;
            }
            if (!positions)
                PushAll(competicion, *regla, **destino);
            else if (const auto* liga = dynamic_cast<const Liga*>(&competicion))
                PushFromLeague(*liga, *regla, **destino);
            else if (const auto* fase = dynamic_cast<const FaseGrupos*>(&competicion))
                PushFromGroups(*fase, *regla, **destino);
        }
}

void Temporada::PushFromLeague(const Liga& liga, Promocion& regla, CompeticionBase& destino) {
    const int equipo = liga.Clasificacion() ? liga.Clasificacion()->EquipoEnPosicion(regla.Posicion()) : -1;
    if (equipo < 0) return;
    if (destino.IsLiga()) {
        (*m_competiciones->Find(liga.ID()))->RemoveEquipo(equipo);
        destino.AddEquipo(equipo);
        if (EquipoBase* record = FootballWorld::Current().FindEquipo(equipo))
            record->ChangeCompeticion(liga.ID(), destino.ID());
        regla.SetCompletada(true);
        ReportAscension(equipo, destino);
        return;
    }
    const bool sameNation = !destino.IsCompeticionInternacionalClubs() && !destino.IsCompeticionSelecciones() &&
                            destino.NacionID() == liga.NacionID();
    if (!sameNation && destino.HasEquipo(equipo)) return;
    AddUnlessThere(destino, equipo);
    if (sameNation) m_data.promocionesPendientes.push_back({equipo, liga.ID()});
    regla.SetCompletada(true);
}

void Temporada::PushFromGroups(const FaseGrupos& fase, Promocion& regla, CompeticionBase& destino) {
    for (const Grupo& grupo : fase.Grupos()) {
        const int equipo = grupo.Clasificacion() ? grupo.Clasificacion()->EquipoEnPosicion(regla.Posicion()) : -1;
        if (equipo < 0 || destino.HasEquipo(equipo)) continue;
        destino.AddEquipo(equipo);
        if (destino.IsLiga()) LeavePendingLeague(equipo);
    }
    regla.SetCompletada(true);
    if (fase.ID() == CompetitionId::EuropeanQualifying && destino.ID() == CompetitionId::EuropesRunnersUp)
        PushStrongestRunnersUp();
}

void Temporada::PushStrongestRunnersUp() {
    constexpr std::size_t Places = 6;
    const auto *runnersUp = m_competiciones->Find(CompetitionId::EuropesRunnersUp),
               *finals = m_competiciones->Find(CompetitionId::WorldGroups);
    if (!runnersUp || !finals) return;
    std::vector<int> equipos = StrongestFirst((*runnersUp)->EquiposCompeticion());
    equipos.resize(std::min(equipos.size(), Places));
    for (int equipo : equipos) (*finals)->AddEquipo(equipo);
    (*runnersUp)->ClearEquipos();
}

void Temporada::PushAll(const CompeticionBase& competicion, Promocion& regla, CompeticionBase& destino) {
    const TipoPromocion tipo = regla.TipoPromocion();
    if (tipo == TipoPromocion::GanadorSinoMejorLiga) {
        const auto* copa = dynamic_cast<const FaseEliminatoria*>(&competicion);
        const int equipo = copa && !copa->EquiposClasificados().empty() ? WinnerOrBest(*copa, destino, true) : -1;
        if (equipo < 0) return;
        destino.AddEquipo(equipo);
        regla.SetCompletada(true);
        return;
    }
    for (int equipo : Candidates(competicion, tipo)) {
        if (!Chooses(tipo, equipo) || destino.HasEquipo(equipo)) continue;
        if (IsFromPlayOff(tipo) && destino.IsLiga()) {
            // A play-off: he leaves the league that sent him. Who was not sent by one does not move.
            if (!Contains(m_data.promocionesPendientes, equipo, &PromocionPendiente::EquipoID)) continue;
            LeavePendingLeague(equipo);
        }
        destino.AddEquipo(equipo);
        if (tipo != TipoPromocion::TodosPerdedores) ReportAscension(equipo, destino);
    }
    regla.SetCompletada(true);
}

void Temporada::LeavePendingLeague(int equipoID) {
    const auto pending = std::ranges::find(m_data.promocionesPendientes, equipoID, &PromocionPendiente::EquipoID);
    if (pending == m_data.promocionesPendientes.end()) return;
    if (const auto* liga = m_competiciones->Find(pending->OrigenID)) (*liga)->RemoveEquipo(equipoID);
}

void Temporada::ReportAscension(int equipoID, const CompeticionBase& destino) {
    if (equipoID == FootballWorld::Current().Career().Side().equipoID && &destino == GetFirstDivision())
        OnTeamAscension();
}

}  // namespace kickvane
