#include <sys/stat.h>

#include <algorithm>
#include <ctime>
#include <filesystem>
#include <fstream>

#include "benchmarks/Limits.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"

// All that the game keeps goes through Files, which makes sure of each folder on the way. How many times as long that
// takes as the system's plain calls.

namespace {

using engine::Files;

constexpr int Count = 30;

std::string Folder() { return Files::DataFolder() + "/0"; }
std::string Name(int i) { return engine::format("{}/File{}", Folder(), i); }

template <typename Work>
double Least(Work work) {
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) + 1e-9 * static_cast<double>(time.tv_nsec);
    };
    double least = 1e9;
    for (int round = 0; round < 50; ++round) {
        const double start = now();
        for (int i = 0; i < Count; ++i) benchmark::DoNotOptimize(work(i));
        least = std::min(least, now() - start);
    }
    return least;
}

template <typename Ours, typename Plain>
double Times(Ours ours, Plain plain) {
    for (int i = 0; i < Count; ++i) Files::WriteAtomic(Name(i), std::string(20'000, 'x'));
    Files::Settle();
    return Least(ours) / Least(plain);
}

}  // namespace

static double FileSearch() {
    return Times([](int i) { return Files::Exists(Name(i)); },
                 [](int i) {
                     struct stat about{};
                     return ::stat(Name(i).c_str(), &about);
                 });
}
FIGURE_LIMIT(FileSearch, "times", 5);

static double FileReading() {
    return Times([](int i) { return Files::Read(Name(i)); },
                 [](int i) {
                     std::string content(20'000, '\0');
                     std::ifstream(Name(i), std::ios::binary).read(content.data(), std::ssize(content));
                     return content;
                 });
}
FIGURE_LIMIT(FileReading, "times", 3);

static double FileListing() {
    return Times([](int) { return Files::List(Folder()); },
                 [](int) {
                     std::vector<std::string> paths;
                     for (const auto& entry : std::filesystem::directory_iterator(Folder()))
                         if (entry.is_regular_file()) paths.push_back(entry.path());
                     return paths;
                 });
}
FIGURE_LIMIT(FileListing, "times", 2);
