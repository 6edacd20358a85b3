#pragma once

#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/career/Rewards/Gift.h"

namespace kickvane {

enum class RewardTypes;

// The boxes: a free one after a while, the scorer's after a while and six goals, those of levels and trophies at once.
class RewardsMNG : public engine::Component, public engine::Single<RewardsMNG> {
public:
    static constexpr int GoalsToOpen = 6;

    engine::Event<> OnRewardsLoadedCallback;

    bool QuickReward = false;               // the free box can be opened
    bool SlowReward = false;                // goals count for the scorer's box
    bool testRegalos = false;               // all boxes open whatever their state
    int lastMatchGoals = 0;                 // since the home page last showed them
    int slowCounter = 0, quickCounter = 0;  // next line of the tables

    int GoalCounter() const { return m_goalCounter; }
    // When the boxes can be opened, in UTC.
    engine::DateTime DateQuick() const { return m_dateQuick; }
    engine::DateTime DateSlow() const { return m_dateSlow; }
    engine::TimeSpan TimeToQuick() const;  // negative once passed
    engine::TimeSpan TimeToSlow() const;

    void AddGoals(int goals);

    // Each opens its box and returns what he got: nothing when it isn't due, or fails.
    std::vector<Gift> GetQuick();
    std::vector<Gift> GetQuickForSideBarGrant();
    std::vector<Gift> GetSlow();
    std::vector<Gift> GetLevelUpRewards();
    std::vector<Gift> GetCompetitionRewards();
    static void OweCompetitionBox();  // the winner's box is his from the final whistle
    // Those that no page has opened yet.
    static int LevelBoxesOwed();  // each for a level that he hasn't been told of
    static bool OwesCompetitionBox();

    void LoadData(int profile);
    void SaveData();
    void Save() { SaveData(); }
    // For a game that goes to the background and comes back; this one never does.
    void Pause();
    engine::Task<> Unpause();
    void CheckAvailability();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnStart() override;
    void OnQuit() override;

private:
    void OnProfileLoaded(int profile);
    void OweLevelBox();
    void StartFresh();
    std::vector<Gift> OpenAtOnce(const std::string& owed, RewardTypes source);

    engine::DateTime m_dateQuick, m_dateSlow;
    int m_quickRewardMinutes = 0, m_slowRewardMinutes = 0;  // its template tells them
    int m_goalCounter = 0;
    bool m_loaded = false;
};

}  // namespace kickvane
