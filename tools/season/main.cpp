#include <filesystem>
#include <fstream>
#include <iostream>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "engine/storage/Content.h"
#include "engine/storage/Files.h"
#include "game/career/Match/DifficultyMNG.h"
#include "tools/season/Career.h"
#include "tools/season/Names.h"
#include "tools/season/Print.h"
#include "tools/season/Report.h"

using namespace kickvane;

static constexpr const char* Usage = R"(Follows the football world's seasons in the terminal.

  season list                    the competitions of the season
  season table [COMPETITION]     tables, groups and matches: "table england league", "table european crown"
  season calendar TEAM           a team's matches
  season history TEAM            where a team finished, year by year
  season results                 everything that was played
  season report                  how believable many seasons look

  --club NAME     whose world is played (its nation's leagues, its continent's cups); Manchester Wayfarers
  --year N        plays on to this year; 1, and 30 for history and report
  --week N        stops in this week; the end
  --seed N        another course of events; 1
  --save FOLDER   reads the season of a player's data folder instead
)";

struct Options {
    std::string command, name, club = "Manchester Wayfarers", save;
    int year = 0, week = 65;
    unsigned seed = 1;
};

static bool Read(int count, char** arguments, Options& options) {
    for (int i = 1; i < count; ++i) {
        const std::string argument = arguments[i];
        if (argument.starts_with("--")) {
            if (++i == count) return false;
            const std::string value = arguments[i];
            if (argument == "--club")
                options.club = value;
            else if (argument == "--year")
                options.year = engine::ToInt(value);
            else if (argument == "--week")
                options.week = engine::ToInt(value);
            else if (argument == "--seed")
                options.seed = static_cast<unsigned>(engine::ToInt(value));
            else if (argument == "--save")
                options.save = value;
            else
                return false;
        } else if (options.command.empty()) {
            options.command = argument;
        } else {
            options.name += (options.name.empty() ? "" : " ") + argument;
        }
    }
    return !options.command.empty();
}

// The first national team with the name, or else club; 0 for none.
static int FindTeam(const FootballWorld& world, const std::string& name, bool clubsOnly = false) {
    for (const auto& [id, team] : world.Equipos())
        if (Matches(TeamName(id), name) && !(clubsOnly && team->IsNation())) return id;
    return 0;
}

static std::string History(Career& career, int team, int years) {
    std::string text = TeamName(team) + "\n";
    career.onSeasonEnd = [&] { text += YearOf(career.Season(), team); };
    career.PlayTo(years, 65);
    return text;
}

static int Run(const Options& options) {
    const bool longRun = options.command == "history" || options.command == "report";
    const int year = options.year > 0 ? options.year : longRun ? 30 : 1;
    if (options.command == "report") {
        std::cout << Report(options.seed, year);
        return 0;
    }
    Career career(options.seed);
    const int team = options.command == "history" ? FindTeam(career.World(), options.name) : 0;
    const int club =
        team && !career.World().GetEquipo(team).IsNation() ? team : FindTeam(career.World(), options.club, true);
    if (!options.save.empty()) {
        if (!career.Read(options.save)) {
            std::cerr << "There is no season in " << options.save << "\n";
            return 1;
        }
    } else {
        if (club == 0 || (options.command == "history" && team == 0)) {
            std::cerr << "No team is named so.\n";
            return 1;
        }
        career.Begin(club);
    }
    if (options.command == "history") {
        std::cout << History(career, team, year);
        return 0;
    }
    if (options.command == "results" && options.save.empty()) {
        career.onSeasonEnd = [&] { std::cout << WholeSeason(career.Season()); };
        career.PlayTo(year, 65);
        return 0;
    }
    if (options.save.empty()) career.PlayTo(year, options.week);
    if (options.command == "results") {
        std::cout << WholeSeason(career.Season());
    } else if (options.command == "list") {
        std::cout << Competitions(career.Season());
    } else if (options.command == "calendar") {
        const int team = FindTeam(career.World(), options.name.empty() ? options.club : options.name);
        std::cout << Calendar(career.Season(), team);
    } else if (options.command == "table") {
        for (int id : career.Season().CompeticionesVisibles()) {
            CompeticionBase& competition = career.World().GetCompeticion(id);
            if (options.name.empty() ? competition.IsLiga() : Matches(Title(competition), options.name))
                std::cout << Phase(competition) << "\n";
        }
    } else {
        std::cerr << Usage;
        return 2;
    }
    return 0;
}

int main(int count, char** arguments) {
    engine::SetLogEcho(false);
    engine::SetLogListener([](engine::LogLevel level, const std::string& text) {
        if (level >= engine::LogLevel::Warning) std::cerr << engine::LogPrefix(level) << text << "\n";
    });
    // The content lies beside the sources that this program was built from.
    engine::Content::MountFolder(CONTENT_FOLDER);
    engine::InstantiateLasting(DifficultyMNG::Template);
    Options options;
    if (!Read(count, arguments, options)) {
        std::cerr << Usage;
        return 2;
    }
    // The player's own careers are his, and a running game holds them.
    std::string folder = (std::filesystem::temp_directory_path() / "kickvane-season-XXXXXX").string();
    if (!mkdtemp(folder.data())) return 1;
    engine::Files::SetDataFolder(folder);
    const int result = Run(options);
    std::filesystem::remove_all(folder);
    return result;
}
