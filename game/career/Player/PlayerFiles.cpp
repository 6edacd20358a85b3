#include <algorithm>

#include "engine/tasks/Waits.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Player/ProgressionMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Relations/PatrocinadoresMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Saving/CloudSaveService.h"
#include "game/career/Shop/ShopMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/career/World/JsonSerializer.h"
#include "game/system/Content/TableLoading.h"

namespace kickvane {

namespace {

constexpr int LeastPiecesAtStart = 10;
constexpr const char* NewCareerTable = "Assets/ArtRes/GameRes/data/Data_PlayerStats";

const CareerFile StatsFile("PlayerStats", SaveFile::End::Nothing);
const CareerFile EnergyFile("Dump", SaveFile::End::Nothing);

}  // namespace

void PlayerMNG::Init(const Stats& stats) {
    m_stats = stats;
    m_stats.level = std::clamp(stats.level, 1, OvValues::MAX_PLAYER_LEVEL);
    if (stats.maxExp <= 0) m_stats.maxExp = ExperienceOfLevel(m_stats.level);
}

engine::Task<> PlayerMNG::LoadData(int profile) {
    m_statsLoaded = false;  // nothing of the career before this one is saved any more
    LoadAllXPBooster(profile);
    const SaveFile::Found found = SaveFile(StatsFile.Path(profile)).Load(&JsonSerializer::DeserializePlayerStats);
    CorruptedData = found == SaveFile::Found::Lost;
    if (found == SaveFile::Found::Yes)
        ReadEnergy(profile);
    else
        co_await InitPlayerData();

    if (Temporada* season = CurrentSeason()) season->OnWeekFinished.AddOnce(this, &PlayerMNG::OnPlayerWeekChanged);

    ProgressionMNG::Required().LoadContractData();
    PatrocinadoresMNG::Required().LoadData(profile);
    ShopMNG::Required().UpdateItemPricesOnSalaryChange();

    m_statsLoaded = true;
    UserProfileData& looks = GetUserProfileData();
    looks.SetDefaultAppearance();
    if (!looks.LoadAppearanceFromDisk()) looks.SaveAppearanceToDisk();
    looks.UpdateProfileData();
    EnergyDataUpdated();
    ExperienceDataUpdated();
    CoinsDataUpdated();
    GemsUpdated();
    if (!CorruptedData) CloudSaveService::MarkLocalDataReadyForUpload();
    OnUserProfileDataLoadedCallback();
}

void PlayerMNG::ReadEnergy(int profile) {
    if (EnergyFile.Load(profile, &JsonSerializer::DeserializePlayerEnergy)) return;
    m_energyPieces = std::max(m_energyPieces, LeastPiecesAtStart);
    SaveEnergyData();
}

engine::Task<> PlayerMNG::InitPlayerData() {
    co_await engine::NextFrame();
    const auto columns = engine::Split(LoadTableText(NewCareerTable).value_or(""), ',');
    if (columns.size() < 6) throw std::runtime_error(engine::format("{} does not hold six numbers", NewCareerTable));
    const auto column = [&](std::size_t place) { return std::max(0, engine::ToInt(columns[place])); };
    const int level = std::clamp(column(1), 1, OvValues::MAX_PLAYER_LEVEL);
    Init({.level = level,
          .experience = column(2),
          .maxExp = ExperienceOfLevel(level),
          .coins = column(4),
          .gems = column(5),
          .status = StatusPlayer::InitialBonus});
    m_energyPieces = std::clamp(column(0), LeastPiecesAtStart, MaxEnergyPieces);
    m_statsLoaded = true;
    SaveData();
    SaveEnergyData();
}

void PlayerMNG::SaveData() {
    // Before the career is read there is nothing worth keeping.
    if (m_statsLoaded) StatsFile.Save(JsonSerializer::SerializePlayerStats(*this), "PlayerMNG.SaveData");
}

void PlayerMNG::ResetData() { StatsFile.Remove(); }

void PlayerMNG::SaveEnergyData() {
    EnergyFile.Save(JsonSerializer::SerializePlayerEnergy(*this), "PlayerMNG.SaveEnergyData");
}

}  // namespace kickvane
