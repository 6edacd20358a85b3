#include "tools/season/Print.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/FaseGrupos.h"
#include "game/career/World/Liga.h"
#include "game/system/Basics/Contains.h"
#include "tools/season/Names.h"

using namespace kickvane;
using engine::format;

// To a width in a terminal, where Chinese characters take two places.
static std::string Padded(std::string text, int width) {
    for (char32_t character : engine::CodePoints(text)) width -= character < 0x2E80 ? 1 : 2;
    return text.append(static_cast<std::size_t>(std::max(width, 0)), ' ');
}

static std::string Score(const Encuentro& match) {
    return match.EncuentroJugado() ? format("{}:{}", match.GolesLocal(), match.GolesVisitante()) : " : ";
}

static std::string State(const CompeticionBase& competition) {
    if (!competition.CompeticionComenzada()) return format("starts in week {}", competition.SemanaInicio());
    if (competition.CompeticionFinalizada()) return "over";
    return format("matchday {} of {}", competition.JornadaActual(), competition.JornadasTotales());
}

// The table, and behind each row that team's results at home, in the order of the table.
static std::string Table(const Clasificacion& table, const Calendario* results, CompeticionBase& competition) {
    std::string text;
    int position = 0;
    for (const DatosClasificacion& row : table.DatosClasificacion()) {
        static constexpr const char* Marks[] = {"^", "+", "v", " "};
        const char* mark = Marks[static_cast<int>(competition.GetPromotionColor(++position))];
        text += format("{:>3} {} {}{:>3}{:>4}{:>4}{:>4}{:>5}:{:<3}{:>4}", position, mark,
                       Padded(TeamName(row.EquipoID), 30), row.PartidosJugados, row.PartidosGanados,
                       row.PartidosEmpatados, row.PartidosPerdidos, row.GolesFavor, row.GolesContra, row.Puntos);
        if (results) text += "  ";
        if (results)
            for (const DatosClasificacion& other : table.DatosClasificacion()) {
                std::string scores;
                for (const auto& match : results->GetEncuentrosEntreEquipos(row.EquipoID, other.EquipoID))
                    if (match->EquipoLocalID() == row.EquipoID) scores = Score(*match);
                text += format(" {:>3}", row.EquipoID == other.EquipoID ? "-" : scores);
            }
        text += "\n";
    }
    return text;
}

static std::string Ties(const FaseEliminatoria& phase) {
    std::string text;
    if (!phase.Calendario()) return text;
    const Jornada &first = phase.Calendario()->EncuentrosDe(1), &second = phase.Calendario()->EncuentrosDe(2);
    for (std::size_t i = 0; i < first.size(); ++i) {
        const int home = first[i]->EquipoLocalID(), away = first[i]->EquipoVisitanteID();
        const auto marked = [&](int team) {
            return (Contains(phase.EquiposClasificados(), team) ? "* " : "  ") + TeamName(team);
        };
        text += format(
            "    {} {}  {}{}\n", Padded(marked(home), 32), Padded(marked(away), 32), Score(*first[i]),
            i < second.size()
                ? format("  {}:{}", second[i]->EncuentroJugado() ? std::to_string(second[i]->GolesVisitante()) : " ",
                         second[i]->EncuentroJugado() ? std::to_string(second[i]->GolesLocal()) : " ")
                : "");
    }
    return text;
}

std::string Phase(CompeticionBase& competition, bool withResults) {
    std::string text = format("{} ({})\n", Title(competition), State(competition));
    if (const auto* league = dynamic_cast<Liga*>(&competition)) {
        if (league->Clasificacion())
            text += Table(*league->Clasificacion(), withResults ? league->Calendario() : nullptr, competition);
    } else if (const auto* knockout = dynamic_cast<FaseEliminatoria*>(&competition)) {
        text += Ties(*knockout);
    } else if (const auto* groups = dynamic_cast<FaseGrupos*>(&competition)) {
        char letter = 'A';
        for (const Grupo& group : groups->Grupos())
            if (group.Clasificacion())
                text += format("  Group {}\n", letter++) +
                        Table(*group.Clasificacion(), withResults ? group.Calendario() : nullptr, competition);
    }
    return text;
}

