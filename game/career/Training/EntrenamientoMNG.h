#pragma once

#include <array>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/career/Training/HabilidadesMNG.h"

namespace kickvane {

// A drill that has ended, and what it brought.
struct DrillResult {
    SkillTypes skill{};
    int level = 1;
    int stars = 0;  // never fewer than he had, unless he failed: then none
    int starsBefore = 0;
    float points = 0;               // percent of the skill
    int coins = 0, experience = 0;  // for the first three stars
};

// Fifty levels of drills for each skill, with up to three stars each.
class EntrenamientoMNG : public engine::Component, public engine::Single<EntrenamientoMNG> {
public:
    static constexpr int LevelCount = 50;        // each brings a point
    using Levels = std::array<int, LevelCount>;  // stars

    // --- levels; skills are numbered 0 to 3
    const Levels& GetLevels(SkillTypes skill) const;
    void SetLevels(SkillTypes skill, const Levels& levels);
    int GetStars(int skill, int level) const;
    int CalculaNivel(int skill) const;  // the next level to train
    int GetTotalStars(int skill) const;
    bool HasAllOpenStars(int skill) const;  // nothing to win there before the next padlock opens
    bool HasMuchToTrain() const;            // enough to catch up with a better side
    int GetPowerTrainingStars() const { return GetTotalStars(0); }
    int GetTechniqueTrainingStars() const { return GetTotalStars(1); }
    int GetFreeKickTrainingStars() const { return GetTotalStars(2); }
    int GetVisionTrainingStars() const { return GetTotalStars(3); }
    static float Worth(int stars);
    static float levelsToSkill(const Levels& levels);

    void SetEstrellasExterno(int skill, int level, int stars);
    float FillLevelsWithDrink(int skill);
    void PayEnergy();
    // Gives him what a drill brings that ended with so many stars.
    DrillResult ApplyFinishedDrill(SkillTypes skill, int level, int stars);

    static int CalculateExperienceByTraining(int level);
    static int GetCoinReward(int level);
    bool HasCollectedReward(SkillTypes skill, int level) const;
    void AddCollectedReward(SkillTypes skill, int level);
    const std::vector<int>& CollectedRewards(SkillTypes skill) const;

    void LoadData(int profile);
    void SaveData();

private:
    void MatchSkillsToLevels();

    std::array<Levels, 4> m_levels{};
    std::array<std::vector<int>, 4> m_collectedRewards;
};

}  // namespace kickvane
