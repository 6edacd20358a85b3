#include "game/career/Player/AnnouncedChanges.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/system/Saving/PlayerPrefKeys.h"

namespace kickvane {

using engine::Settings;

void AnnouncedChanges::Add(std::string_view what, int points) {
    const std::string key = PlayerPrefKeys::ANNOUNCED_CHANGES();
    Settings::SetText(key, engine::format("{}{},{};", Settings::GetText(key), what, points));
}

static std::string Waiting() {
    constexpr std::size_t Longest = 1'000;  // some forty; a folder that somebody sends may hold a million
    return Settings::GetText(PlayerPrefKeys::ANNOUNCED_CHANGES()).substr(0, Longest);
}

int AnnouncedChanges::PointsFor(std::string_view what) {
    int points = 0;
    for (const std::string& change : engine::Split(Waiting(), ';'))
        if (const auto parts = engine::Split(change, ','); parts.size() == 2 && parts[0] == what)
            points += std::clamp(engine::ToInt(parts[1]), -100, 100);
    return points;
}

bool AnnouncedChanges::MakeNextTrue() {
    const std::string key = PlayerPrefKeys::ANNOUNCED_CHANGES(), changes = Waiting();
    const std::size_t end = changes.find(';');
    if (end == std::string::npos) {
        Settings::Delete(key);
        return false;
    }
    const engine::Files::Together together;
    if (end + 1 < changes.size())
        Settings::SetText(key, changes.substr(end + 1));
    else
        Settings::Delete(key);
    const std::size_t comma = std::min(changes.find(','), end);
    const std::string what = changes.substr(0, comma);
    const int points = std::clamp(engine::ToInt(changes.substr(comma, end - comma).erase(0, 1)), -100, 100);
    if (what == Energy)
        PlayerMNG::Required().AddEnergyPieces(points);
    else
        RelacionesMNG::Required().IncrementarRelacion(what, static_cast<float>(points));
    return true;
}

void AnnouncedChanges::MakeAllTrue() {
    while (MakeNextTrue()) {
    }
}

}  // namespace kickvane
