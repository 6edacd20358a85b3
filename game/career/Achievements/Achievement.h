#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"

namespace kickvane {

enum class AchievementTypes {
    Goals,
    Assists,
    Hattrick,
    Starman,
    CompetitionWin,
    LuxuryPurchase,
    TrainingStars,
    SocialMaxed,
    SelectionSummon,
    Invictus,
    Triplete,
    TeamAscension,
    POTY,
    TransferValue,
    SponsorCount,
    AgentPurchase,
    TrainerPurchase
};

// How far the player is with an achievement.
struct AchievementProgress {
    int ID = 0;
    int CurrentStep = 0;
    bool Completed = false;  // the step is reached, and its reward waits
    bool Collected = false;
    bool Finished = false;  // for good
    bool Untold = false;    // the step is reached, and he hasn't heard of it
};

// A goal in several steps, each with its own reward.
class Achievement : public engine::Trackable {
public:
    struct Definition {
        int ID = 0;
        std::string Type, Description;  // name of the kind; key of the title
        int MaxSteps = 1;
        std::vector<int> Steps;  // what must be reached
        std::vector<float> ExpReward, CoinReward, EnergyReward, GemsReward;
        std::string ExtraParam;
    };
    // None, after an error line, for a row that makes no sense.
    static std::unique_ptr<Achievement> NewAchievement(Definition definition);

    int ID() const { return m_definition.ID; }
    AchievementTypes Type() const { return m_type; }
    int MaxSteps() const { return m_definition.MaxSteps; }
    const std::string& ExtraParam() const { return m_definition.ExtraParam; }
    int CurrentStep() const { return m_progress.CurrentStep; }
    bool Completed() const { return m_progress.Completed; }
    bool Finished() const { return m_progress.Finished; }
    const AchievementProgress& Progress() const { return m_progress; }
    void SetProgress(AchievementProgress progress);

    int CurrentValue() const;
    int CurrentObjective() const;
    bool CheckCompletion() const;  // the step is reached now, and was not before
    std::string GetName() const;
    std::string GetProgressText() const;  // "3 / 10"

    bool HasCoinReward() const { return GetCoinReward() > 0; }
    bool HasEnergyReward() const { return GetEnergyReward() > 0; }
    bool HasGemsReward() const { return GetGemsReward() > 0; }
    int GetExpReward() const { return RewardIn(m_definition.ExpReward); }
    int GetCoinReward() const { return RewardIn(m_definition.CoinReward); }
    int GetEnergyReward() const { return RewardIn(m_definition.EnergyReward); }
    int GetGemsReward() const { return RewardIn(m_definition.GemsReward); }

    void Complete() { m_progress.Completed = m_progress.Untold = true; }
    bool Tell() { return std::exchange(m_progress.Untold, false); }  // true when it is news
    void StepAdvance();

private:
    Achievement(Definition definition, AchievementTypes type, int parameter);
    int RewardIn(const std::vector<float>& rewards) const;

    Definition m_definition;
    AchievementTypes m_type;
    int m_parameter;  // kind of competition, of luxury or of award
    AchievementProgress m_progress;
};

// The order of the achievements screen: waiting rewards first, what is done last.
struct LogroComparer {
    bool operator()(const Achievement* a, const Achievement* b) const;
};

}  // namespace kickvane
