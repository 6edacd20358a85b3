/*
 * Turns the text of a script into a flat list of commands, and gives the helpers that read their
 * words. Each line is split into words, blank lines and comments drop out, and included scripts
 * are read recursively and put in where they are named. Every command keeps its own file and line
 * for error messages.
 */
#include "tools/driver/Script.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <stdexcept>

#include "engine/core/Text.h"

namespace {

std::vector<std::string> ReadWords(const std::string& line) {
    std::vector<std::string> words;
    std::string word;
    bool inside = false, quoted = false;
    for (const char letter : line) {
        if (letter == '"') {
            quoted = !quoted;
            // Even an empty pair of quotes begins a word, so "" counts as one.
            inside = true;
        } else if (letter == ' ' && !quoted) {
            if (inside) words.push_back(std::move(word));
            word.clear();
            inside = false;
        } else if (letter == '#' && !quoted && !inside) {
            // Only at the start of a word; in a#b the sign is an ordinary letter.
            break;
        } else {
            word += letter;
            inside = true;
        }
    }
    if (inside) words.push_back(std::move(word));
    return words;
}

}  // namespace

std::string Command::After(const std::string& word, const std::string& fallback) const {
    // The search skips the command's name, which needs at least one word; ReadScript keeps no
    // command without.
    const auto found = std::find(words.begin() + 1, words.end(), word);
    return found != words.end() && found + 1 != words.end() ? found[1] : fallback;
}

std::string Command::Setting(const std::string& name, const std::string& fallback) const {
    for (const std::string& word : words)
        if (word.starts_with(name + "=")) return word.substr(name.size() + 1);
    return fallback;
}

double Number(const std::string& word) {
    // NAN marks the failure, so that zero stays a valid number.
    const double value = engine::ToDouble(word, NAN);
    if (std::isnan(value)) throw std::runtime_error(fmt::format("\"{}\" is no number", word));
    return value;
}

std::optional<engine::Vector2> Pair(const std::string& word, char separator) {
    const std::vector<std::string> parts = engine::Split(word, separator);
    if (parts.size() != 2) return {};
    const engine::Vector2 pair{engine::ToFloat(parts[0], NAN), engine::ToFloat(parts[1], NAN)};
    return std::isnan(pair.x) || std::isnan(pair.y) ? std::nullopt : std::optional(pair);
}

std::vector<Command> ReadScript(const std::string& path) {
    std::ifstream file(path);
    if (!file) throw std::runtime_error(fmt::format("there is no script {}", path));
    std::vector<Command> commands;
    std::string line;
    for (int number = 1; std::getline(file, line); ++number) {
        Command command{path, number, line, ReadWords(line)};
        if (command.words.empty()) continue;
        if (command.Name() != "use") {
            commands.push_back(std::move(command));
            continue;
        }
        // The path is relative to the folder of the script that holds this line, not to the
        // working folder.
        for (Command& other : ReadScript((std::filesystem::path(path).parent_path() / command.Word(1)).string()))
            commands.push_back(std::move(other));
    }
    return commands;
}
