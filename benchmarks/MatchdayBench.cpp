#include <fmt/format.h>

#include <array>
#include <cmath>
#include <cstdio>
#include <map>

#include "app/Session.h"
#include "benchmarks/Limits.h"
#include "benchmarks/Programs.h"

// matchday.txt plays home, map, match with plays, post-match pages, newspaper and home again; first_hour.txt all that a
// new player meets, each page for the first time; processor.txt the home page and a 3D play. The driver tells which
// frames were slow when it is given one of them by hand.

namespace {

using DriverFigures = std::map<std::string, double>;

// The least of three runs: whatever else the machine does only makes them slower.
DriverFigures Least(const std::string& script, const std::string& environment = "") {
    DriverFigures figures;
    if (programs::KeptCareer().empty()) return figures;
    for (int run = 0; run < 3; ++run)
        for (const std::string& line :
             programs::Lines("tools/driver/driver", Session::HomeFolder() + "/benchmarks/" + script,
                             "MESA_SHADER_CACHE_DISABLE=true " + environment)) {
            std::array<char, 64> word{};
            double value = 0;
            if (std::sscanf(line.c_str(), "%63[A-Za-z] %lf", word.data(), &value) != 2) continue;
            double& figure = figures.try_emplace(word.data(), value).first->second;
            figure = std::min(figure, value);
        }
    return figures;
}

double Figure(const DriverFigures& figures, const std::string& name) {
    const auto found = figures.find(name);
    return found == figures.end() ? NAN : found->second;
}

const DriverFigures& Matchday() {
    static const DriverFigures figures = Least("matchday.txt");
    return figures;
}

const DriverFigures& FirstHour() {
    static const DriverFigures figures = Least("first_hour.txt");
    return figures;
}

// As on machines without a graphics chip, but with all pixels drawn on the game's own thread, whose time is measured.
const DriverFigures& Processor() {
    static const DriverFigures figures =
        Least("processor.txt", "GALLIUM_NOOP=false LIBGL_ALWAYS_SOFTWARE=true LP_NUM_THREADS=0");
    return figures;
}

// Only a driver that draws keeps the textures, and frees them as a real one does. The software driver has them in the
// program's own memory, beside its compiler; it may leave out the pixels. With threads of its own it would at times
// keep an atlas that is long deleted.
double MemoryWithTextures(const std::string& script) {
    double megabytes = NAN;
    if (programs::KeptCareer().empty()) return megabytes;
    for (const std::string& line :
         programs::Lines("tools/driver/driver", Session::HomeFolder() + "/benchmarks/" + script,
                         "GALLIUM_NOOP=false LP_NO_RAST=true LP_NUM_THREADS=0"))
        std::sscanf(line.c_str(), "EndMemory %lf", &megabytes);
    return megabytes;
}

}  // namespace

#define DRIVER_LIMIT(script, name, unit, most)               \
    static double name() { return Figure(script(), #name); } \
    FIGURE_LIMIT(name, unit, most)

DRIVER_LIMIT(Matchday, MatchdayLongestFrame, "ms", 16);
DRIVER_LIMIT(Matchday, MatchdayLongestLoadingFrame, "ms", 50);
DRIVER_LIMIT(Matchday, MatchdayMostFlushesInAFrame, "", 3);
DRIVER_LIMIT(Matchday, MatchdayMostUploadedInAFrame, "MB", 8);
DRIVER_LIMIT(Matchday, MenuFrame, "ms", 0.2);
DRIVER_LIMIT(Matchday, MenuDrawCalls, "", 80);
DRIVER_LIMIT(Matchday, PlayFrame, "ms", 0.35);

DRIVER_LIMIT(Processor, ProcessorHomeFrame, "ms", 25);
DRIVER_LIMIT(Processor, ProcessorPlayFrame, "ms", 50);

static double MatchdayMemoryWithTextures() { return MemoryWithTextures("memory.txt"); }
FIGURE_LIMIT(MatchdayMemoryWithTextures, "MB", 300);

DRIVER_LIMIT(FirstHour, FirstHourLongestFrame, "ms", 16);
DRIVER_LIMIT(FirstHour, FirstHourLongestLoadingFrame, "ms", 150);
DRIVER_LIMIT(FirstHour, FirstHourLongestCompiling, "ms", 1);
DRIVER_LIMIT(FirstHour, FirstHourMostUploadedInAFrame, "MB", 8);
static double FirstHourMemoryWithTextures() { return MemoryWithTextures("first_hour_memory.txt"); }
FIGURE_LIMIT(FirstHourMemoryWithTextures, "MB", 300);
