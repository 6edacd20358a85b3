#include <fmt/format.h>

#include <array>
#include <cmath>
#include <cstdio>
#include <map>

#include "app/Session.h"
#include "benchmarks/Limits.h"
#include "benchmarks/Programs.h"

// Home, map, match with plays, post-match pages, newspaper and home again, as matchday.txt plays them. The driver
// tells which frames were slow when it is given that script by hand.

namespace {

using MatchdayFigures = std::map<std::string, double>;

// The least of three runs: whatever else the machine does only makes them slower.
double Figure(const std::string& name) {
    static const MatchdayFigures least = [] {
        MatchdayFigures figures;
        if (programs::KeptCareer().empty()) return figures;
        for (int run = 0; run < 3; ++run)
            for (const std::string& line :
                 programs::Lines("tools/driver/driver", Session::HomeFolder() + "/benchmarks/matchday.txt")) {
                std::array<char, 64> word{};
                double value = 0;
                if (std::sscanf(line.c_str(), "%63[A-Za-z] %lf", word.data(), &value) != 2) continue;
                double& figure = figures.try_emplace(word.data(), value).first->second;
                figure = std::min(figure, value);
            }
        return figures;
    }();
    const auto found = least.find(name);
    return found == least.end() ? NAN : found->second;
}

}  // namespace

#define MATCHDAY_LIMIT(name, unit, most)           \
    static double name() { return Figure(#name); } \
    FIGURE_LIMIT(name, unit, most)

MATCHDAY_LIMIT(MatchdayLongestFrame, "ms", 16);
MATCHDAY_LIMIT(MatchdayLongestLoadingFrame, "ms", 150);
MATCHDAY_LIMIT(MatchdayMostFlushesInAFrame, "", 3);
MATCHDAY_LIMIT(MatchdayMostUploadedInAFrame, "MB", 8);
MATCHDAY_LIMIT(MenuFrame, "ms", 0.3);
MATCHDAY_LIMIT(MenuDrawCalls, "", 80);
MATCHDAY_LIMIT(PlayFrame, "ms", 0.5);

// Only a driver that draws keeps the textures, and frees them as a real one does. The software driver has them in the
// program's own memory, beside its compiler; it may leave out the pixels.
static double MatchdayMemoryWithTextures() {
    double megabytes = NAN;
    if (programs::KeptCareer().empty()) return megabytes;
    for (const std::string& line :
         programs::Lines("tools/driver/driver", Session::HomeFolder() + "/benchmarks/memory.txt",
                         "GALLIUM_NOOP=false LP_NO_RAST=true"))
        std::sscanf(line.c_str(), "MenuMemory %lf", &megabytes);
    return megabytes;
}
FIGURE_LIMIT(MatchdayMemoryWithTextures, "MB", 300);
