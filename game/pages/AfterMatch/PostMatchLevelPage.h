#pragma once

#include <array>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace kickvane {

class LevelCircleProgressBarUpdater;
class ProgressBarUpdater;
enum class MatchReward;

// His match in numbers, the experience it brings, and what coach, team mates and fans made of it. The page pays these
// rewards when its animation reaches them, or all at once.
class PostMatchLevelPage : public engine::Component {
public:
    engine::Event<> Completed;

    void Begin();
    // False while the tutorial wants the player to look at his relations.
    bool ShowPerformanceValuesWithNoWait();
    void Leave();

    void DescribeFields(engine::FieldList& fields) override;

private:
    struct Relation {
        MatchReward reward;
        const char *bar, *key;
        engine::Ref<ProgressBarUpdater> updater;
    };
    engine::Task<> SetPerformanceValues();
    engine::Task<> SocialUpdaters();
    void SetPerformanceAtOnce();
    void PayRelationsAtOnce();
    void ShowWhatCounted();
    void ShowStarman();
    void ShowExperienceTarget(int experience);
    void ShowXPBoosterExperiencePlus();
    void ShowRelationTarget(const Relation& relation);
    void PrepareRelations(bool national);
    void RaiseRelations();

    void ShowNewLevelPopUp(LevelCircleProgressBarUpdater* circle);
    void OnBackFromLevelUpPopup();
    void DelayedSocialUpdaters() { Routine(SocialUpdaters()); }

    std::array<Relation, 3> m_relations;
    engine::Ref<LevelCircleProgressBarUpdater> m_levelUpdater;
    engine::TemplateName m_levelUp;
};

}  // namespace kickvane
