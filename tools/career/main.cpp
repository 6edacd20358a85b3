// Lives a career in the game's own code and prints how it goes.
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <memory>
#include <optional>
#include <set>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Tunables/OvValues.h"
#include "game/system/Saving/GuideKeys.h"
#include "tools/career/Balance.h"
#include "tools/career/Life.h"

using namespace kickvane;

namespace {

constexpr const char* Usage =
    "career [--player KIND] [--matches N] [--seasons N | --days N] [--seed N] [--rewinds N] [--commonest N] [--diary "
    "N] [--restart N] [--keep "
    "NAME]\n"
    "    --matches N   matches that he would like to play a day (3)\n"
    "    --seasons N   ends with this season (5)\n"
    "    --days N      ends after so many days instead\n"
    "    --player KIND good, fair, bad, idle, only-trains or only-buys; before the options that change him\n"
    "    --profile 1   between matches he follows the scripted profile, not his own habits\n"
    "    --seed N      other luck\n"
    "    --rewinds N   failed plays that he tries again in a match (1, for a video)\n"
    "    --commonest N lists so many of the texts and plays that came most often (4)\n"
    "    --balance N   instead, how often good, fair, bad and idle players win, from so many seeds\n"
    "    --diary N     tells of his first N matches\n"
    "    --restart N   kills the game every N days, starts it again, and compares\n"
    "    --keep NAME   scripts can start with the morning of his last match: start data=NAME\n";

// What must hold at every moment of a career.
std::string FindFault() {
    const PlayerMNG& player = PlayerMNG::Required();
    if (player.Coins() < 0 || player.Gems() < 0) return "a balance is negative";
    if (player.EnergyPieces() < 0 || player.EnergyPieces() > PlayerMNG::MaxEnergyPieces)
        return "energy is out of bounds";
    if (player.Level() < 1 || player.Level() > OvValues::MAX_PLAYER_LEVEL || player.Experience() < 0)
        return "level or experience is out of bounds";
    return {};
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

struct Options {
    Habits habits;
    int seasons = 5, days = 0, restart = 0, commonest = 4, balance = 0, diary = 0;
    unsigned seed = 1;
    std::string kept;  // the folder for the morning of his last match; may be empty
};

std::optional<Options> ReadOptions(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; i += 2) {
        const std::string_view name = arguments[i], text = i + 1 < count ? arguments[i + 1] : "";
        const int value = engine::ToInt(text, -1);
        if (name == "--player" && PlayerNamed(text))
            options.habits = *PlayerNamed(text);
        else if (name == "--keep" && !text.empty())
            options.kept = HOME_FOLDER "/build/careers/" + std::string(text);
        else if (name == "--rewinds" && value >= 0)
            options.habits.rewinds = value;
        else if (value < 1)
            return {};
        else if (name == "--matches")
            options.habits.matchesADay = value;
        else if (name == "--profile")
            options.habits.followsProfile = true;
        else if (name == "--seasons")
            options.seasons = value;
        else if (name == "--days")
            options.days = value;
        else if (name == "--seed")
            options.seed = static_cast<unsigned>(value);
        else if (name == "--commonest")
            options.commonest = value;
        else if (name == "--diary")
            options.diary = value;
        else if (name == "--restart")
            options.restart = value;
        else if (name == "--balance")
            options.balance = value;
        else
            return {};
    }
    return options;
}

void Keep(const std::string& folder) {
    engine::Settings::SetInt(PlayerPrefKeys::TUTORIAL_SHOOT_SLIDER(), 1);  // his first match taught it
    engine::Settings::Save();
    std::filesystem::remove_all(folder);
    engine::Files::Settle();
    std::filesystem::create_directories(folder);  // with those above it
    std::filesystem::copy(engine::Files::DataFolder(), folder, std::filesystem::copy_options::recursive);
}

void PrintEnd(const Life& life, int commonest) {
    PrintShares("earned by", life.earnedBy);
    PrintShares("spent on", life.spentOn);
    PrintMessages(life.told);
    life.repeats.Print(commonest);
    PrintScores(life.scores, life.matches);
    std::printf("%d matches: %d won, %d drawn, %d from the bench, %d tactics played; too tired or not called for %d\n",
                life.matches, life.wins, life.draws, life.benched, life.tactics, life.missed);
    const auto& nation = DataManager::Required().GetEquipo(PlayerMNG::Required().NacionID());
    std::printf("seasons of his first trophy %d, continental match %d, cap %d (%s, strength %d); 0 is never\n",
                life.firstTrophy, life.firstContinental, life.firstCap, nation.ShownName().c_str(), nation.Fuerza());
}

// False when something was wrong, which it has told.
bool LiveCareer(const Options& options) {
    auto game = BeginCareer(options.seed);
    Life life(options.habits, options.seed);
    life.Enter();
    std::printf("%s\n", Life::Head().c_str());
    const std::set<int> shown{1, 2, 4, 7, 14, 21, 30, 45, 60, 90, 120, 150, 180, 210, 240, 270, 300, 330, 365};
    while (options.days ? life.day < options.days : life.seasons < options.seasons) {
        const int season = life.seasons;
        if (!options.kept.empty() && !CurrentSeason()->TemporadaJugadorFinalizada()) Keep(options.kept);
        life.LiveADay();
        if (const std::string fault = FindFault(); !fault.empty()) {
            std::printf("%s\nday %d: %s\n", life.Row().c_str(), life.day, fault.c_str());
            return false;
        }
        if (options.restart && life.day % options.restart == 0) {
            const std::string before = life.Row();
            const engine::DateTime now = engine::Clock::Now();
            game.reset();
            game = std::make_unique<CareerGame>(HOME_FOLDER, options.seed + static_cast<unsigned>(life.day), now);
            game->LoadCareer();
            life.Enter();
            if (life.Row() != before) {
                std::printf("%s\n%s\nday %d: the career is another one after a restart\n", before.c_str(),
                            life.Row().c_str(), life.day);
                return false;
            }
        }
        if (shown.contains(life.day) || life.seasons > season) std::printf("%s\n", life.Row().c_str());
        std::fflush(stdout);
    }
    for (int i = 0; i < std::min(options.diary, static_cast<int>(life.diary.size())); ++i)
        std::printf("%s\n", life.diary[static_cast<std::size_t>(i)].c_str());
    PrintEnd(life, options.commonest);
    return true;
}

}  // namespace

int main(int count, char** arguments) try {
    const std::optional<Options> options = ReadOptions(count, arguments);
    if (!options) return std::fputs(Usage, stderr), 2;
    int complaints = 0;
    engine::SetLogEcho(false);
    engine::SetLogListener([&](engine::LogLevel level, const std::string& text) {
        if (level >= engine::LogLevel::Warning && ++complaints <= 20) std::printf("! %s\n", text.c_str());
    });
    const std::string folder =
        std::filesystem::temp_directory_path() / engine::format("kickvane-career-{}", ::getpid());
    engine::Files::Remove(folder);
    engine::Files::SetDataFolder(folder);
    const bool isWell = options->balance ? CheckBalance(options->balance, options->seasons) : LiveCareer(*options);
    engine::SetLogListener({});
    engine::Files::Remove(folder);
    std::filesystem::remove(folder);
    if (complaints) std::printf("%d warnings\n", complaints);
    return isWell && !complaints ? 0 : 1;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
