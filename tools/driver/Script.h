#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Math.h"

// One line of a script: its words, with "quoted ones" in one piece.
struct Command {
    std::string file;
    int line = 0;
    std::string text;
    std::vector<std::string> words;

    const std::string& Name() const { return words.front(); }
    // The word at this place, or the fallback when the line is shorter.
    std::string Word(std::size_t place, const std::string& fallback = "") const {
        return place < words.size() ? words[place] : fallback;
    }
    // What stands behind a word such as "in"; the fallback when the word isn't there.
    std::string After(const std::string& word, const std::string& fallback = "") const;
    // "name=value".
    std::string Setting(const std::string& name, const std::string& fallback = "") const;
    // Another one that he follows because of this line.
    Command With(std::vector<std::string> otherWords) const { return {file, line, text, std::move(otherWords)}; }
};

// Throws std::runtime_error when the word is none.
double Number(const std::string& word);
// "720x1280" or "576,1500".
std::optional<engine::Vector2> Pair(const std::string& word, char separator);

// Throws std::runtime_error when the file can't be read. "use OTHER_SCRIPT" takes in another one, from the same folder.
std::vector<Command> ReadScript(const std::string& path);
