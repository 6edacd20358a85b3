#include "game/system/Basics/Wordings.h"

#include <algorithm>
#include <initializer_list>
#include <map>
#include <numeric>
#include <ranges>
#include <utility>
#include <vector>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/ui/Localization.h"

namespace kickvane {

std::vector<std::string> Wordings::AllOf(const std::string& key) {
    std::vector<std::string> wordings{key};
    for (int number = 2; engine::Localization::Has(engine::format("{}_v{}", key, number)); ++number)
        wordings.push_back(engine::format("{}_v{}", key, number));
    return wordings;
}

std::string Wordings::Next(const std::string& key) {
    static std::map<std::string, int> lastRead;
    const auto wordings = AllOf(key);
    const int count = static_cast<int>(wordings.size());
    // Every run of the game begins somewhere else.
    int& number = lastRead.try_emplace(key, engine::LooksRandom().Int(0, count)).first->second;
    number = (number + 1) % count;
    const std::string& wording = wordings[static_cast<std::size_t>(number)];
    OnChosen(wording);
    return wording;
}

int Wordings::Draw(const std::string& family, int count) {
    std::vector<int> all(static_cast<std::size_t>(count));
    std::iota(all.begin(), all.end(), 1);
    return Draw(family, std::move(all));
}

int Wordings::Draw(const std::string& family, std::vector<int> numbers) {
    static std::map<std::string, std::vector<int>> cameLast;
    std::vector<int>& last = cameLast[family];
    const auto free = 1 + std::ssize(numbers) / 4;
    for (const int number : last | std::views::reverse) {
        if (std::ssize(numbers) - std::ranges::count(numbers, number) < free) break;
        std::erase(numbers, number);
    }
    const int number = engine::LooksRandom().Pick(numbers);
    std::erase(last, number);
    last.push_back(number);
    return number;
}

int Wordings::CountOf(const std::string& family, const std::string& ending) {
    int count = 1;
    while (engine::Localization::Has(family + std::to_string(count + 1) + ending)) ++count;
    return count;
}

std::string Wordings::OneOf(const std::string& family, const std::string& ending) {
    if (engine::Localization::Has(family + ending)) return family + ending;
    return family + std::to_string(Draw(family + ending, CountOf(family, ending))) + ending;
}

static bool EndsSentence(std::string_view text) {
    return text.empty() || std::ranges::any_of(std::initializer_list<std::string_view>{". ", "! ", "? ", "… "},
                                               [text](std::string_view end) { return text.ends_with(end); });
}

static std::string WithCapital(const std::string& word) {
    const std::string first = engine::TextStart(word, 1);
    return engine::Localization::InCapitals(first) + word.substr(first.size());
}

std::string Wordings::Fill(std::string_view text, const Words& words) {
    std::string filled;
    while (!text.empty()) {
        const auto word =
            std::ranges::find_if(words, [text](const auto& entry) { return text.starts_with(entry.first); });
        if (word == words.end())
            filled += text[0];
        else  // the player's name stays as he wrote it
            filled += EndsSentence(filled) && word->first != "$playername" ? WithCapital(word->second) : word->second;
        text.remove_prefix(word == words.end() ? 1 : word->first.size());
    }
    return filled;
}

}  // namespace kickvane
