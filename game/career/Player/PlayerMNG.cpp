#include "game/career/Player/PlayerMNG.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"
#include "game/career/Challenges/ChallengeInfoState.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Player/HabilidadesMNG.h"
#include "game/career/Player/ProfileDataUpdater.h"
#include "game/career/Player/RelacionesMNG.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/DrinksManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/World/OvValues.h"
#include "game/pages/Scenes/OvGameManager.h"
#include "game/pages/Testing/TestingDataMNG.h"
#include "game/system/Basics/Contains.h"
#include "game/system/Saving/PlayerPrefKeys.h"

namespace kickvane {

using engine::Settings;

namespace {

// By level, from 1.
constexpr std::array ExperienceTable{75,   150,  250,  350,  450,  600,  750,  950,  1150, 1350,
                                     1550, 1800, 2050, 2300, 2600, 2900, 3200, 3550, 3900, 4250};
static_assert(OvValues::MAX_PLAYER_LEVEL <= static_cast<int>(ExperienceTable.size()));

// Money can't run over, whatever is sold or won.
int Sum(int balance, int amount) {
    return static_cast<int>(std::clamp<long long>(static_cast<long long>(balance) + amount, 0, 2'000'000'000));
}

}  // namespace

PlayerMNG::PlayerMNG() : m_rankingLeague(OvValues::DEFAULT_RANKING_LEAGUE) {}
PlayerMNG::~PlayerMNG() = default;

void PlayerMNG::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &PlayerMNG::OnProfileLoaded);
}

void PlayerMNG::OnProfileLoaded(int profile) { Run(LoadData(profile)); }

// --- identity

int PlayerMNG::getprofileID() { return OvGameManager::Required().SelectedProfile(); }

void PlayerMNG::InitializeVars(std::string name, int teamId, int nationId, bool inNationalTeam, int shirtNumber,
                               int age) {
    m_name = std::move(name);
    m_equipoId = teamId;
    m_nacionId = nationId;
    m_convocadoSeleccion = inNationalTeam;
    m_shirtNumber = shirtNumber;
    m_age = age;
}

void PlayerMNG::UpdateName(const std::string& name) {
    m_name = name;
    PlayerDataUpdated();
}

void PlayerMNG::UpdateAge(int age) {
    m_age = age;
    ProfileManager::Required().UpdateSelectedProfile();
    SaveData();
    PlayerDataUpdated();
}

void PlayerMNG::UpdateEquipo(int club) {
    m_equipoId = club;
    PlayerDataUpdated();
    SaveData();
    ProfileManager::Required().UpdateSelectedProfile();
    ProfileDataUpdater::Required().UpdateClub();
}

void PlayerMNG::UpdateStatus(StatusPlayer status) {
    if (m_stats.status == status) return;
    m_stats.status = status;
    PlayerDataUpdated();
    SaveData();
}

UserProfileData& PlayerMNG::GetUserProfileData() {
    if (!m_userProfileData) m_userProfileData = std::make_unique<UserProfileData>();
    return *m_userProfileData;
}

// --- level and experience

int PlayerMNG::ExperienceOfLevel(int level) {
    return ExperienceTable[static_cast<std::size_t>(std::clamp(level, 1, OvValues::MAX_PLAYER_LEVEL) - 1)];
}

int PlayerMNG::getExperiencePercent() const {
    return m_stats.maxExp == 0 ? 0 : m_stats.experience * 100 / m_stats.maxExp;
}

int PlayerMNG::getPreviousLevelMaxExperience() const {
    return m_stats.level <= 1 ? -1 : ExperienceOfLevel(m_stats.level - 1);
}

void PlayerMNG::SetLevel(int level) {
    m_stats.level = level;
    m_stats.maxExp = ExperienceOfLevel(level);
}

// One level at most; what is left over waits for the next call.
void PlayerMNG::AddExperience(int amount, const std::string&) {
    const engine::Files::Together together;
    m_stats.experience = m_stats.level < OvValues::MAX_PLAYER_LEVEL ? std::max(0, m_stats.experience + amount) : 0;
    if (m_stats.experience >= m_stats.maxExp) {
        ++m_stats.level;
        m_stats.experience -= m_stats.maxExp;
        LevelUpdated();
        m_stats.maxExp = ExperienceOfLevel(m_stats.level);
    }
    ExperienceDataUpdated();
    SaveData();
}

void PlayerMNG::LevelUpdated() {
    m_stats.fixturesRemaining = 0;
    SetNegotiationRetriesRemaining();
    OnLevelUpdatedCallback();
}

int PlayerMNG::GetPowerLevel() const {
    const int sum = m_stats.level * 100 / OvValues::MAX_PLAYER_LEVEL + HabilidadesMNG::Required().promedio() +
                    ItemsMNG::Required().getEquipmentPower();
    return engine::RoundToEven(static_cast<float>(sum) / 3);
}

// --- coins and gems

bool PlayerMNG::HasCoins(int price, bool) const { return m_stats.coins >= price; }

void PlayerMNG::AddCoins(int amount, bool notify) {
    m_stats.coins = Sum(m_stats.coins, amount);
    if (notify) CoinsDataUpdated();
    SaveData();
    CountEarnings(amount);
    TestingDataMNG& recorder = TestingDataMNG::Required();
    amount < 1 ? recorder.AddSpentCoins(-amount) : recorder.AddEarnedCoins(amount);
}

void PlayerMNG::AddGems(int amount) {
    m_stats.gems = Sum(m_stats.gems, amount);
    GemsUpdated();
    SaveData();
    TestingDataMNG& recorder = TestingDataMNG::Required();
    amount < 1 ? recorder.AddSpentGems(-amount) : recorder.AddEarnedGems(amount);
}

void PlayerMNG::Pay(const Comprable& item, int price) {
    if (item.NeedGems())
        AddGems(-price);
    else
        AddCoins(-price);
}

// Groups players by what they earned, for whoever reads their settings, whatever the keys are called. Each mark is set
// once, and a passed one gives way to the next lower.
void PlayerMNG::CountEarnings(int amount) {
    if (const auto key = PlayerPrefKeys::FIRST_PURCHASE(); !Settings::Has(key)) Settings::SetText(key, "");
    if (amount < 1) return;
    const std::string totalKey = PlayerPrefKeys::COINS_SPENT();
    if (!Settings::Has(totalKey)) {
        Settings::SetInt(totalKey, 0);
        return;
    }
    const int total = Sum(Settings::GetInt(totalKey), amount);
    Settings::SetInt(totalKey, total);
    const std::array<std::pair<int, std::string>, 3> marks{{{2000, PlayerPrefKeys::HIGH_SPENDER()},
                                                            {1000, PlayerPrefKeys::BIG_SPENDER()},
                                                            {500, PlayerPrefKeys::MEDIUM_SPENDER()}}};
    for (const auto& [least, key] : marks)
        if (total >= least && !Settings::Has(key)) {
            Settings::SetInt(key, total);
            return;
        }
}

// --- energy

void PlayerMNG::AddEnergyPieces(int amount, bool notify) {
    if (DrinksManager::Required().EnergyBuffActive()) return;
    m_energyPieces = std::clamp(m_energyPieces + amount, 0, MaxEnergyPieces);
    if (m_statsLoaded) SaveEnergyData();
    if (notify) EnergyDataUpdated();
}

void PlayerMNG::SetEnergyPiecesWithoutSave(int amount) {
    m_energyPieces = std::clamp(amount, 0, MaxEnergyPieces);
    EnergyDataUpdated();
}

bool PlayerMNG::CheckMatchEnergy(std::function<void()> onClose) {
    if (m_energyPieces >= PiecesOfAMatch) return true;
    OnMatchEnergyMissing(std::move(onClose));
    return false;
}

// --- selection

int PlayerMNG::CheckStatusConvocado() {
    const RelacionesMNG& relations = RelacionesMNG::Required();
    const auto choose = [this](float coach) {
        if (m_energyPieces < PiecesOfAMatch || coach < OvValues::BOSS_RELATION_NOT_CONVOCATED) return 0;
        return coach < OvValues::BOSS_RELATION_REPLACEMENT || m_stats.forceSub ? 1 : 2;
    };
    m_matchSummonStatus = choose(relations.getEntrenadorValue());

    if (IsNextForNation()) {
        const int national = m_convocadoSeleccion ? choose(relations.getEntrenadorSeleccion()) : 0;
        m_matchSummonStatus = std::min(m_matchSummonStatus, national);
    }
    return m_matchSummonStatus;
}

int PlayerMNG::MatchSummonStatus() const {
    using enum ChallengeInfoState::ChallengeState;
    return ChallengeInfoState::IsChallengeState(PlayingMatchChallenge) ? 2 : m_matchSummonStatus;
}

bool PlayerMNG::IsFirstTimeNotSummoned() const {
    return m_energyPieces < PiecesOfAMatch && m_stats.firstTimeNotSummoned != 1;
}

void PlayerMNG::ClearFirstTimeNotSummoned() {
    m_stats.firstTimeNotSummoned = 1;
    SaveData();
}

// --- talks about a new contract

void PlayerMNG::SetFixturesRemainingToRenegotiate(int matchdays) {
    m_stats.fixturesRemaining = matchdays;
    SaveData();
}

void PlayerMNG::SetNegotiationRetriesRemaining() {
    m_stats.retriesRemaining = 3;
    SaveData();
}

void PlayerMNG::DecreaseNegotiationRetries() {
    --m_stats.retriesRemaining;
    SaveData();
}

void PlayerMNG::OnPlayerWeekChanged() { SetFixturesRemainingToRenegotiate(std::max(0, m_stats.fixturesRemaining - 1)); }

// --- experience boosters

XPBooster* PlayerMNG::SearchXPBoosterBought(const std::string& name) const {
    const auto found = std::ranges::find(m_boosters, name, &XPBooster::NameBooster);
    return found == m_boosters.end() ? nullptr : found->get();
}

void PlayerMNG::AddNewXPBooster(const std::string& name) {
    if (!XPBooster::IsKind(name)) return engine::LogError("There is no experience booster '{}'", name);
    if (XPBooster* owned = SearchXPBoosterBought(name)) {
        owned->CurrentMatchDuration += owned->TotalMatchDuration;
    } else {
        m_boosters.push_back(std::make_shared<XPBooster>(name));
        EquipXPBoosterByIndex(static_cast<int>(m_boosters.size()) - 1);
    }
    SaveAllXPBooster();
    OnXPBoosterAddedCallback();
}

void PlayerMNG::EquipXPBoosterByIndex(int index) {
    if (index < 0 || index >= static_cast<int>(m_boosters.size())) return;
    if (m_equippedBooster) m_equippedBooster->IsEquipped = false;
    m_equippedBooster = m_boosters[static_cast<std::size_t>(index)];
    m_equippedBooster->IsEquipped = true;
}

void PlayerMNG::EquipXPBoosterByObject(const XPBooster* booster) {
    EquipXPBoosterByIndex(IndexOf(m_boosters, booster, &std::shared_ptr<XPBooster>::get));
}

void PlayerMNG::UpdateXPBoosterDuration() {
    if (!m_equippedBooster) return;
    MultiplyBoosterEquiped = m_equippedBooster->IncrementXP;
    m_equippedBooster->UpdateXPBoosterDuration();
    if (m_equippedBooster->CurrentMatchDuration < 1) {
        std::erase(m_boosters, m_equippedBooster);
        m_equippedBooster.reset();
        EquipXPBoosterByIndex(0);
    }
    SaveAllXPBooster();
}

void PlayerMNG::SaveAllXPBooster() { XPBooster::SaveData(m_boosters); }

void PlayerMNG::LoadAllXPBooster(int profile) {
    m_boosters = XPBooster::LoadData(profile);
    m_equippedBooster.reset();
    EquipXPBoosterByIndex(std::max(0, IndexOf(m_boosters, true, &XPBooster::IsEquipped)));
}

ENGINE_LASTING(PlayerMNG);

}  // namespace kickvane
