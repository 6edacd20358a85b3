#include <array>
#include <cstdio>
#include <filesystem>

#include "benchmarks/Limits.h"
#include "benchmarks/Programs.h"

// The start of the game, each time in a process of its own: with a career and current packages, and as a new player
// meets it, who has neither, nor anything that the graphics driver has kept.

namespace {

using Figures = std::array<double, 3>;  // seconds to the login, seconds to the menu, megabytes

Figures StartOnce(const std::string& dataFolder, const std::string& environment = "") {
    Figures figures{999, 999, 9999};
    for (const std::string& line : programs::Lines("benchmarks/start/startgame", dataFolder, environment))
        std::sscanf(line.c_str(), "%lf %lf %lf", &figures[0], &figures[1], &figures[2]);
    return figures;
}

void KeepLeast(Figures& least, const Figures& next) {
    for (std::size_t i = 0; i < least.size(); ++i) least[i] = std::min(least[i], next[i]);
}

const Figures& Start() {
    static const Figures best = [] {
        namespace fs = std::filesystem;
        const fs::path career = programs::KeptCareer(), data = fs::temp_directory_path() / "kickvane-start";
        if (career.empty()) return Figures{999, 999, 9999};
        fs::remove_all(data);
        fs::copy(career, data, fs::copy_options::recursive);
        StartOnce(data);  // fetches the packages
        Figures least = StartOnce(data);
        for (int i = 0; i < 2; ++i) KeepLeast(least, StartOnce(data));
        least[2] = StartOnce(data, "GALLIUM_NOOP=false")[2];  // only a driver that draws keeps the textures
        fs::remove_all(data);
        return least;
    }();
    return best;
}

const Figures& FirstStart() {
    static const Figures best = [] {
        const std::filesystem::path data = std::filesystem::temp_directory_path() / "kickvane-first-start";
        Figures least{999, 999, 9999};
        for (int i = 0; i < 3; ++i) {
            std::filesystem::remove_all(data);
            KeepLeast(least, StartOnce(data, "MESA_SHADER_CACHE_DISABLE=true"));
        }
        std::filesystem::remove_all(data);
        return least;
    }();
    return best;
}

}  // namespace

static double StartToLoginSeconds() { return Start()[0]; }
FIGURE_LIMIT(StartToLoginSeconds, "s", 1.0);
static double StartLoginToMenuSeconds() { return Start()[1]; }
FIGURE_LIMIT(StartLoginToMenuSeconds, "s", 1.5);
static double FirstStartToLoginSeconds() { return FirstStart()[0]; }
FIGURE_LIMIT(FirstStartToLoginSeconds, "s", 1.0);
static double FirstStartLoginToNewCareerSeconds() { return FirstStart()[1]; }
FIGURE_LIMIT(FirstStartLoginToNewCareerSeconds, "s", 1.5);
static double StartMemoryWithTextures() { return Start()[2]; }
FIGURE_LIMIT(StartMemoryWithTextures, "MB", 300);
