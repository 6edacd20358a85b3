#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Event.h"

namespace kickvane {

// A text that comes often is worded in several ways: "K_Goal", "K_Goal_v2", "K_Goal_v3" and so on. They take turns, so
// that each has been read before one comes again. A new wording needs nothing but its row in the table of texts.
class Wordings {
public:
    // The key of the wording whose turn it is.
    static std::string Next(const std::string& key);
    static std::vector<std::string> AllOf(const std::string& key);  // the keys of all
    static inline engine::Event<const std::string&> OnChosen;       // with that key, for tools that count them
    // Which of the texts or sounds 1 to count of a family comes now. Most of them are kept back: those that came last.
    static int Draw(const std::string& family, int count);
    // The same of these numbers alone. One that stands there twice comes as often.
    static int Draw(const std::string& family, std::vector<int> numbers);
    static int CountOf(const std::string& family, const std::string& ending = "");
    // The key of one of all texts of a family: "K_Story1_Title", "K_Story2_Title" and so on without a gap; or the key
    // itself where it has a text.
    static std::string OneOf(const std::string& family, const std::string& ending = "");

    using Words = std::vector<std::pair<std::string_view, std::string>>;  // {"$team", "Wien"}
    // The text with a word for each "$mark", in a capital where it begins a sentence: “L’équipe de France”. Names of
    // people and teams may hold anything: what was put in is not looked at again.
    static std::string Fill(std::string_view text, const Words& words);
};

}  // namespace kickvane
