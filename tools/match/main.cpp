// Plays matches of a career without pictures, checks their scores against what was decided before kick-off, and prints
// how they go.
#include <cstdio>
#include <map>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "game/CompetitionSystem/Encuentro.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Training/HabilidadesMNG.h"
#include "tools/career/CareerGame.h"
#include "tools/career/QuickMatch.h"

using namespace kickvane;

namespace {

// The sums are doubles and the counts whole numbers; Print divides both by the number of matches.
// The map counts matches by whole rating.
struct Totals {
    int matches = 0, won = 0, drawn = 0, extraTime = 0, shootOuts = 0, asSubstitute = 0, takenOff = 0, lostGoals = 0;
    double own = 0, rival = 0, goals = 0, assists = 0, passes = 0, chances = 0, rating = 0, experience = 0;
    std::map<int, int> ratings;
};

// What must hold for every match, whatever the user makes of his chances.
std::string FindFault(const PartidoMNG& match, Totals& totals, bool longer) {
    if (!match.getCurrentEncuentro()->EncuentroJugado()) return "the fixture doesn't count as played";
    // Unnumbered rules aside, a draw is a fault only where the match stands alone.
    if (match.iTypeMatch == PartidoMNG::SingleMatch && match.GetGoalsDifference() == 0)
        return "a cup match has no winner";
    if (match.getCalificacion() < 1 || match.getCalificacion() > 10) return "the rating is out of bounds";
    // Extra time and shoot-outs can bring goals beyond the plan, so the scores are compared only
    // without them.
    if (longer) return {};  // than planned
    const auto [planned, rival] = match.PlannedScore();
    const int byPlays = match.getPlayerGoles() + match.getPlayerAsist(), own = match.GetPlayerTeamGoals();
    // His goals and assists come on top of the plan, and a negative plan counts as none. With 2
    // planned, one goal and one assist, his side may have 2 to 4.
    if (own > std::max(planned, 0) + byPlays || own < byPlays) return "his side has other goals than it may have";
    const int missing = rival - match.GetRivalTeamGoals();
    // The minute in which he comes on or goes off has no room for anything else.
    const bool substitution = match.iMinutePlayerOn != 0;
    // The flag counts as 0 or 1, so one goal may be missing with a substitution and none without.
    // A rival planned for 3 may end with 2 only if he came on or went off.
    if (missing < 0 || missing > substitution) return engine::format("the rival was to score {}", rival);
    // Added only when the match has passed every test above.
    totals.lostGoals += missing;
    return {};
}

void Count(const PartidoMNG& match, Totals& totals) {
    const int lead = match.GetGoalsDifference();
    ++totals.matches;
    totals.won += lead > 0;
    totals.drawn += lead == 0;
    // The sign tells the two apart: above zero he came on, below zero he went off, and zero is
    // neither.
    totals.asSubstitute += match.iMinutePlayerOn > 0;
    totals.takenOff += match.iMinutePlayerOn < 0;
    totals.own += match.GetPlayerTeamGoals();
    totals.rival += match.GetRivalTeamGoals();
    totals.goals += match.getPlayerGoles();
    totals.assists += match.getPlayerAsist();
    totals.passes += match.getPlayerPases();
    totals.chances += match.getPlayerOportunity();
    totals.rating += static_cast<double>(match.getCalificacion());
    totals.experience += match.getExperiencia();
    // The fraction is cut off, so 7.9 is counted under 7.
    ++totals.ratings[static_cast<int>(match.getCalificacion())];
}

void Print(const Totals& totals) {
    // At least 1, so that no matches don't divide by zero, and a double, so that the shares keep
    // their fractions.
    const double n = std::max(1, totals.matches);
    std::printf("%d matches: %.0f %% won, %.0f %% drawn; %.2f goals against %.2f\n", totals.matches,
                100 * totals.won / n, 100 * totals.drawn / n, totals.own / n, totals.rival / n);
    std::printf(
        "extra time in %d, shoot-outs in %d; substitute in %d, taken off in %d; rival goals lost to these: %d\n",
        totals.extraTime, totals.shootOuts, totals.asSubstitute, totals.takenOff, totals.lostGoals);
    std::printf("a match of his: %.1f chances, %.2f goals, %.2f assists, %.2f passes, rating %.1f, experience %.1f\n",
                totals.chances / n, totals.goals / n, totals.assists / n, totals.passes / n, totals.rating / n,
                totals.experience / n);
    std::printf("ratings:");
    for (const auto& [rating, count] : totals.ratings) std::printf("  %d: %.0f %%", rating, 100 * count / n);
    std::printf("\n");
}

}  // namespace

