/*
 * Keeps one value per season as text in the settings, in the form "1:500;2:700".
 */
#include "game/Career/MarketValues.h"

#include "engine/core/Text.h"
#include "engine/storage/Settings.h"
#include "game/Persistence/PlayerPrefKeys.h"

namespace kickvane {

std::vector<std::pair<int, int>> MarketValues::All() {
    std::vector<std::pair<int, int>> all;
    // Entries that don't split into exactly two parts are skipped, an empty one among them.
    for (const std::string& entry : engine::Split(engine::Settings::GetText(PlayerPrefKeys::MARKET_VALUES()), ';'))
        if (const auto parts = engine::Split(entry, ':'); parts.size() == 2)
            all.emplace_back(engine::ToInt(parts[0]), engine::ToInt(parts[1]));
    return all;
}

void MarketValues::Add(int season, int value) {
    std::string text;
    // Leaves out the old entry of the same season, so each has one value. The new one goes last:
    // adding 900 for season 2 to "1:500;2:700" gives "1:500;2:900". Seasons must be added in order
    // to stay sorted.
    for (const auto& [known, worth] : All())
        if (known != season) text += engine::format("{}:{};", known, worth);
    engine::Settings::SetText(PlayerPrefKeys::MARKET_VALUES(), text + engine::format("{}:{}", season, value));
}

}  // namespace kickvane
