#include <stdexcept>

#include "engine/core/Text.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Files.h"
#include "engine/storage/Gzip.h"
#include "game/CompetitionSystem/Temporada.h"
#include "game/Framework/OvGameManager.h"
#include "game/Persistence/Encryption.h"
#include "game/World/DataManager.h"
#include "game/World/JsonSerializer.h"

// The six files that hold a career's season and the footballer's records, and their copies.
namespace kickvane {

using engine::Files;
using engine::Json;

static constexpr const char* BackupSuffix = "_bkp";

std::string DataManager::PathOf(SaveFile file) {
    static constexpr const char* Names[] = {"Equipos.txt",        "Competiciones.txt",     "Temporada.txt",
                                            "SeasonsHistory.txt", "PlayerCareerStats.txt", "PlayerAwards.txt"};
    const OvGameManager* director = OvGameManager::Instance();
    return engine::format("{}/{}/{}", Files::DataFolder(), director ? director->SelectedProfile() : 0,
                          Names[static_cast<int>(file)]);
}

// --- texts

std::string DataManager::CompressSaveText(std::string_view text) {
    return text.empty() ? std::string() : engine::Base64Encode(engine::Gzip(text, 9));
}

std::string DataManager::DecompressSaveText(std::string_view text) {
    if (text.empty()) return {};
    constexpr std::size_t Most = 64 << 20;  // no season comes near it
    const auto bytes = engine::Base64Decode(text);
    auto unpacked = bytes ? engine::Gunzip(*bytes, Most) : std::nullopt;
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

static bool Write(DataManager::SaveFile file, const Json& node, bool compressed) {
    const std::string text = node.WriteTexts();
    return Files::WriteAtomic(DataManager::PathOf(file),
                              Encryption::Encrypt(compressed ? DataManager::CompressSaveText(text) : text) + "\n");
}

// Hands the file's document to the reader. False when the file is damaged: then it is set aside, so that nothing
// overwrites it. A missing file is fine, and nothing happens.
template <typename Reader>
static bool Read(DataManager::SaveFile file, bool compressed, Reader reader) {
    const std::string path = DataManager::PathOf(file);
    const auto stored = Files::Read(path);
    if (!stored) return true;
    try {
        if (stored->empty()) throw std::runtime_error("it is empty");
        reader(Json::ParseOrThrow(compressed ? Unpack(*stored) : Encryption::Decrypt(*stored)));
        return true;
    } catch (const std::exception& error) {
        Files::SetAside(path, error.what());
        return false;
    }
}

// --- the season

template <typename Map, typename Record>
static Json WriteAll(const Map& map, Json (*write)(const Record&)) {
    Json list = Json::List();
    for (const auto& [id, record] : map) list.Add(write(*record));
    return list;
}

template <typename Map, typename Record>
static std::shared_ptr<Map> ReadAll(DataManager::SaveFile file, std::shared_ptr<Record> (*read)(const Json&)) {
    auto map = std::make_shared<Map>();
    const bool sound = Read(file, true, [&](const Json& list) {
        for (const Json& node : list.Items()) {
            auto record = read(node);
            if (!record) throw std::runtime_error("it holds a record of an unknown kind");
            auto& place = (*map)[record->ID()];
            if (place) throw std::runtime_error(engine::format("the id {} is there twice", record->ID()));
            place = std::move(record);
        }
        if (map->IsEmpty()) throw std::runtime_error("it holds nothing");
    });
    return sound && !map->IsEmpty() ? map : nullptr;
}

bool DataManager::SaveEquiposJson(const EquipoMap& equipos) {
    return Write(SaveFile::Equipos, WriteAll(equipos, JsonSerializer::SerializeEquipo), true);
}
bool DataManager::SaveCompeticionesJson(const CompeticionMap& competiciones) {
    return Write(SaveFile::Competiciones, WriteAll(competiciones, JsonSerializer::SerializeCompeticion), true);
}
bool DataManager::SaveTemporadaJson(const Temporada& temporada) {
    return Write(SaveFile::Temporada, JsonSerializer::SerializeTemporada(temporada), true);
}

std::shared_ptr<EquipoMap> DataManager::LoadEquiposJson() {
    return ReadAll<EquipoMap>(SaveFile::Equipos, JsonSerializer::DeserializeEquipo);
}
std::shared_ptr<CompeticionMap> DataManager::LoadCompeticionesJson() {
    return ReadAll<CompeticionMap>(SaveFile::Competiciones, JsonSerializer::DeserializeCompeticion);
}
std::unique_ptr<Temporada> DataManager::LoadTemporadaJson() {
    std::unique_ptr<Temporada> temporada;
    const bool sound = Read(SaveFile::Temporada, true, [&](const Json& node) {
        temporada = JsonSerializer::DeserializeTemporada(node);
        if (temporada->AñoActual() == 0) throw std::runtime_error("it has no season year");
    });
    return sound ? std::move(temporada) : nullptr;
}

// --- the footballer's records

bool DataManager::SaveSeasonHistoryJson() {
    Json list = Json::List();
    for (const auto& [year, history] : m_seasonsHistory) {
        Json entries = Json::List(), node = Json::Object();
        for (const CompetitionHistory& entry : history) entries.Add(JsonSerializer::SerializeCompetitionHistory(entry));
        list.Add(node.Set("Year", year).Set("History", std::move(entries)));
    }
    return Write(SaveFile::SeasonHistory, list, false);
}

bool DataManager::LoadSeasonHistoryJson() {
    m_seasonsHistory.Clear();
    return Read(SaveFile::SeasonHistory, false, [&](const Json& list) {
        engine::OrderedMap<int, std::vector<CompetitionHistory>> read;
        for (const Json& node : list.Items())
            for (auto& history = read[node["Year"].Int()]; const Json& entry : node["History"].Items())
                history.push_back(JsonSerializer::DeserializeCompetitionHistory(entry));
        m_seasonsHistory = std::move(read);
    });
}

bool DataManager::SavePlayerCareerStats() {
    Json teams = Json::List(), node = Json::Object();
    for (const TeamYear& entry : m_teamsHistoryStats) {
        Json team = Json::Object();
        teams.Add(team.Set("Year", entry.year)
                      .Set("Team", entry.team)
                      .Set("Statistics", JsonSerializer::SerializeStatistics(entry.statistics)));
    }
    node.Set("CurrentSeason", JsonSerializer::SerializeStatistics(m_currentSeasonStats))
        .Set("ClubCareer", JsonSerializer::SerializeStatistics(m_clubCareerStats))
        .Set("NationCareer", JsonSerializer::SerializeStatistics(m_nationCareerStats))
        .Set("TeamsHistory", std::move(teams));
    return Write(SaveFile::PlayerCareerStats, node, false);
}

bool DataManager::LoadPlayerCareerStats() {
    m_teamsHistoryStats.clear();
    return Read(SaveFile::PlayerCareerStats, false, [&](const Json& node) {
        std::vector<TeamYear> teams;
        for (const Json& entry : node["TeamsHistory"].Items())
            teams.push_back({entry["Year"].Int(), entry["Team"].Text(),
                             JsonSerializer::DeserializeStatistics(entry["Statistics"])});
        m_currentSeasonStats = JsonSerializer::DeserializeStatistics(node["CurrentSeason"]);
        m_clubCareerStats = JsonSerializer::DeserializeStatistics(node["ClubCareer"]);
        m_nationCareerStats = JsonSerializer::DeserializeStatistics(node["NationCareer"]);
        m_teamsHistoryStats = std::move(teams);
    });
}

bool DataManager::SavePlayerAwards() {
    Json list = Json::List();
    for (const auto& [year, awards] : m_playerAwards) {
        Json values = Json::List(), node = Json::Object();
        for (PlayerAward award : awards) values.Add(static_cast<int>(award));
        list.Add(node.Set("Year", year).Set("Awards", std::move(values)));
    }
    return Write(SaveFile::PlayerAwards, list, false);
}

bool DataManager::LoadPlayerAwards() {
    m_playerAwards.Clear();
    return Read(SaveFile::PlayerAwards, false, [&](const Json& list) {
        engine::OrderedMap<int, std::vector<PlayerAward>> read;
        for (const Json& node : list.Items())
            for (auto& awards = read[node["Year"].Int()]; const Json& award : node["Awards"].Items())
                awards.push_back(static_cast<PlayerAward>(award.Int()));
        m_playerAwards = std::move(read);
    });
}

// --- copies

void DataManager::BackUp(SaveFile file) {
    const std::string path = PathOf(file), copy = path + BackupSuffix;
    const auto content = Files::Read(path);
    if (content && content != Files::Read(copy)) Files::WriteCopy(copy, *content);
}

bool DataManager::RestoreBackUp(SaveFile file) {
    const std::string path = PathOf(file);
    const auto content = Files::Read(path + BackupSuffix);
    return content && Files::WriteAtomic(path, *content);
}

bool DataManager::HasSavedData() const {
    return Files::Exists(PathOf(SaveFile::Equipos)) && Files::Exists(PathOf(SaveFile::Competiciones)) &&
           Files::Exists(PathOf(SaveFile::Temporada));
}

bool DataManager::ExistingBackUps() const {
    for (SaveFile file : {SaveFile::Competiciones, SaveFile::Temporada, SaveFile::Equipos})
        if (Files::Exists(PathOf(file) + BackupSuffix)) return true;
    return false;
}

}  // namespace kickvane