int main(int count, char** arguments) try {
    const int wanted = count > 1 ? engine::ToInt(arguments[1], 0) : 1000;
    const int seed = count > 2 ? engine::ToInt(arguments[2], 1) : 1;
    // The comma prints the usage and then returns 2, a status apart from the 1 of a failed run.
    if (wanted < 1) return std::fputs("matches [HOW_MANY [SEED]]\n", stderr), 2;

    int complaints = 0;
    engine::SetLogEcho(false);
    engine::SetLogListener([&](engine::LogLevel level, const std::string& text) {
        // The count goes up for every warning or worse, but only the first 20 are printed.
        if (level >= engine::LogLevel::Warning && ++complaints <= 20) std::printf("! %s\n", text.c_str());
    });
    // Each seed has a folder of its own. It is emptied before the start, so that no career from an
    // earlier run is picked up.
    const std::string folder = "/tmp/kickvane-matches-" + std::to_string(seed);
    engine::Files::Remove(folder);
    engine::Files::SetDataFolder(folder);
    Totals totals;
    {
        // The inner block ends the game before the listener and its folder are taken away below.
        CareerGame game(HOME_FOLDER, static_cast<unsigned>(seed));
        int club = 1;
        // The last fitting club in the map's order wins; club 1 stays if there is none.
        for (const auto& [id, team] : DataManager::Required().Equipos())
            if (!team->IsNation() && team->GetLeague() && team->Fuerza() == 60) club = id;
        game.NewCareer("Alex", club);
        PartidoMNG& match = PartidoMNG::Required();
        bool extraTime = false, shootOut = false;
        // Added once for the whole run. Both set local flags, which are cleared before each match.
        match.OnExtraTimeHalfCallback.Add([&] { extraTime = true; });
        match.OnExtraTimePenaltiesCallback.Add([&] { shootOut = true; });
        // One complaint in the log ends the run after the match that brought it.
        while (totals.matches < wanted && complaints == 0) {
            PlayerMNG& player = PlayerMNG::Required();
            player.AddEnergyPieces(PlayerMNG::MaxEnergyPieces);
            // Matches count from 0 here, so these are 4, 9, 14 and so on.
            player.SetForzarSustituto(totals.matches % 5 == 4);
            // Spreads levels 1 to 20 over the run. With 1000 matches, the first 50 are at level 1
            // and the last, 1 + 19980 / 1000, at 20. The skills below follow at twice the level.
            player.SetLevel(1 + totals.matches * 20 / wanted);
            for (const auto& [skill, name] : FourSkills)
                HabilidadesMNG::Required().SetHability(skill, static_cast<float>(2 * player.Level()));
            // Has to come before the match, so that the run can go on over several seasons.
            if (CompetitionManager::Required().TemporadaActual()->TemporadaJugadorFinalizada())
                CompetitionManager::Required().StartNextSeason();
            extraTime = shootOut = false;
            match.DEBUG_PENALTIES = totals.matches % 10 == 7;  // cups bring few of them
            if (!QuickMatch::Play()) {
                std::printf("he can't play\n");
                return 1;
            }
            QuickMatch::Leave();
            // The match is read after it has been left, so leaving must keep its result. Nothing
            // is counted for a match with a fault, as the run ends here.
            if (const std::string fault = FindFault(match, totals, extraTime || shootOut); !fault.empty()) {
                std::printf("match %d, %s: %s\n", totals.matches + 1, match.getCurrentEncuentro()->ToString().c_str(),
                            fault.c_str());
                return 1;
            }
            Count(match, totals);
            totals.extraTime += extraTime;
            totals.shootOuts += shootOut;
        }
        Print(totals);
    }
    // The listener refers to a local variable, so it has to go before main returns.
    engine::SetLogListener({});
    // The returns inside the loop don't get here, so the files of a failed match stay until the
    // next run with the same seed.
    engine::Files::Remove(folder);
    return complaints ? 1 : 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
