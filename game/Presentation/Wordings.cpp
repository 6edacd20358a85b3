#include "game/Presentation/Wordings.h"

#include <map>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/ui/Localization.h"

namespace kickvane {

static std::string KeyOfWording(const std::string& key, int number) {
    return number == 1 ? key : engine::format("{}_v{}", key, number);
}

std::string Wordings::Next(const std::string& key) {
    static std::map<std::string, int> lastRead;
    int count = 1;
    while (engine::Localization::Has(KeyOfWording(key, count + 1))) ++count;
    // Every run of the game begins somewhere else.
    int& number = lastRead.try_emplace(key, engine::LooksRandom().Int(0, count)).first->second;
    number = number % count + 1;
    const std::string wording = KeyOfWording(key, number);
    OnChosen(wording);
    return wording;
}

}  // namespace kickvane
