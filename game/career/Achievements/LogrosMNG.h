#pragma once

#include <initializer_list>
#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"
#include "game/career/Achievements/Achievement.h"

namespace kickvane {

// The achievements: notices what the player reaches, tells him, and pays.
class LogrosMNG : public engine::Component, public engine::Single<LogrosMNG> {
public:
    // There may be news; raised half a second later, and never during the tutorial.
    engine::Event<> OnAchievementsAnnounced;
    bool DisableAchievements = false;  // of the template: none is loaded, and the screen says that they come soon

    std::vector<Achievement*> AchievementList() const;
    Achievement* GetAchievementById(int id) const;  // or none
    int AchievementCount() const;                   // steps of all
    int GetCompletedAchievementCount() const;
    float GetProgressPercentage() const;
    bool CheckLogrosPendientes() const;  // a reward waits
    // Those reached since the last call whose reward still waits.
    std::vector<const Achievement*> TakeNews();

    // True when a step was reached. Each check belongs to an event of the career.
    bool CheckAchievementsCompletion(std::initializer_list<AchievementTypes> types, bool announce);
    void MatchAchievementsCheck();
    void SocialAchievementsCheck();
    void AbilityAchievementsCheck();
    void SponsorAchievementsCheck();
    void CompetitionAchievementsCheck(int competition);
    void SeasonEndAchievementsCheck();
    void TeamAscensionAchievementsCheck();
    void POTYLogrosCheck();
    void AgentAchievementsCheck();
    void TrainerAchievementsCheck();
    void LuxuryAchievementsCheck();
    void TransferValueAchievementsCheck();
    void SelectionAchievementsCheck();
    void NewAchievementsCheck();

    void CollectReward(Achievement& achievement);

    void LoadPlayerProgress(int profile);
    void SavePlayerAchievementProgress();
    void ResetData();

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnStart() override;

private:
    void OnProfileLoaded(int profile);
    void LoadTable();
    void OnMenuShown();
    engine::Task<> Announce();

    std::vector<std::unique_ptr<Achievement>> m_achievements;
    bool m_loaded = false;
};

}  // namespace kickvane
