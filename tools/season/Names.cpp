#include "tools/season/Names.h"

#include <unordered_map>

#include "engine/core/Text.h"
#include "engine/storage/Content.h"
#include "game/career/World/FootballWorld.h"

using namespace kickvane;

std::string Text(const std::string& key) {
    static const auto texts = [] {
        std::unordered_map<std::string, std::string> read;
        for (const std::string& line :
             engine::Split(engine::Content::Read("Assets/ArtRes/StaticAssets/Localization").value_or(""), '\n')) {
            const std::vector<std::string> fields = engine::Split(line, ',');
            if (fields.size() > 1) read[fields[0]] = fields[1];
        }
        return read;
    }();
    const auto found = texts.find(key);
    return found == texts.end() ? key : found->second;
}

std::string TeamName(int id) {
    const EquipoBase* team = FootballWorld::Current().FindEquipo(id);
    if (!team) return engine::format("team {}", id);
    return team->IsNation() ? Text(team->TLA()) : team->Nombre();
}

std::string CompetitionName(const CompeticionBase& competition) {
    const FootballWorld& world = FootballWorld::Current();
    const int place = competition.NacionID();
    constexpr int WorldCup = 1;
    std::string where;
    if (!competition.IsCompeticionSelecciones() && !competition.IsCompeticionInternacionalClubs())
        where = TeamName(place);
    else if (const auto* continent = world.Continentes().Find(place); continent && competition.NameID() != WorldCup)
        where = Text("K_Continent" + (*continent)->TLA());
    return (where.empty() ? "" : where + ", ") + Text(engine::format("K_{}", competition.NameID()));
}

std::string Title(const CompeticionBase& competition) {
    return CompetitionName(competition) + ", " + Text(engine::format("K_{}", competition.PhaseInfo()));
}

bool Matches(const std::string& text, const std::string& search) {
    const std::string lower = engine::ToLowerAscii(text);
    for (const std::string& word : engine::Split(engine::ToLowerAscii(search), ' '))
        if (!lower.contains(word)) return false;
    return true;
}
