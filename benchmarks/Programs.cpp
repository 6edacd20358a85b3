#include "benchmarks/Programs.h"

#include <fmt/format.h>

#include <cstdio>
#include <filesystem>

#include "app/Session.h"
#include "engine/core/Text.h"

namespace fs = std::filesystem;

std::vector<std::string> programs::Lines(const std::string& program, const std::string& argument,
                                         const std::string& environment) {
    const fs::path path = fs::read_symlink("/proc/self/exe").parent_path().parent_path() / program;
    std::FILE* pipe = popen(fmt::format("{} '{}' '{}'", environment, path.string(), argument).c_str(), "r");
    if (!pipe) return {};
    std::string text;
    for (int letter = 0; (letter = std::fgetc(pipe)) != EOF;) text += static_cast<char>(letter);
    return pclose(pipe) == 0 ? engine::Split(text, '\n') : std::vector<std::string>();
}

std::string programs::KeptCareer() {
    const std::string home = Session::HomeFolder(), career = home + "/build/careers/career";
    if (!fs::exists(career)) Lines("tools/driver/driver", home + "/tests/journeys/first_career.txt");
    return fs::exists(career) ? career : "";
}