std::string Competitions(const Temporada& season) {
    std::string text;
    for (const auto& [nameID, group] : season.CompetitionGroups()) {
        text += CompetitionName(**season.CompeticionesTemporada().Find(group->CompetitionPhases()[0])) + "\n";
        for (int id : group->CompetitionPhases()) {
            const CompeticionBase& phase = **season.CompeticionesTemporada().Find(id);
            text += format("  {:>6}  {} {:>4} teams, {}\n", id, Padded(Text(format("K_{}", phase.PhaseInfo())), 20),
                           phase.EquiposCompeticion().size(), State(phase));
        }
    }
    return text;
}

template <typename Visit>
static void ForEachCalendar(const CompeticionBase& competition, Visit visit) {
    if (const auto* league = dynamic_cast<const Liga*>(&competition)) {
        if (league->Calendario()) visit(*league->Calendario());
    } else if (const auto* knockout = dynamic_cast<const FaseEliminatoria*>(&competition)) {
        if (knockout->Calendario()) visit(*knockout->Calendario());
    } else if (const auto* groups = dynamic_cast<const FaseGrupos*>(&competition)) {
        for (const Grupo& group : groups->Grupos())
            if (group.Calendario()) visit(*group.Calendario());
    }
}

std::string Calendar(const Temporada& season, int team) {
    std::map<int, std::string> weeks;
    for (const auto& [id, competition] : season.CompeticionesTemporada())
        if (competition->SeJuegaEn(season.AñoActual()))
            ForEachCalendar(*competition, [&](const Calendario& calendar) {
                for (int day = 1; day <= calendar.JornadasTotales(); ++day)
                    if (const auto match = calendar.GetEncuentroEquipoJornada(team, day)) {
                        const int week = competition->SemanaInicio() + day - 1;
                        weeks[week] += format(
                            "week {:>2}  {} {} {}  {}\n", week, Padded(TeamName(match->EquipoLocalID()), 30),
                            Padded(TeamName(match->EquipoVisitanteID()), 30), Score(*match), Title(*competition));
                    }
            });
    std::string text = format("{}, year {}\n", TeamName(team), season.AñoActual());
    for (const auto& [week, matches] : weeks) text += matches;
    return text;
}

std::string YearOf(const Temporada& season, int team) {
    std::string text;
    for (const auto& [nameID, group] : season.CompetitionGroups()) {
        const CompeticionBase* last = nullptr;
        for (int id : group->CompetitionPhases())
            if (const auto& phase = *season.CompeticionesTemporada().Find(id); phase->Participa(team))
                last = phase.get();
        if (!last) continue;
        text += text.empty() ? "" : "; ";
        if (const auto* league = dynamic_cast<const Liga*>(last)) {
            const int position = league->Clasificacion()->GetClasificationPosition(team);
            text +=
                format("{}. of the {} with {} points", position, Text(format("K_{}", league->PhaseInfo())),
                       league->Clasificacion()->DatosClasificacion()[static_cast<std::size_t>(position - 1)].Puntos);
            continue;
        }
        const auto* knockout = dynamic_cast<const FaseEliminatoria*>(last);
        const bool won =
            knockout && last->ID() == group->GetLastPhaseID() && Contains(knockout->EquiposClasificados(), team);
        text += Text(format("K_{}", nameID)) + (won ? " won" : ": " + Text(format("K_{}", last->PhaseInfo())));
    }
    return format("year {:>2}  {}\n", season.AñoActual(), text);
}

std::string WholeSeason(const Temporada& season) {
    std::string text = format("===== Year {}\n", season.AñoActual());
    for (const auto& [id, competition] : season.CompeticionesTemporada()) {
        if (!competition->CompeticionComenzada() || !competition->SeJuegaEn(season.AñoActual())) continue;
        text += "\n" + Phase(*competition, true);
    }
    return text;
}
