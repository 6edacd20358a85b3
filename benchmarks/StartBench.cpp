#include <fmt/format.h>

#include <array>
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "app/Session.h"
#include "benchmarks/Limits.h"

// The start of the game, each time in a process of its own, with a career and current packages.

namespace {

using Figures = std::array<double, 3>;  // seconds to the login, seconds to the menu, megabytes

Figures StartOnce(const std::string& dataFolder) {
    Figures figures{999, 999, 9999};
    const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "start/startgame";
    if (std::FILE* pipe = popen(fmt::format("'{}' '{}' 2>/dev/null", program, dataFolder).c_str(), "r")) {
        if (std::fscanf(pipe, "%lf %lf %lf", &figures[0], &figures[1], &figures[2]) != 3) figures = {999, 999, 9999};
        pclose(pipe);
    }
    return figures;
}

const Figures& Start() {
    static const Figures best = [] {
        namespace fs = std::filesystem;
        const fs::path home = Session::HomeFolder(),
                       programs = fs::read_symlink("/proc/self/exe").parent_path().parent_path();
        const fs::path career = home / "build/careers/career", data = fs::temp_directory_path() / "kickvane-start";
        if (!fs::exists(career) &&
            std::system(fmt::format("'{}' '{}' >/dev/null 2>&1", (programs / "tools/driver/driver").string(),
                                    (home / "tests/journeys/first_career.txt").string())
                            .c_str()) != 0)
            return Figures{999, 999, 9999};
        fs::remove_all(data);
        fs::copy(career, data, fs::copy_options::recursive);
        StartOnce(data);  // fetches the packages
        Figures least = StartOnce(data);
        for (int i = 0; i < 2; ++i) {
            const Figures next = StartOnce(data);
            for (std::size_t k = 0; k < least.size(); ++k) least[k] = std::min(least[k], next[k]);
        }
        fs::remove_all(data);
        return least;
    }();
    return best;
}

}  // namespace

static double StartToLoginSeconds() { return Start()[0]; }
FIGURE_LIMIT(StartToLoginSeconds, "s", 1.0);
static double StartLoginToMenuSeconds() { return Start()[1]; }
FIGURE_LIMIT(StartLoginToMenuSeconds, "s", 1.5);
static double StartMemoryInMenu() { return Start()[2]; }
FIGURE_LIMIT(StartMemoryInMenu, "MB", 250);
