#include <set>
#include <stdexcept>

#include "engine/core/EnumTable.h"
#include "engine/core/Text.h"
#include "engine/storage/BackedFile.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Files.h"
#include "engine/storage/Gzip.h"
#include "game/career/Competitions/DataManager.h"
#include "game/career/Competitions/SeasonCheck.h"
#include "game/career/Competitions/Temporada.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Basics/Director.h"
#include "game/system/Basics/JsonLists.h"
#include "game/system/Saving/Encryption.h"
#include "game/system/Saving/SaveFile.h"
#include "game/system/Saving/SingleSaveProfilePaths.h"

// The six files that hold a career's season and the footballer's records, and their copies.
namespace kickvane {

using namespace engine;

std::string DataManager::PathOf(SaveFile file) {
    static constexpr EnumTable<SaveFile, const char*> Names{{"Equipos.txt", "Competiciones.txt", "Temporada.txt",
                                                             "SeasonsHistory.txt", "PlayerCareerStats.txt",
                                                             "PlayerAwards.txt"}};

    return SingleSaveProfilePaths::GetProfileFilePath(Names[file]);
}

static constexpr std::size_t LargestSeason = 16 << 20;  // unpacked: several times as much as the largest

// --- texts

std::string DataManager::CompressSaveText(std::string_view text) {
    return text.empty() ? std::string() : Base64Encode(Gzip(text, 9));
}

std::string DataManager::DecompressSaveText(std::string_view text) {
    if (text.empty()) return {};
    const auto bytes = Base64Decode(text);
    auto unpacked = bytes ? Gunzip(*bytes, LargestSeason) : std::nullopt;
    if (!unpacked) throw std::runtime_error("the packed text is damaged");
    return std::move(*unpacked);
}

// What a compressed file holds. It is written without the cipher while that is switched off, and then starts as packed
// data does in Base64.
static std::string Unpack(const std::string& stored) {
    if (stored.starts_with("H4sI")) try {
            return DataManager::DecompressSaveText(stored);
        } catch (const std::exception&) {
        }
    return DataManager::DecompressSaveText(Encryption::Decrypt(stored));
}

// The season's copies follow when all its files are written, see CompetitionManager::UpdateBackUps.
static void WriteSeasonFile(DataManager::SaveFile file, Json node) {
    Files::WriteLater(DataManager::PathOf(file),
                      [node = std::move(node), isEnciphered = Director::Required().Enable_Encryption] {
                          const std::string packed = DataManager::CompressSaveText(node.WriteTexts());
                          return (isEnciphered ? Encryption::Encipher(packed) : packed) + "\n";
                      });
}

template <typename Record>
static Record ReadSeasonFile(DataManager::SaveFile file, Record (*read)(const Json&)) {
    Record record;
    BackedFile(DataManager::PathOf(file)).Load([&](const std::string& stored) {
        record = read(Json::ParseOrThrow(Unpack(stored)));
    });
    return record;
}

static void WriteRecords(DataManager::SaveFile file, const Json& node) {
    SaveFile(DataManager::PathOf(file)).Write(node);
}

template <typename Reader>
static bool ReadRecords(DataManager::SaveFile file, Reader reader) {
    return SaveFile(DataManager::PathOf(file)).Load(reader) != SaveFile::Found::Lost;
}

// --- the season

template <typename Map, typename Record>
static std::shared_ptr<Map> ReadAll(const Json& list, std::shared_ptr<Record> (*read)(const Json&)) {
    auto map = std::make_shared<Map>();
    for (const Json& node : list.Items()) {
        auto record = read(node);
        if (!record) throw std::runtime_error("it holds a record of an unknown kind");
        auto& place = (*map)[record->ID()];
        if (place) throw std::runtime_error(format("the id {} is there twice", record->ID()));
        place = std::move(record);
    }
    if (map->IsEmpty()) throw std::runtime_error("it holds nothing");
    return map;
}

static std::shared_ptr<EquipoMap> ReadEquipos(const Json& list) {
    return ReadAll<EquipoMap>(list, JsonSerializer::DeserializeEquipo);
}
static std::shared_ptr<CompeticionMap> ReadCompeticiones(const Json& list) {
    return ReadAll<CompeticionMap>(list, JsonSerializer::DeserializeCompeticion);
}
static std::unique_ptr<Temporada> ReadTemporada(const Json& node) {
    auto temporada = JsonSerializer::DeserializeTemporada(node);
    if (temporada->AñoActual() == 0) throw std::runtime_error("it has no season year");
    return temporada;
}

// Without the clubs of the events, which come from the tables at each start.
static Json WriteEquipos(const EquipoMap& equipos) {
    Json list = Json::List();
    for (const auto& [id, equipo] : equipos)
        if (const auto* club = dynamic_cast<const Equipo*>(equipo.get()); !club || !club->IsChallengeTeam())
            list.Add(JsonSerializer::SerializeEquipo(*equipo));
    return list;
}
static Json WriteCompeticiones(const CompeticionMap& competiciones) {
    Json list = Json::List();
    for (const auto& [id, competicion] : competiciones) list.Add(JsonSerializer::SerializeCompeticion(*competicion));
    return list;
}

void DataManager::SaveEquiposJson(const EquipoMap& equipos) {
    WriteSeasonFile(SaveFile::Equipos, WriteEquipos(equipos));
}
void DataManager::SaveCompeticionesJson(const CompeticionMap& competiciones) {
    WriteSeasonFile(SaveFile::Competiciones, WriteCompeticiones(competiciones));
}
void DataManager::SaveTemporadaJson(const Temporada& temporada) {
    WriteSeasonFile(SaveFile::Temporada, JsonSerializer::SerializeTemporada(temporada));
}

std::shared_ptr<EquipoMap> DataManager::LoadEquiposJson() { return ReadSeasonFile(SaveFile::Equipos, &ReadEquipos); }
std::shared_ptr<CompeticionMap> DataManager::LoadCompeticionesJson() {
    return ReadSeasonFile(SaveFile::Competiciones, &ReadCompeticiones);
}
std::unique_ptr<Temporada> DataManager::LoadTemporadaJson() {
    return ReadSeasonFile(SaveFile::Temporada, &ReadTemporada);
}

void DataManager::CheckSeasonFiles(const Temporada& temporada, const PlayerSide& side) {
    const auto equipos = ReadEquipos(WriteEquipos(temporada.EquiposTemporada()));
    const auto competiciones = ReadCompeticiones(WriteCompeticiones(temporada.CompeticionesTemporada()));
    const auto again = ReadTemporada(JsonSerializer::SerializeTemporada(temporada));
    const std::string fault = FindSeasonFault(again->Data(), *equipos, *competiciones, side);
    if (!fault.empty()) throw std::runtime_error(fault);
}

// --- the footballer's records

template <typename List>
static List& AddYear(OrderedMap<int, List>& years, const Json& year) {
    if (years.Has(year.Int())) throw Repeated(year);
    return years[year.Int()];
}

void DataManager::SaveSeasonHistoryJson() {
    Json list = Json::List();
    for (const auto& [year, history] : m_career.seasonsHistory) {
        Json entries = Json::List(), node = Json::Object();
        for (const CompetitionHistory& entry : history) entries.Add(JsonSerializer::SerializeCompetitionHistory(entry));
        node.Set("Year", year).Set("History", std::move(entries));
        list.Add(std::move(node));
    }
    WriteRecords(SaveFile::SeasonHistory, list);
}

bool DataManager::LoadSeasonHistoryJson() {
    m_career.seasonsHistory.Clear();
    return ReadRecords(SaveFile::SeasonHistory, [&](const Json& list) {
        OrderedMap<int, std::vector<CompetitionHistory>> read;
        for (const Json& node : list.Items())
            for (auto& history = AddYear(read, node["Year"]); const Json& entry : node["History"].Items())
                history.push_back(JsonSerializer::DeserializeCompetitionHistory(entry));
        m_career.seasonsHistory = std::move(read);
    });
}

void DataManager::SavePlayerCareerStats() {
    Json teams = Json::List(), node = Json::Object();
    for (const TeamYear& entry : m_career.teamsHistoryStats)
        teams.Add(Json::Object()
                      .Set("Year", entry.year)
                      .Set("Team", entry.team)
                      .Set("Statistics", JsonSerializer::SerializeStatistics(entry.statistics)));
    node.Set("CurrentSeason", JsonSerializer::SerializeStatistics(m_career.currentSeasonStats))
        .Set("ClubCareer", JsonSerializer::SerializeStatistics(m_career.clubCareerStats))
        .Set("NationCareer", JsonSerializer::SerializeStatistics(m_career.nationCareerStats))
        .Set("TeamsHistory", std::move(teams));
    WriteRecords(SaveFile::PlayerCareerStats, node);
}

bool DataManager::LoadPlayerCareerStats() {
    m_career.teamsHistoryStats.clear();
    return ReadRecords(SaveFile::PlayerCareerStats, [&](const Json& node) {
        std::vector<TeamYear> teams;
        std::set<std::pair<int, std::string_view>> known;
        for (const Json& entry : node["TeamsHistory"].Items()) {
            const int year = entry["Year"].Int();
            const std::string& team = entry["Team"].Text();
            if (!known.emplace(year, team).second) throw Repeated(entry["Team"]);
            teams.push_back({year, team, JsonSerializer::DeserializeStatistics(entry["Statistics"])});
        }
        m_career.currentSeasonStats = JsonSerializer::DeserializeStatistics(node["CurrentSeason"]);
        m_career.clubCareerStats = JsonSerializer::DeserializeStatistics(node["ClubCareer"]);
        m_career.nationCareerStats = JsonSerializer::DeserializeStatistics(node["NationCareer"]);
        m_career.teamsHistoryStats = std::move(teams);
    });
}

void DataManager::SavePlayerAwards() {
    Json list = Json::List();
    for (const auto& [year, awards] : m_career.playerAwards) {
        Json values = Json::List(), node = Json::Object();
        for (PlayerAward award : awards) values.Add(static_cast<int>(award));
        list.Add(node.Set("Year", year).Set("Awards", std::move(values)));
    }
    WriteRecords(SaveFile::PlayerAwards, list);
}

bool DataManager::LoadPlayerAwards() {
    m_career.playerAwards.Clear();
    return ReadRecords(SaveFile::PlayerAwards, [&](const Json& list) {
        OrderedMap<int, std::vector<PlayerAward>> read;
        for (const Json& node : list.Items())
            for (auto& awards = AddYear(read, node["Year"]); const Json& award : node["Awards"].Items())
                if (IsPlayerAward(award.Int())) awards.push_back(static_cast<PlayerAward>(award.Int()));
        m_career.playerAwards = std::move(read);
    });
}

// --- copies

void DataManager::BackUp(SaveFile file) {
    const BackedFile backed(PathOf(file));
    Files::Copy(backed.Path(), backed.CopyPath());
}

bool DataManager::RestoreBackUp(SaveFile file) {
    const std::string path = PathOf(file);
    const auto content = Files::Read(BackedFile(path).CopyPath());
    return content && Files::WriteAtomic(path, *content);
}

bool DataManager::HasSavedData() const {
    return Files::Exists(PathOf(SaveFile::Equipos)) && Files::Exists(PathOf(SaveFile::Competiciones)) &&
           Files::Exists(PathOf(SaveFile::Temporada));
}

bool DataManager::ExistingBackUps() const {
    for (SaveFile file : {SaveFile::Competiciones, SaveFile::Temporada, SaveFile::Equipos})
        if (Files::Exists(BackedFile(PathOf(file)).CopyPath())) return true;
    return false;
}

}  // namespace kickvane
