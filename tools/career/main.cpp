// Lives a career in the game's own code and prints how it goes.
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <memory>
#include <set>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/World/OvValues.h"
#include "tools/career/Life.h"

using namespace kickvane;

namespace {

constexpr const char* Usage =
    "career [--matches N] [--seasons N | --days N] [--seed N] [--rewinds N] [--commonest N] [--restart N] [--keep "
    "NAME]\n"
    "    --matches N   matches that he would like to play a day (3)\n"
    "    --seasons N   ends with this season (5)\n"
    "    --days N      ends after so many days instead\n"
    "    --profile 1   between matches he follows the scripted profile, not his own habits\n"
    "    --seed N      other luck\n"
    "    --rewinds N   failed plays that he tries again in a match (1, for a video)\n"
    "    --commonest N lists so many of the texts and plays that came most often (4)\n"
    "    --restart N   kills the game every N days, starts it again, and compares\n"
    "    --keep NAME   scripts can start with the morning of his last match: start data=NAME\n";

// What must hold at every moment of a career.
std::string FindFault() {
    const PlayerMNG& player = PlayerMNG::Required();
    if (player.Coins() < 0 || player.Gems() < 0) return "a balance is negative";
    if (player.EnergyPieces() < 0 || player.EnergyPieces() > PlayerMNG::MaxEnergyPieces)
        return "energy is out of bounds";
    if (player.Level() < 1 || player.Level() > 20 || player.Experience() < 0)
        return "level or experience is out of bounds";
    return {};
}

// Any that would take a beginner; its country is his.
int FirstClub() {
    std::vector<int> clubs;
    for (const auto& [id, team] : DataManager::Required().Equipos())
        if (!team->IsNation() && team->GetLeague() && team->Fuerza() >= OvValues::MIN_INIT_TEAM_POWER &&
            team->Fuerza() <= OvValues::MAX_INIT_TEAM_POWER)
            clubs.push_back(id);
    return engine::Random::Pick(clubs);
}

void PrintShares(const char* title, const std::map<std::string, int>& money) {
    double total = 0;
    for (const auto& [reason, coins] : money) total += coins;
    std::printf("%s:", title);
    for (const auto& [reason, coins] : money)
        std::printf("  %s %.0f %%", reason.c_str(), 100 * coins / std::max(1.0, total));
    std::printf("\n");
}

void PrintMessages(const std::vector<std::string>& told) {
    std::map<std::string, int> counts, repeats;
    for (std::size_t i = 0; i < told.size(); ++i) {
        ++counts[told[i]];
        if (i > 0 && told[i] == told[i - 1]) ++repeats[told[i]];
    }
    std::printf("%zu messages; twice in a row in brackets:", told.size());
    for (const auto& [kind, count] : counts) {
        std::printf("  %s %d", kind.c_str(), count);
        if (repeats[kind]) std::printf(" (%d)", repeats[kind]);
    }
    std::printf("\n");
}

void PrintScores(const std::map<std::string, int>& scores, int matches) {
    std::printf("scores of 100 matches:");
    for (const auto& [score, count] : scores)
        if (100 * count >= matches) std::printf("  %s %d", score.c_str(), 100 * count / matches);
    std::printf("\n");
}

}  // namespace

