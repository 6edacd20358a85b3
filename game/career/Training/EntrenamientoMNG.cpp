#include "game/career/Training/EntrenamientoMNG.h"

#include <algorithm>
#include <numeric>

#include "engine/storage/Files.h"
#include "game/career/Competitions/CurrentSeason.h"
#include "game/career/Match/Stakes.h"
#include "game/career/Player/PlayerMNG.h"
#include "game/career/Saving/CareerFile.h"
#include "game/career/Tunables/OvValues.h"
#include "game/career/World/JsonSerializer.h"

namespace kickvane {

static_assert(EntrenamientoMNG::LevelCount == OvValues::MAX_BASE_SKILL);

namespace {

const CareerFile LevelsFile("PlayerTrainings");

// For the first three stars on a level; one entry for five levels.
struct Reward {
    int experience, coins;
};
constexpr std::array<Reward, 10> Rewards{
    {{1, 10}, {2, 20}, {4, 30}, {6, 40}, {10, 50}, {15, 75}, {20, 100}, {25, 125}, {30, 150}, {50, 200}}};
const Reward& RewardOf(int level) {
    return Rewards[static_cast<std::size_t>(std::clamp(level - 1, 0, EntrenamientoMNG::LevelCount - 1) / 5)];
}

std::size_t PlaceOf(int skill) { return static_cast<std::size_t>(skill >= 0 && skill < 3 ? skill : 3); }

}  // namespace

// --- levels

const EntrenamientoMNG::Levels& EntrenamientoMNG::GetLevels(SkillTypes skill) const {
    return m_levels[PlaceOf(static_cast<int>(skill))];
}
void EntrenamientoMNG::SetLevels(SkillTypes skill, const Levels& levels) {
    m_levels[PlaceOf(static_cast<int>(skill))] = levels;
}

int EntrenamientoMNG::GetStars(int skill, int level) const {
    return level < 1 || level > LevelCount ? 0 : m_levels[PlaceOf(skill)][static_cast<std::size_t>(level - 1)];
}

int EntrenamientoMNG::CalculaNivel(int skill) const {
    for (int level = LevelCount; level >= 1; --level)
        if (GetStars(skill, level) > 0) return std::min(level + 1, LevelCount);
    return 1;
}

int EntrenamientoMNG::GetTotalStars(int skill) const {
    const Levels& levels = m_levels[PlaceOf(skill)];
    return std::accumulate(levels.begin(), levels.end(), 0);
}

bool EntrenamientoMNG::HasAllOpenStars(int skill) const {
    return GetTotalStars(skill) >= 3 * HabilidadesMNG::Required().GetMaxSkillsAtCurrentLevel();
}

// The few stars that rust takes are no reason for a defeat.
bool EntrenamientoMNG::HasMuchToTrain() const {
    constexpr int Much = 12;
    int stars = 0;
    for (const int skill : {0, 1, 2, 3}) stars += GetTotalStars(skill);
    return 4 * 3 * HabilidadesMNG::Required().GetMaxSkillsAtCurrentLevel() - stars >= Much;
}

float EntrenamientoMNG::Worth(int stars) {
    static constexpr std::array Points{0.0F, 0.25F, 0.5F, 1.0F};
    return stars < 0 || stars > 3 ? 0 : Points[static_cast<std::size_t>(stars)];
}

float EntrenamientoMNG::levelsToSkill(const Levels& levels) {
    float worth = 0;
    for (const int stars : levels) worth += Worth(stars);
    return worth;
}

void EntrenamientoMNG::SetEstrellasExterno(int skill, int level, int stars) {
    if (level >= 1 && level <= LevelCount) m_levels[PlaceOf(skill)][static_cast<std::size_t>(level - 1)] = stars;
}

// Three stars for the lowest levels that lack some, among those that are open.
float EntrenamientoMNG::FillLevelsWithDrink(int skill) {
    const int open = HabilidadesMNG::Required().GetMaxSkillsAtCurrentLevel();
    int left = 3;
    float gain = 0;
    for (int level = 1; level <= open && left > 0; ++level) {
        int& stars = m_levels[PlaceOf(skill)][static_cast<std::size_t>(level - 1)];
        const int given = std::min(left, 3 - stars);
        if (given <= 0) continue;
        stars += given;
        left -= given;
        gain += std::array{0.5F, 0.75F, 1.0F}[static_cast<std::size_t>(given - 1)];
    }
    return gain;
}

// --- a drill has ended

void EntrenamientoMNG::PayEnergy() {
    PlayerMNG& player = PlayerMNG::Required();
    const int before = player.EnergyPieces();
    player.AddEnergyPieces(-OvValues::TRAINING_ENERGY_COST);
    Stakes::PutEnergy(before - player.EnergyPieces());
}

DrillResult EntrenamientoMNG::ApplyFinishedDrill(SkillTypes skill, int level, int stars) {
    const engine::Files::Together together;
    Stakes::Settle();
    const int before = GetStars(static_cast<int>(skill), level), most = std::max(stars, before);
    DrillResult result{.skill = skill,
                       .level = level,
                       .stars = stars > 0 ? most : 0,
                       .starsBefore = before,
                       .points = 2 * (Worth(most) - Worth(before))};
    SetEstrellasExterno(static_cast<int>(skill), level, most);
    const bool rewarded = result.stars == 3 && !HasCollectedReward(skill, level);
    if (rewarded) AddCollectedReward(skill, level);
    SaveData();

    const Temporada* season = CurrentSeason();
    HabilidadesMNG::Required().EntrenarHabilidad(skill, result.points, season ? season->SemanasTotales() : 0);

    if (!rewarded) return result;
    PlayerMNG& player = PlayerMNG::Required();
    result.coins = GetCoinReward(level);
    result.experience = player.HasMaxLevel() ? 0 : CalculateExperienceByTraining(level);
    player.AddCoins(result.coins);
    player.AddExperience(result.experience, "Train");
    return result;
}

int EntrenamientoMNG::CalculateExperienceByTraining(int level) { return RewardOf(level).experience; }
int EntrenamientoMNG::GetCoinReward(int level) { return RewardOf(level).coins; }

const std::vector<int>& EntrenamientoMNG::CollectedRewards(SkillTypes skill) const {
    return m_collectedRewards[PlaceOf(static_cast<int>(skill))];
}
bool EntrenamientoMNG::HasCollectedReward(SkillTypes skill, int level) const {
    const auto& levels = CollectedRewards(skill);
    return std::ranges::find(levels, level) != levels.end();
}
void EntrenamientoMNG::AddCollectedReward(SkillTypes skill, int level) {
    if (!HasCollectedReward(skill, level)) m_collectedRewards[PlaceOf(static_cast<int>(skill))].push_back(level);
}

// --- file

void EntrenamientoMNG::LoadData(int profile) {
    const auto forget = [this] {
        m_levels = {};
        m_collectedRewards = {};
    };
    if (LevelsFile.Load(profile, forget, &JsonSerializer::DeserializeEntrenamientos))
        MatchSkillsToLevels();
    else
        SaveData();
}

// Levels are written before skills. When the game was closed in between, the levels hold.
void EntrenamientoMNG::MatchSkillsToLevels() {
    HabilidadesMNG& skills = HabilidadesMNG::Required();
    std::array<float, 4> worth{};
    bool more = false;
    for (int skill = 0; skill < 4; ++skill) {
        worth[static_cast<std::size_t>(skill)] = levelsToSkill(m_levels[static_cast<std::size_t>(skill)]);
        more |= worth[static_cast<std::size_t>(skill)] > skills.GetSkillWithoutItem(static_cast<SkillTypes>(skill));
    }
    if (more) skills.UpdateAbilities(worth[0], worth[1], worth[2], worth[3]);
}

void EntrenamientoMNG::SaveData() { LevelsFile.Save(JsonSerializer::SerializeEntrenamientos(*this)); }

ENGINE_LASTING(EntrenamientoMNG);

}  // namespace kickvane
