#include "game/career/World/FootballWorld.h"

#include <stdexcept>

#include "engine/core/Text.h"

namespace kickvane {

static FootballWorld* s_current = nullptr;

FootballWorld::FootballWorld() : m_previous(std::exchange(s_current, this)) {}

FootballWorld::~FootballWorld() {
    for (FootballWorld** link = &s_current; *link; link = &(*link)->m_previous)
        if (*link == this) {
            *link = m_previous;
            break;
        }
}

FootballWorld& FootballWorld::Current() {
    if (!s_current) throw std::logic_error("there is no football world: make a FootballWorld or a DataManager first");
    return *s_current;
}

EquipoBase* FootballWorld::FindEquipo(int id) const {
    const auto* equipo = m_equipos->Find(id);
    return equipo ? equipo->get() : nullptr;
}

CompeticionBase* FootballWorld::FindCompeticion(int id) const {
    const auto* competicion = m_competiciones->Find(id);
    return competicion ? competicion->get() : nullptr;
}

EquipoBase& FootballWorld::GetEquipo(int id) const {
    if (EquipoBase* equipo = FindEquipo(id)) return *equipo;
    throw std::out_of_range(engine::format("the world has no team {}", id));
}

CompeticionBase& FootballWorld::GetCompeticion(int id) const {
    if (CompeticionBase* competicion = FindCompeticion(id)) return *competicion;
    throw std::out_of_range(engine::format("the world has no competition {}", id));
}

std::vector<std::shared_ptr<Equipo>> FootballWorld::FindTeamsByNation(int nacionID) const {
    std::vector<std::shared_ptr<Equipo>> found;
    for (const auto& [id, equipo] : *m_equipos)
        if (auto club = std::dynamic_pointer_cast<Equipo>(equipo); club && club->NacionID() == nacionID)
            found.push_back(std::move(club));
    return found;
}

void FootballWorld::SetEquipos(std::shared_ptr<EquipoMap> equipos) {
    m_equipos = std::move(equipos);
    for (const auto& [id, club] : m_teamsChallenge)
        if (!m_equipos->Has(id)) (*m_equipos)[id] = club;
}

void FootballWorld::Clear() {
    m_equipos->Clear();
    m_competiciones->Clear();
}

}  // namespace kickvane
