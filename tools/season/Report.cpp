#include "tools/season/Report.h"

#include <algorithm>
#include <map>
#include <ranges>
#include <vector>

#include "engine/core/Text.h"
#include "game/career/World/FaseEliminatoria.h"
#include "game/career/World/Liga.h"
#include "tools/season/Career.h"
#include "tools/season/Names.h"

using namespace kickvane;
using engine::format;

namespace {

// What the first division of one nation has seen.
struct League {
    int matches = 0, goals = 0, home = 0, draws = 0, goalless = 0;
    int unequal = 0, surprises = 0;  // matches of sides 10 or more apart, and those that the weaker one won
    int biggest = 0;
    int seasons = 0, championPoints = 0, lastPoints = 0;
    std::map<int, int> champions;  // club -> titles
    std::map<int, int> cupWinners;
    int favourites = 0;  // titles of the three strongest clubs
    std::map<std::string, int> scores;

    void Add(const Encuentro& match, const FootballWorld& world) {
        const int home_ = match.GolesLocal(), away = match.GolesVisitante();
        const int stronger =
            world.GetEquipo(match.EquipoLocalID()).Fuerza() - world.GetEquipo(match.EquipoVisitanteID()).Fuerza();
        ++matches;
        ++scores[format("{}:{}", home_, away)];
        goals += home_ + away;
        home += home_ > away;
        draws += home_ == away;
        goalless += home_ + away == 0;
        biggest = std::max(biggest, std::abs(home_ - away));
        if (std::abs(stronger) < 10) return;
        ++unequal;
        surprises += (home_ - away) * stronger < 0;
    }
    void Add(const Liga& league, const FootballWorld& world) {
        for (const Jornada& matchday : league.Calendario()->Encuentros())
            for (const auto& match : matchday) Add(*match, world);
        const auto& table = league.Clasificacion()->DatosClasificacion();
        ++seasons;
        championPoints += table.front().Puntos;
        lastPoints += table.back().Puntos;
        const int champion = table.front().EquipoID;
        ++champions[champion];
        favourites += std::ranges::count_if(table, [&](const DatosClasificacion& row) {
                          return world.GetEquipo(row.EquipoID).Fuerza() > world.GetEquipo(champion).Fuerza();
                      }) < 3;
    }
    std::string Text(const std::string& name) const {
        const auto percent = [](int part, int whole) { return whole ? 100.0 * part / whole : 0; };
        const int most =
            std::ranges::max_element(champions, {}, [](const auto& entry) { return entry.second; })->second;
        return format(
            "{:<16}{:>6.2f}{:>6.0f}{:>6.0f}{:>6.0f}{:>6.0f}{:>10.0f}{:>9}{:>10.0f}{:>6.0f}{:>11}{:>9}{:>12.0f}{:>8}\n",
            name, double(goals) / matches, percent(home, matches), percent(draws, matches),
            percent(matches - home - draws, matches), percent(goalless, matches), percent(surprises, unequal), biggest,
            double(championPoints) / seasons, double(lastPoints) / seasons, champions.size(), most,
            percent(favourites, seasons), cupWinners.size());
    }
};

// The strongest clubs of the ten largest first divisions.
std::vector<int> Favourites(const FootballWorld& world) {
    struct Candidate {
        std::size_t clubs;
        int strength, id;
        auto operator<=>(const Candidate&) const = default;
    };
    std::vector<Candidate> candidates;
    for (const auto& [id, competition] : world.Competiciones()) {
        const auto* league = dynamic_cast<const Liga*>(competition.get());
        if (!league || league->Division() != 1) continue;
        Candidate best{};
        for (int club : league->EquiposCompeticion())
            best = std::max(best, {league->EquiposCompeticion().size(), world.GetEquipo(club).Fuerza(), club});
        candidates.push_back(best);
    }
    std::ranges::sort(candidates, std::greater{});
    std::vector<int> clubs;
    for (const Candidate& candidate : candidates | std::views::take(10)) clubs.push_back(candidate.id);
    return clubs;
}

// What of 100 matches ended so, the commonest first.
std::string Shares(const std::map<std::string, int>& scores) {
    int matches = 0;
    std::vector<std::pair<int, std::string>> sorted;
    for (const auto& [score, count] : scores) {
        matches += count;
        sorted.emplace_back(count, score);
    }
    std::ranges::sort(sorted, std::greater{});
    std::string text = "\nof 100 matches end";
    for (const auto& [count, score] : sorted)
        if (100 * count > matches) text += format("  {} {:.1f}", score, 100.0 * count / matches);
    return text + "\n";
}

}  // namespace

std::string Report(unsigned seed, int seasons) {
    std::string text = format(
        "{} seasons in the ten largest first divisions\n\n"
        "{:<16}{:>6}{:>6}{:>6}{:>6}{:>6}{:>10}{:>9}{:>10}{:>6}{:>11}{:>9}{:>12}{:>8}\n"
        "{:<16}{:>6}{:>6}{:>6}{:>6}{:>6}{:>10}{:>9}{:>10}{:>6}{:>11}{:>9}{:>12}{:>8}\n",
        seasons, "", "goals", "home", "draw", "away", "0:0", "surprise", "biggest", "points of", "", "different",
        "most", "titles of", "cup", "", "/game", "%", "%", "%", "%", "%", "win", "champion", "last", "champions",
        "titles", "top three %", "winners");
    std::map<std::string, int> scores;
    for (int club : Favourites(Career(seed).World())) {
        Career career(seed);
        career.Begin(club);
        League league;
        career.onSeasonEnd = [&] {
            league.Add(*career.Season().GetFirstDivision(), career.World());
            for (const auto& [id, competition] : career.Season().CompeticionesTemporada())
                if (const auto* final = dynamic_cast<const FaseEliminatoria*>(competition.get());
                    final && competition->TipoCompeticion() == TipoCompeticion::FaseEliminatoriaNacional &&
                    final->GetNextPhase() < 0 && !final->EquiposClasificados().empty())
                    ++league.cupWinners[final->EquiposClasificados().front()];
        };
        career.PlayTo(seasons, 65);
        text += league.Text(TeamName(dynamic_cast<const Equipo&>(career.World().GetEquipo(club)).NacionID()));
        for (const auto& [score, count] : league.scores) scores[score] += count;
    }
    return text + Shares(scores);
}
