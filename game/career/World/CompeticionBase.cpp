#include "game/career/World/CompeticionBase.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/career/World/Calendario.h"
#include "game/career/World/Clasificacion.h"
#include "game/career/World/CompetitionIds.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/Scores.h"
#include "game/system/Basics/Contains.h"

namespace kickvane {

bool CompeticionBase::IsFaseEliminatoria() const {
    using enum TipoCompeticion;
    return m_data.tipoCompeticion == FaseEliminatoriaNacional ||
           m_data.tipoCompeticion == FaseEliminatoriaInternacionalClubs ||
           m_data.tipoCompeticion == FaseEliminatoriaInternacionalSelecciones ||
           m_data.tipoCompeticion == FaseEliminatoriaMundial;
}

bool CompeticionBase::IsFaseGrupos() const { return !IsLiga() && !IsFaseEliminatoria(); }

bool CompeticionBase::IsCompeticionSelecciones() const {
    using enum TipoCompeticion;
    return m_data.tipoCompeticion == FaseEliminatoriaInternacionalSelecciones ||
           m_data.tipoCompeticion == FaseGruposInternacionalSelecciones ||
           m_data.tipoCompeticion == FaseEliminatoriaMundial || m_data.tipoCompeticion == FaseGruposMundial;
}

bool CompeticionBase::IsCompeticionInternacionalClubs() const {
    return m_data.tipoCompeticion == TipoCompeticion::FaseEliminatoriaInternacionalClubs ||
           m_data.tipoCompeticion == TipoCompeticion::FaseGruposInternacionalClubs;
}

bool CompeticionBase::SeJuegaEn(int año) const {
    if (!IsCompeticionSelecciones()) return true;
    const long long since = static_cast<long long>(año) - m_data.añoInicio, every = m_data.añosVolverAJugar;
    return every == 0 ? since == 0 : since % every == 0;
}

int CompeticionBase::ContinenteID() const { return FootballWorld::Current().GetEquipo(m_data.nacionID).ContinenteID(); }

bool CompeticionBase::Participa(int equipoID) const {
    return m_data.comenzada ? TablaDe(equipoID) != nullptr : HasEquipo(equipoID);
}

int CompeticionBase::PosicionDe(int equipoID) const {
    const Clasificacion* tabla = TablaDe(equipoID);
    return tabla ? tabla->GetClasificationPosition(equipoID) : -1;
}

int CompeticionBase::GetPlayerTeam() const {
    const PlayerSide side = FootballWorld::Current().Career().Side();
    return IsCompeticionSelecciones() ? side.nacionID : side.equipoID;
}

bool CompeticionBase::JugadorParticipa() const {
    if (IsCompeticionSelecciones() && !FootballWorld::Current().Career().Side().convocadoSeleccion) return false;
    return Participa(GetPlayerTeam());
}

bool CompeticionBase::HasEquipo(int equipoID) const { return Contains(m_data.equipos, equipoID); }

int CompeticionBase::MostEquiposPorGrupo() const {
    return WeeksOfASeason / std::max(1, static_cast<int>(m_data.formatoPartidos));
}

void CompeticionBase::AddEquipo(int equipoID) {
    if (!IsFaseEliminatoria() &&
        static_cast<int>(m_data.equipos.size()) >= MostEquiposPorGrupo() * std::max(1, NumeroGrupos()))
        return engine::LogWarning("Competition {} has no room for the team {}", m_data.id, equipoID);
    m_data.equipos.push_back(equipoID);
}

void CompeticionBase::RemoveEquipo(int equipoID) {
    if (const auto place = std::ranges::find(m_data.equipos, equipoID); place != m_data.equipos.end())
        m_data.equipos.erase(place);
}

void CompeticionBase::AddPromocionParaComenzar(std::shared_ptr<Promocion> regla) {
    m_data.promocionesParaComenzar.push_back(std::move(regla));
}

void CompeticionBase::AddPromocionAlFinalizar(std::shared_ptr<Promocion> regla) {
    m_data.promocionesAlFinalizar.push_back(std::move(regla));
}

const Promocion* CompeticionBase::PromocionDe(int posicion) const {
    const auto regla = std::ranges::find_if(m_data.promocionesAlFinalizar, [posicion](const auto& one) {
        return one->TipoPromocion() == TipoPromocion::Posicion && one->Posicion() == posicion;
    });
    return regla == m_data.promocionesAlFinalizar.end() ? nullptr : regla->get();
}

const CompeticionBase* CompeticionBase::DestinoDe(int equipoID) const {
    const FootballWorld& world = FootballWorld::Current();
    const Promocion* regla = PromocionDe(PosicionDe(equipoID));
    if (!regla) return nullptr;
    if (regla->DestinoID() != CompetitionId::EuropesRunnersUp) return world.FindCompeticion(regla->DestinoID());
    const CompeticionBase* finals = world.FindCompeticion(CompetitionId::WorldGroups);
    return finals && finals->HasEquipo(equipoID) ? finals : nullptr;  // only the strongest got there
}

std::shared_ptr<Encuentro> CompeticionBase::GetSiguienteEncuentroJugador() const {
    const Calendario* calendario = CalendarioDe(GetPlayerTeam());
    return calendario ? calendario->GetEncuentroJugadorJornada(m_data.jornadaActual) : nullptr;
}

int CompeticionBase::GetFixtureFromGlobalWeek(int semana) const {
    const int jornada = semana - m_data.semanaInicio + 1;
    return jornada >= 1 && jornada <= JornadasTotales() ? jornada : -1;
}

static void ForceResult(Encuentro& encuentro, bool wins, bool selecciones) {
    const int own = wins ? 3 : selecciones ? 0 : 1;
    const int other = wins ? 0 : selecciones ? 1 : 3;
    if (encuentro.PlayerIsLocal())
        encuentro.SetResultado(own, other);
    else
        encuentro.SetResultado(other, own);
}

void CompeticionBase::SimularJornada(const Jornada& jornada) {
    const FootballWorld& world = FootballWorld::Current();
    const PlayerSide side = world.Career().Side();
    const bool isForced = (side.winMatch || side.loseMatch) && JugadorParticipa();
    for (const auto& encuentro : jornada) {
        if (isForced && encuentro->Plays(GetPlayerTeam())) {
            ForceResult(*encuentro, side.winMatch, IsCompeticionSelecciones());
            continue;
        }
        if (encuentro->EncuentroJugado()) continue;  // by the user
        const float home = static_cast<float>(world.GetEquipo(encuentro->EquipoLocalID()).Fuerza()) / 100 + 0.05F;
        const float away = static_cast<float>(world.GetEquipo(encuentro->EquipoVisitanteID()).Fuerza()) / 100;
        const auto [homeGoals, awayGoals] = Scores::CalculateResult(home, away);
        encuentro->SetResultado(homeGoals, awayGoals);
    }
}

void CompeticionBase::AdvanceJornada() {
    if (m_data.jornadaActual >= JornadasTotales())
        m_data.finalizada = true;
    else
        ++m_data.jornadaActual;
}

void CompeticionBase::Reset() {
    m_data.jornadaActual = 1;
    m_data.comenzada = m_data.finalizada = false;
    for (const Promociones* reglas : {&m_data.promocionesParaComenzar, &m_data.promocionesAlFinalizar})
        for (const auto& regla : *reglas) regla->SetCompletada(false);
}

// Those who go where the first one goes; those who go to another league, which is down; and between them the others.
PromotionColor CompeticionBase::GetPromotionColor(int posicion) const {
    const Promocion *first = PromocionDe(1), *regla = PromocionDe(posicion);
    if (!first || !regla) return PromotionColor::None;
    if (regla->DestinoID() == first->DestinoID()) return PromotionColor::FirstGroup;
    const CompeticionBase* destino = FootballWorld::Current().FindCompeticion(regla->DestinoID());
    return destino && destino->IsLiga() ? PromotionColor::ThirdGroup : PromotionColor::SecondGroup;
}

}  // namespace kickvane
