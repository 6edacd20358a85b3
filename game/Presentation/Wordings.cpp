/*
 * Varies texts in two ways. Next walks through the numbered wordings of a key in order, while Draw
 * picks numbers at random and avoids recent ones. Both remember their place in static maps for as
 * long as the program runs.
 */
#include "game/Presentation/Wordings.h"

#include <map>
#include <vector>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/ui/Localization.h"
#include "game/World/Contains.h"

namespace kickvane {

static std::string KeyOfWording(const std::string& key, int number) {
    // The first wording is the bare key; number 3 of "goal" is "goal_v3".
    return number == 1 ? key : engine::format("{}_v{}", key, number);
}

std::string Wordings::Next(const std::string& key) {
    static std::map<std::string, int> lastRead;
    int count = 1;
    while (engine::Localization::Has(KeyOfWording(key, count + 1))) ++count;
    // Every run of the game begins somewhere else.
    int& number = lastRead.try_emplace(key, engine::LooksRandom().Int(0, count)).first->second;
    // Steps on and wraps round: with 3 wordings, 1 leads to 2 and 3 back to 1.
    number = number % count + 1;
    const std::string wording = KeyOfWording(key, number);
    OnChosen(wording);
    return wording;
}

int Wordings::Draw(const std::string& family, int count) {
    static std::map<std::string, std::vector<int>> cameLast;
    std::vector<int>& last = cameLast[family];
    int number = 0;
    do number = engine::LooksRandom().Int(1, count + 1);
    while (Contains(last, number));
    last.push_back(number);
    // Remembers at most half of the numbers, so the loop above can always find a free one: of 5,
    // two are barred and three remain.
    if (std::ssize(last) > count / 2) last.erase(last.begin());
    return number;
}

std::string Wordings::OneOf(const std::string& family, int count) {
    return family + std::to_string(Draw(family, count));
}

}  // namespace kickvane