int main(int count, char** arguments) {
    Habits habits;
    int seasons = 5, days = 0, restart = 0, commonest = 4;
    unsigned seed = 1;
    std::string kept;
    for (int i = 1; i < count; i += 2) {
        const int value = i + 1 < count ? engine::ToInt(arguments[i + 1], -1) : -1;
        const std::string_view option = arguments[i];
        if (option == "--keep" && i + 1 < count) {
            kept = CONTENT_FOLDER "/../build/careers/" + std::string(arguments[i + 1]);
            continue;
        }
        if (option == "--rewinds" && value >= 0) {
            habits.rewinds = value;
            continue;
        }
        if (value < 1) return std::fputs(Usage, stderr), 2;
        if (option == "--matches")
            habits.matchesADay = value;
        else if (option == "--profile")
            habits.followsProfile = true;
        else if (option == "--seasons")
            seasons = value;
        else if (option == "--days")
            days = value;
        else if (option == "--seed")
            seed = static_cast<unsigned>(value);
        else if (option == "--commonest")
            commonest = value;
        else if (option == "--restart")
            restart = value;
        else
            return std::fputs(Usage, stderr), 2;
    }

    int complaints = 0;
    engine::SetLogEcho(false);
    engine::SetLogListener([&](engine::LogLevel level, const std::string& text) {
        if (level >= engine::LogLevel::Warning && ++complaints <= 20) std::printf("! %s\n", text.c_str());
    });
    const std::string folder =
        std::filesystem::temp_directory_path() / engine::format("kickvane-career-{}", ::getpid());
    engine::Files::Remove(folder);
    engine::Files::SetDataFolder(folder);
    {
        const auto start = [](unsigned luck, engine::DateTime now) {
            auto made = std::make_unique<CareerGame>(CONTENT_FOLDER, luck, now);
            engine::Content::MountFolder(PACKED_FOLDER);
            return made;
        };
        auto game = start(seed, engine::DateTime::Of(2026, 3, 2, 12));
        game->NewCareer("Alex", FirstClub());
        Life life(habits, seed);
        life.Enter();
        std::printf("%s\n", Life::Head().c_str());
        const std::set<int> shown{1, 2, 4, 7, 14, 21, 30, 45, 60, 90, 120, 150, 180, 210, 240, 270, 300, 330, 365};
        while (days ? life.day < days : life.seasons < seasons) {
            const int season = life.seasons;
            if (!kept.empty() && !CompetitionManager::Required().TemporadaActual()->TemporadaJugadorFinalizada()) {
                engine::Settings::Save();
                std::filesystem::remove_all(kept);
                engine::Files::Settle();
                std::filesystem::copy(folder, kept, std::filesystem::copy_options::recursive);
            }
            life.LiveADay();
            if (const std::string fault = FindFault(); !fault.empty()) {
                std::printf("%s\nday %d: %s\n", life.Row().c_str(), life.day, fault.c_str());
                return 1;
            }
            if (restart && life.day % restart == 0) {
                const std::string before = life.Row();
                const engine::DateTime now = engine::Clock::Now();
                game.reset();
                game = start(seed + static_cast<unsigned>(life.day), now);
                game->LoadCareer();
                life.Enter();
                if (life.Row() != before) {
                    std::printf("%s\n%s\nday %d: the career is another one after a restart\n", before.c_str(),
                                life.Row().c_str(), life.day);
                    return 1;
                }
            }
            if (shown.contains(life.day) || life.seasons > season) std::printf("%s\n", life.Row().c_str());
            std::fflush(stdout);
        }
        PrintShares("earned by", life.earnedBy);
        PrintShares("spent on", life.spentOn);
        PrintMessages(life.told);
        life.repeats.Print(commonest);
        PrintScores(life.scores, life.matches);
        std::printf(
            "%d matches: %d won, %d drawn, %d from the bench, %d tactics played; too tired or not called for %d\n",
            life.matches, life.wins, life.draws, life.benched, life.tactics, life.missed);
        const auto& nation = DataManager::Required().GetEquipo(PlayerMNG::Required().NacionID());
        std::printf("seasons of his first trophy %d, continental match %d, cap %d (%s, strength %d); 0 is never\n",
                    life.firstTrophy, life.firstContinental, life.firstCap, nation.ShownName().c_str(),
                    nation.Fuerza());
    }
    engine::SetLogListener({});
    engine::Files::Remove(folder);
    if (complaints) std::printf("%d warnings\n", complaints);
    return complaints ? 1 : 0;
}
