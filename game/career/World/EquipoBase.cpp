#include "game/career/World/EquipoBase.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/ui/Localization.h"
#include "game/career/World/Equipo.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/Liga.h"
#include "game/career/World/Nacion.h"

namespace kickvane {

void EquipoBase::ChangeCompeticion(int fromID, int toID) {
    std::vector<int>& ids = m_data.competicionesID;
    if (const auto place = std::ranges::find(ids, fromID); place != ids.end()) ids.erase(place);
    ids.push_back(toID);
}

const std::string& EquipoBase::ShownName() const {
    if (IsNation()) return engine::Localized(engine::ToUpperAscii(m_data.nombre));
    const std::string key = "K_CLUB_" + std::to_string(m_data.id);
    return engine::Localization::Has(key) ? engine::Localized(key) : m_data.nombre;
}

Liga* EquipoBase::GetLeague() const {
    for (int id : m_data.competicionesID)
        if (CompeticionBase* competicion = FootballWorld::Current().FindCompeticion(id);
            competicion && competicion->IsLiga())
            return static_cast<Liga*>(competicion);
    return nullptr;
}

int EquipoBase::EvaluateStarsByStrength(int fuerza) {
    static constexpr int Steps[] = {35, 45, 50, 60, 65, 75, 85, 91};
    return 2 + static_cast<int>(std::ranges::upper_bound(Steps, fuerza) - std::begin(Steps));
}

std::string EquipoBase::Describe(std::string_view kind) const {
    return engine::format("[{}: ID = {}, Nombre = {}, TLA = {}, Fuerza = {}, Equipacion = {}", kind, m_data.id,
                          m_data.nombre, m_data.tla, m_data.fuerza, static_cast<int>(m_data.tipoEquipacion));
}

int Equipo::ContinenteID() const { return FootballWorld::Current().GetEquipo(m_nacionID).ContinenteID(); }

std::string Equipo::ToString() const { return Describe("Equipo") + engine::format(", NacionID = {}]", m_nacionID); }

std::string Nacion::ToString() const {
    return Describe("Nacion") + engine::format(", Nacionalidad = {}, ContinenteID = {}, ISOCode = {}]", m_nacionalidad,
                                               m_continenteID, m_isoCode);
}

}  // namespace kickvane
