#include "game/career/World/TeamNames.h"

#include "engine/core/Text.h"
#include "engine/ui/Localization.h"
#include "game/career/World/EquipoBase.h"
#include "game/career/World/FootballWorld.h"

namespace kickvane {

using engine::Localization;

std::string TeamNames::OfClub(int id) {
    const std::string key = "K_CLUB_" + std::to_string(id);
    if (Localization::Has(key)) return Localization::Get(key);
    return FootballWorld::Current().AllEquiposNames().Get(id);
}

std::string TeamNames::OfStored(const std::string& name) {
    if (Localization::Has(name)) return Localization::Get(name);
    for (const auto& [id, club] : FootballWorld::Current().AllEquiposNames())
        if (club == name) return OfClub(id);
    for (const auto& [id, team] : FootballWorld::Current().Equipos())
        if (team->IsNation() && team->Nombre() == name) return team->ShownName();
    return name;
}

std::string TeamNames::InText(const EquipoBase& team) {
    return team.IsNation() ? Localization::Get("K_InText_" + engine::ToUpperAscii(team.Nombre())) : team.ShownName();
}

}  // namespace kickvane
