// The game in its window.
#include <fmt/format.h>

#include <algorithm>
#include <csignal>
#include <exception>
#include <string>
#include <vector>

#include "app/LogFile.h"
#include "app/Session.h"
#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/host/Host.h"
#include "engine/storage/Content.h"
#include "engine/storage/Disk.h"
#include "engine/storage/Files.h"
#include "game/pages/Scenes/GameRoot.h"
#include "game/pitch/Plays/PlayRepeater.h"

namespace {

constexpr const char* Usage = R"(Kickvane, a football career.
  kickvane                 the game
  kickvane --packages      the game, its content read from packages even by a development build
  kickvane Gallery/Parts   one scene alone, opened again whenever a file below "content" changes
  kickvane Gallery/Play jugadaarea_0/1    a play by its name, again and again
  kickvane --help, --version
Careers and the log lie in {}; with KICKVANE_LOG=1 the whole log is printed too.
)";

#ifdef NDEBUG
constexpr bool IsRelease = true;
#else
constexpr bool IsRelease = false;
#endif

bool IsScene(const std::string& name) {
    const std::string path = Session::HomeFolder() + "/content/" + name + (name.ends_with(".xml") ? "" : ".xml");
    return engine::Files::Read(path).value_or("").contains("<scene");
}

// When the content was changed last.
double LastChange() {
    double last = 0;
    for (const std::string& path : engine::Files::List(Session::HomeFolder() + "/content", true))
        last = std::max(last, engine::Files::ChangedAt(path));
    return last;
}

void ShowScene(engine::Host& host, const std::string& scene, const std::string& play) {
    constexpr double SecondsBetweenLooks = 0.5;
    for (bool isOpen = true; isOpen;) {
        const Session session({.scene = scene});
        if (!play.empty()) kickvane::PlayRepeater::Begin(play);
        const double shown = LastChange();
        for (double nextLook = SecondsBetweenLooks; (isOpen = host.Step());) {
            if (engine::Clock::RealTime() < nextLook) continue;
            nextLook = engine::Clock::RealTime() + SecondsBetweenLooks;
            if (LastChange() != shown) break;
        }
    }
}

int Play(engine::Host& host, bool fetchesPackages) {
    const Session session({.fetchesPackages = fetchesPackages, .hasBuiltInPackages = true});
    if (!session.HasStarted()) return 1;  // the log says why
    if (const auto icon = engine::Picture::Decode(engine::Content::Read("Resources/Icon").value_or("")))
        host.SetIcon(*icon);
    host.RestoreSize();
    host.Run();
    return 0;
}

int Run(const std::vector<std::string>& words) {
    const std::string first = words.empty() ? "" : words.front(), folder = engine::Files::DefaultDataFolder();
    if (first == "--help" || first == "-h") {
        fmt::print(Usage, folder);
        return 0;
    }
    if (first == "--version") {
        fmt::print("Kickvane {}\n", kickvane::GameRoot::Version);
        return 0;
    }
    const bool isGame = words.empty() || first == "--packages";
    if (const std::size_t understood = isGame ? 1 : IsScene(first) ? 2 : 0; words.size() > understood) {
        fmt::print(stderr, "Kickvane doesn't know \"{}\".\n\n", words[understood]);
        fmt::print(stderr, Usage, folder);
        return 1;
    }
    const LogFile log(folder);
    engine::Files::SetDataFolder(folder);
    engine::LooksRandom().SeedFromSystem();  // tests and scripts see the same each time
    engine::Host host({});
    if (isGame) return Play(host, IsRelease || !words.empty());
    ShowScene(host, first, words.size() > 1 ? words[1] : "");
    return 0;
}

}  // namespace

int main(int count, char** arguments) {
    std::signal(SIGPIPE, [](int) {});  // whoever reads its output may end before it
    try {
        return Run({arguments + 1, arguments + count});
    } catch (const std::exception& error) {
        std::string told = "Kickvane had to stop: ";
        for (const std::string& line : engine::Split(error.what(), '\n')) told += engine::Visible(line) + '\n';
        fmt::print(stderr, "{}", told);
        engine::disk::LeaveDataFolder();  // he may start the game again before he closes the box
        engine::Host::ShowFailure(told);
        return 1;
    }
}
