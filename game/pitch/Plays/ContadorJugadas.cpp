#include "game/pitch/Plays/ContadorJugadas.h"

#include "engine/core/Log.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/Text.h"
#include "game/system/Content/TableLoading.h"

namespace kickvane {

namespace {
constexpr const char* Table = "Resources/numerojugadas";
engine::OrderedMap<std::string, int> g_counts;
}  // namespace

void ContadorJugadas::ContarJugadas() {
    const std::optional<std::string> text = LoadTableText(Table);
    if (!text) {
        engine::LogError("{} is missing: no play can be chosen", Table);
        return;
    }
    for (const std::string& line : engine::Split(*text, '\n')) {
        const std::vector<std::string> fields = engine::Split(engine::Trim(line), ',');
        const int count = fields.size() == 2 ? engine::ToInt(fields[1], -1) : -1;
        if (count >= 0 && !g_counts.Has(fields[0]))  // the first line of a family counts
            g_counts[fields[0]] = count;
        else if (count < 0 && !engine::Trim(line).empty())
            engine::LogWarning("{}: \"{}\" is no family with a count", Table, line);
    }
}

int ContadorJugadas::NumJugadas(std::string_view family) {
    const int* count = g_counts.Find(std::string(family));
    return count ? *count : 0;
}

std::vector<std::string> ContadorJugadas::Families() {
    std::vector<std::string> names;
    for (const auto& [name, count] : g_counts) names.push_back(name);
    return names;
}

}  // namespace kickvane
