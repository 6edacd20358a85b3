// Runs the benchmarks whose name contains the first argument, in any case, or all; status 1 where a limit is missed.
#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <map>
#include <vector>

#include "app/Session.h"
#include "benchmarks/Limits.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/storage/Content.h"
#include "engine/storage/Files.h"

namespace {

struct Entry {
    std::string name;
    void (*time)(benchmark::State&) = nullptr;
    double (*figure)() = nullptr;
    std::string unit;
    double most = 0;
};

std::vector<Entry>& Entries() {
    static std::vector<Entry> entries;
    return entries;
}

// Keeps the best of several rounds: whatever else the machine does only makes them slower.
class BestTimes : public benchmark::BenchmarkReporter {
public:
    std::map<std::string, double> milliseconds;
    bool ReportContext(const Context&) override { return true; }
    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) {
            if (run.run_type != Run::RT_Iteration || run.iterations == 0) continue;
            const double time = run.cpu_accumulated_time / double(run.iterations) * 1000;
            auto [place, isNew] = milliseconds.try_emplace(run.run_name.function_name, time);
            if (!isNew) place->second = std::min(place->second, time);
        }
    }
};

double TimeOf(const Entry& entry) {
    benchmark::ClearRegisteredBenchmarks();
    benchmark::RegisterBenchmark(entry.name.c_str(), entry.time)->MinTime(0.1)->Repetitions(3);
    BestTimes times;
    benchmark::RunSpecifiedBenchmarks(&times, ".*");
    return times.milliseconds[entry.name];
}

// Three digits that matter: 0.0123, 4.56, 789.
std::string Short(double value) {
    return fmt::format("{:.{}f}", value, value >= 100 ? 0 : value >= 10 ? 1 : value >= 0.1 ? 2 : 4);
}

}  // namespace

bool limits::AddTime(const char* name, void (*function)(benchmark::State&), double milliseconds) {
    Entries().push_back({.name = name, .time = function, .unit = "ms", .most = milliseconds});
    return true;
}

bool limits::AddFigure(const char* name, double (*function)(), const char* unit, double most) {
    Entries().push_back({.name = name, .figure = function, .unit = unit, .most = most});
    return true;
}

int main(int count, char** arguments) {
    const std::string wanted = count > 1 ? engine::ToLowerAscii(arguments[1]) : "";
    std::vector<Entry> entries = Entries();
    std::erase_if(entries, [&](const Entry& entry) { return !engine::ToLowerAscii(entry.name).contains(wanted); });
    std::ranges::sort(entries, {}, &Entry::name);
    if (entries.empty()) {
        fmt::print("No benchmark has \"{}\" in its name.\n", wanted);
        return 2;
    }
    std::string folder = (std::filesystem::temp_directory_path() / "kickvane-bench-XXXXXX").string();
    if (!mkdtemp(folder.data())) return 2;
    engine::Files::SetDataFolder(folder);
    engine::SetLogEcho(false);
    // Mesa takes all drawing commands and draws nothing: what is left is the game's part. It can't on a second thread.
    setenv("GALLIUM_NOOP", "true", 1);
    setenv("GALLIUM_THREAD", "false", 1);

    int missed = 0;
    fmt::print("{:<36}{:>12}{:>12}\n", "", "measured", "limit");
    for (const Entry& entry : entries) {
        engine::Content::UnmountAll();  // some play a whole game, which leaves nothing behind
        engine::Content::MountFolder(Session::HomeFolder() + "/build/content");
        engine::Content::MountFolder(Session::HomeFolder() + "/content");
        const double value = entry.time ? TimeOf(entry) : entry.figure();
        const bool isMissed = !(value <= entry.most);
        missed += isMissed;
        fmt::print("{:<36}{:>12}{:>12} {:<4}{}\n", entry.name, Short(value), Short(entry.most), entry.unit,
                   isMissed ? "MISSED" : "");
        std::fflush(stdout);
    }
    engine::Files::Settle();  // or the journal goes while the folder is walked
    std::filesystem::remove_all(folder);
    if (missed > 0) fmt::print("{} of {} limits missed\n", missed, entries.size());
    return missed > 0;
}
