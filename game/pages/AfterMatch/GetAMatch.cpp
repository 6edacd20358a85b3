#include "game/pages/AfterMatch/GetAMatch.h"

#include <algorithm>
#include <vector>

#include "engine/core/Random.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/FaseGrupos.h"
#include "game/career/World/Liga.h"

namespace kickvane {

namespace {

using Fixture = std::shared_ptr<Encuentro>;

bool IsElsewhere(const Fixture& match, int side) { return match && match->EncuentroJugado() && !match->Plays(side); }

// Of a league or a group.
Fixture FromTable(const Calendario* calendar, const Clasificacion* table, int matchday, int side) {
    if (!calendar || !table) return nullptr;
    const Fixture ofRival = calendar->GetEncuentroEquipoJornada(table->GetRivalDirecto(side), matchday);
    if (IsElsewhere(ofRival, side)) return ofRival;
    const Jornada& matches = calendar->EncuentrosDe(matchday);
    const auto found = std::ranges::find_if(matches, [side](const Fixture& match) { return IsElsewhere(match, side); });
    return found == matches.end() ? nullptr : *found;
}

}  // namespace

Fixture GetAMatch(const CompeticionBase& competition) {
    const int side = competition.GetPlayerTeam();
    const int matchday =
        competition.CompeticionFinalizada() ? competition.JornadaActual() : competition.JornadaActual() - 1;
    if (const auto* league = dynamic_cast<const Liga*>(&competition))
        return FromTable(league->Calendario(), league->Clasificacion(), matchday, side);
    if (const auto* groups = dynamic_cast<const FaseGrupos*>(&competition)) {
        const int place = groups->BuscarGrupoDeEquipo(side);
        if (place < 0) return nullptr;
        const Grupo& group = groups->Grupos()[static_cast<std::size_t>(place)];
        return FromTable(group.Calendario(), group.Clasificacion(), matchday, side);
    }
    const auto* knockout = dynamic_cast<const FaseEliminatoria*>(&competition);
    if (!knockout || !knockout->Calendario()) return nullptr;
    Jornada ties = knockout->Calendario()->EncuentrosDe(std::max(matchday, 1));
    std::erase_if(ties, [side](const Fixture& match) { return !IsElsewhere(match, side); });
    return ties.empty() ? nullptr : engine::LooksRandom().Pick(ties);
}

}  // namespace kickvane
