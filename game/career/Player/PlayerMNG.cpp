#include "game/career/Player/PlayerMNG.h"

#include <algorithm>

#include "engine/storage/Files.h"
#include "game/career/Challenges/ChallengeInfoState.h"
#include "game/career/Player/GuideProgress.h"
#include "game/career/Player/ProfileDataUpdater.h"
#include "game/career/Player/UserProfileData.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Saving/ProfileManager.h"
#include "game/career/Shop/ItemsMNG.h"
#include "game/career/Training/HabilidadesMNG.h"
#include "game/career/Tunables/OvValues.h"
#include "game/system/Basics/Director.h"

namespace kickvane {

namespace {

// By level, from 1.
constexpr std::array ExperienceTable{75,   150,  250,  350,  450,  600,  750,  950,  1150, 1350,
                                     1550, 1800, 2050, 2300, 2600, 2900, 3200, 3550, 3900, 4250};
static_assert(OvValues::MAX_PLAYER_LEVEL <= static_cast<int>(ExperienceTable.size()));

}  // namespace

PlayerMNG::PlayerMNG() : m_rankingLeague(OvValues::DEFAULT_RANKING_LEAGUE) {}
PlayerMNG::~PlayerMNG() = default;

void PlayerMNG::OnStart() {
    ProfileManager::Required().OnProfileLoadedCallback.AddOnce(this, &PlayerMNG::OnProfileLoaded);
}

void PlayerMNG::OnProfileLoaded(int profile) { Run(LoadData(profile)); }

// --- identity

int PlayerMNG::getprofileID() { return Director::Required().SelectedProfile(); }

void PlayerMNG::InitializeVars(std::string name, int teamId, int nationId, bool inNationalTeam, int shirtNumber,
                               int age) {
    m_name = std::move(name);
    m_equipoId = teamId;
    m_nacionId = nationId;
    m_convocadoSeleccion = inNationalTeam;
    m_shirtNumber = shirtNumber;
    m_age = age;
}

void PlayerMNG::UpdateAge(int age) {
    m_age = age;
    ProfileManager::Required().UpdateSelectedProfile();
    SaveData();
}

void PlayerMNG::UpdateEquipo(int club) {
    m_equipoId = club;
    SaveData();
    ProfileManager::Required().UpdateSelectedProfile();
    ProfileDataUpdater::Required().UpdateClub();
}

void PlayerMNG::UpdateStatus(StatusPlayer status) {
    if (m_stats.status == status) return;
    m_stats.status = status;
    SaveData();
}

void PlayerMNG::SetForzarSustituto(bool forced) {
    if (std::exchange(m_stats.forceSub, forced) != forced) SaveData();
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

// --- energy

bool PlayerMNG::CheckMatchEnergy(std::function<void()> onClose) {
    if (m_energyPieces >= PiecesOfAMatch) return true;
    OnMatchEnergyMissing(std::move(onClose));
    return false;
}

// --- selection

PlayerMNG::Selection PlayerMNG::Choose() const {
    enum Status { NotPicked, Substitute, Starter };
    using enum Reason;
    const float coach = RelacionesMNG::Required().getEntrenadorValue();
    if (coach < OvValues::BOSS_RELATION_NOT_CONVOCATED) return {NotPicked, UnhappyCoach};
    if (m_energyPieces < PiecesOfAMatch) return {NotPicked, LowEnergy};
    if (m_stats.forceSub) return {Substitute, PoorForm};
    if (coach < OvValues::BOSS_RELATION_REPLACEMENT) return {Substitute, UnhappyCoach};
    return {Starter, TopForm};
}

int PlayerMNG::MatchSummonStatus() const {
    const bool isOfSeason = !ChallengeInfoState::IsChallengeMatch() && !GuideProgress::Required().OnTutorialMatch();
    return isOfSeason ? CheckStatusConvocado() : 2;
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

void PlayerMNG::GiveBackNegotiation() {
    ++m_stats.retriesRemaining;
    SetFixturesRemainingToRenegotiate(0);
}

void PlayerMNG::OnPlayerWeekChanged() { SetFixturesRemainingToRenegotiate(std::max(0, m_stats.fixturesRemaining - 1)); }

ENGINE_LASTING(PlayerMNG);

}  // namespace kickvane
