#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/career/Training/HabilidadesMNG.h"

namespace kickvane {

enum class MiniGameType;

// Fifty levels of drills for each skill, with up to three stars each, and the drill that runs or has just ended.
class EntrenamientoMNG : public engine::Component, public engine::Single<EntrenamientoMNG> {
public:
    static constexpr int LevelCount = OvValues::MAX_BASE_SKILL;  // each brings a point
    using Levels = std::array<int, LevelCount>;                  // stars

    // --- the drill
    MiniGameType playMiniJuego;  // standby when none runs
    MiniGameType lastMiniJuego;  // the one started last
    int LevelMiniJuego = 1;      // from 1
    int iEstrellas = 0;          // its stars; once it has ended, the most that he has for this level
    int oldStarsTraining = 0;
    MiniGameType LastMiniGameType() const { return lastMiniJuego; }
    // Of the last paid reward.
    int ExperienceObtained() const { return m_experienceObtained; }
    float PointsObtained() const { return m_pointsObtained; }  // percent of the skill
    int CoinsObtained() const { return m_coinsObtained; }

    // --- levels; skills are numbered 0 to 3
    const Levels& GetLevels(SkillTypes skill) const;
    void SetLevels(SkillTypes skill, const Levels& levels);
    int GetStars(int skill, int level) const;
    int CalculaNivel(int skill) const;  // the next level to train
    int GetStarsBeforeTraining(int skill) const { return GetStars(skill, LevelMiniJuego); }
    int GetTotalStars(int skill) const;
    bool HasAllOpenStars(int skill) const;  // nothing to win there before the next padlock opens
    bool HasMuchToTrain() const;            // enough to catch up with a better side
    int GetPowerTrainingStars() const { return GetTotalStars(0); }
    int GetTechniqueTrainingStars() const { return GetTotalStars(1); }
    int GetFreeKickTrainingStars() const { return GetTotalStars(2); }
    int GetVisionTrainingStars() const { return GetTotalStars(3); }
    static float Worth(int stars);
    static float levelsToSkill(const Levels& levels);

    float CalcularResultadoEntrenamiento(int skill);
    void SetEstrellas(int skill) { SetEstrellasExterno(skill, LevelMiniJuego, iEstrellas); }
    void SetEstrellasExterno(int skill, int level, int stars);
    float FillLevelsWithDrink(int skill);
    void PayEnergy();
    // Stars, skill and reward of the drill that has just ended. True when the reward was paid.
    bool ApplyFinishedDrill(int skill, bool retry);

    static int CalculateExperienceByTraining(int level);
    static int GetCoinReward(int level);
    bool HasCollectedReward(SkillTypes skill, int level) const;
    void AddCollectedReward(SkillTypes skill, int level);
    const std::vector<int>& CollectedRewards(SkillTypes skill) const;

    void LoadData(int profile);
    void SaveData();

    EntrenamientoMNG();

private:
    void MatchSkillsToLevels();

    std::array<Levels, 4> m_levels{};
    std::array<std::vector<int>, 4> m_collectedRewards;

    float m_pointsObtained = 0;
    int m_experienceObtained = 0, m_coinsObtained = 0;
};

}  // namespace kickvane
