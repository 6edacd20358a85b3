#include <cstdlib>
#include <memory>
#include <string>

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/scene/Template.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Content.h"
#include "engine/storage/Gzip.h"
#include "engine/storage/Json.h"
#include "game/career/Competitions/CompetitionHistory.h"
#include "game/career/Competitions/SeasonCheck.h"
#include "game/career/Match/DifficultyMNG.h"
#include "game/career/World/FootballWorld.h"
#include "game/career/World/JsonSerializer.h"

// The first byte of the input picks what is read: any text by each of the readers, or a sound season with some bytes
// changed. Whatever passes the checks must be playable to its end and into the next season.
using namespace kickvane;
using engine::Json;

namespace {

struct Texts {
    std::string season, teams, competitions;
};

void Prepare(FootballWorld& world, SeasonCareer& career) {
    static const WorldTables tables = WorldTables::FromFolder(CONTENT_FOLDER "/Assets/ArtRes/GameRes/data/world");
    world.SetTables(tables);
    world.SetCareer(&career);
}

template <typename Map, typename Record>
std::string Write(const Map& map, Json (*write)(const Record&)) {
    Json list = Json::List();
    for (const auto& [id, record] : map) list.Add(write(*record));
    return list.WriteTexts();
}

// A season in the middle of its second year.
Texts MakeSeason() {
    engine::Content::MountFolder(CONTENT_FOLDER);
    engine::InstantiateLasting(DifficultyMNG::Template);  // it decides the matches
    FootballWorld world;
    SeasonCareer career;
    Prepare(world, career);
    world.LoadAllCSVData();
    for (const auto& [id, team] : world.Equipos())  // of a small league, to be quick
        if (!team->IsNation() && team->ContinenteID() == 5) career.side.equipoID = id;
    career.side.nacionID = dynamic_cast<const Equipo&>(world.GetEquipo(career.side.equipoID)).NacionID();
    Temporada season;
    while (season.AñoActual() < 2 || season.SemanaActualJugador() < 25) {
        if (season.TemporadaJugadorFinalizada()) season.PrepararSiguienteTemporada();
        season.SimularSiguienteJornada();
        season.UpdateCalendarSimulation();
    }
    return {JsonSerializer::SerializeTemporada(season).WriteTexts(),
            Write(season.EquiposTemporada(), JsonSerializer::SerializeEquipo),
            Write(season.CompeticionesTemporada(), JsonSerializer::SerializeCompeticion)};
}

template <typename Map, typename Record>
std::shared_ptr<Map> Read(const std::string& text, std::shared_ptr<Record> (*read)(const Json&)) {
    auto map = std::make_shared<Map>();
    const Json list = Json::ParseOrThrow(text);
    for (const Json& node : list.Items()) {
        auto record = read(node);
        if (!record) throw std::runtime_error("unknown kind");
        auto& place = (*map)[record->ID()];
        if (place) throw std::runtime_error("twice");
        place = std::move(record);
    }
    return map;
}

void PlaySeason(const Texts& texts, bool andTheNext) {
    FootballWorld world;
    SeasonCareer career;
    Prepare(world, career);
    std::unique_ptr<Temporada> season;
    std::shared_ptr<EquipoMap> teams;
    std::shared_ptr<CompeticionMap> competitions;
    try {
        season = JsonSerializer::DeserializeTemporada(Json::ParseOrThrow(texts.season));
        teams = Read<EquipoMap>(texts.teams, JsonSerializer::DeserializeEquipo);
        competitions = Read<CompeticionMap>(texts.competitions, JsonSerializer::DeserializeCompeticion);
    } catch (const std::exception&) {
        return;
    }
    for (const auto& [id, team] : *teams)
        if (const auto* club = dynamic_cast<const Equipo*>(team.get()))
            career.side = {.equipoID = id, .nacionID = club->NacionID()};
    if (!FindSeasonFault(season->Data(), *teams, *competitions, career.side).empty()) return;
    season->Install(std::move(teams), std::move(competitions));
    while (!season->TemporadaJugadorFinalizada()) {
        season->SimularSiguienteJornada();
        season->UpdateCalendarSimulation();
    }
    if (andTheNext) season->PrepararSiguienteTemporada();  // slow
}

void ReadAnything(const std::string& text) {
    const auto document = Json::Parse(text);
    if (!document) return;
    const auto attempt = [&](auto read) {
        try {
            read(*document);
        } catch (const std::exception&) {
        }
    };
    attempt(JsonSerializer::DeserializeEquipo);
    attempt(JsonSerializer::DeserializeCompeticion);
    attempt(JsonSerializer::DeserializeTemporada);
    attempt(JsonSerializer::DeserializeStatistics);
    attempt(JsonSerializer::DeserializeCompetitionHistory);
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    static const bool quiet = (engine::SetLogEcho(false), true);
    static const Texts sound = MakeSeason();
    if (!quiet || size < 1) return 0;
    engine::Random::Seed(1);
    const std::string rest(reinterpret_cast<const char*>(data) + 1, size - 1);
    switch (data[0] % 4) {
        case 0:
            ReadAnything(rest);
            break;
        case 1:
            if (const auto bytes = engine::Base64Decode(rest)) engine::AesDecrypt(*bytes, std::string(32, '0'));
            engine::Gunzip(rest, 1 << 20);
            break;
        case 2: {
            FootballWorld world;
            world.SetTables({.clubs = rest,
                             .clubsChallenges = rest,
                             .nations = rest,
                             .continents = rest,
                             .competitions = rest,
                             .promotionPlaces = rest});
            world.LoadAllCSVData();
            break;
        }
        default: {  // changes of five bytes: which text, where (three), what
            Texts texts = sound;
            std::string* all[] = {&texts.season, &texts.teams, &texts.competitions};
            for (std::size_t i = 0; i + 5 <= rest.size(); i += 5) {
                const auto byte = [&](std::size_t place) {
                    return static_cast<std::size_t>(static_cast<unsigned char>(rest[i + place]));
                };
                std::string& text = *all[byte(0) % 3];
                char& changed = text[(byte(1) << 16 | byte(2) << 8 | byte(3)) % text.size()];
                // Numbers mostly stay numbers: they get past the reader and into the rules.
                const bool isDigit = changed >= '0' && changed <= '9';
                changed = isDigit && byte(0) < 240 ? "0123456789-"[byte(4) % 11] : rest[i + 4];
            }
            PlaySeason(texts, rest.size() % 3 == 0);
        }
    }
    return 0;
}
