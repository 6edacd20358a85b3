#pragma once

#include "game/Menus/Updaters/ProgressBarUpdater.h"

namespace kickvane {

// The bar of one relation, in percent of the highest value, with a badge while it needs care. What luxury goods add
// doesn't show here.
class SocialGenericUpdater : public ProgressBarUpdater {
public:
    using ProgressBarUpdater::ProgressBarUpdater;
    static int Percent(float relation);  // cut off, not rounded
    int GetValue() const override;
    void UpdateNotification() override;

protected:
    virtual float Relation() const = 0;  // without bonus, 0 to 75
    virtual bool NeedsCare() const;
};

class CoachRelationProgressBarUpdater : public SocialGenericUpdater {
public:
    CoachRelationProgressBarUpdater() : SocialGenericUpdater(UpdaterKind::SocialCoach, "CoachRelation") {}
    int GetValue() const override;
    // What a contract that is being talked about would make of it. The badge keeps to the real value.
    bool newContractFakeCoachValue = false;
    int FakeCoachValue = 0;
    bool ShowsProposal() const override { return newContractFakeCoachValue; }

protected:
    float Relation() const override;
};

class TeamRelationProgressBarUpdater : public SocialGenericUpdater {
public:
    TeamRelationProgressBarUpdater() : SocialGenericUpdater(UpdaterKind::SocialTeam, "TeamRelation") {}

protected:
    float Relation() const override;
};

class FansRelationProgressBarUpdater : public SocialGenericUpdater {
public:
    FansRelationProgressBarUpdater() : SocialGenericUpdater(UpdaterKind::SocialFans, "FansRelation") {}

protected:
    float Relation() const override;
};

// Goes to 100 by itself.
class SponsorsRelationProgressBarUpdater : public SocialGenericUpdater {
public:
    SponsorsRelationProgressBarUpdater() : SocialGenericUpdater(UpdaterKind::SocialSponsors, "SponsorsRelation") {}
    int GetValue() const override;

protected:
    float Relation() const override;
};

class SelectionRelationUpdater : public SocialGenericUpdater {
public:
    using SocialGenericUpdater::SocialGenericUpdater;

protected:
    bool NeedsCare() const override;  // only while he is called up
};

class SelectionCoachRelationProgressBarUpdater : public SelectionRelationUpdater {
public:
    SelectionCoachRelationProgressBarUpdater()
        : SelectionRelationUpdater(UpdaterKind::SocialSelectionCoach, "SelectionCoachRelation") {}

protected:
    float Relation() const override;
};

class SelectionTeamRelationProgressBarUpdater : public SelectionRelationUpdater {
public:
    SelectionTeamRelationProgressBarUpdater()
        : SelectionRelationUpdater(UpdaterKind::SocialSelectionTeam, "SelectionTeamRelation") {}

protected:
    float Relation() const override;
};

class SelectionFansRelationProgressBarUpdater : public SelectionRelationUpdater {
public:
    SelectionFansRelationProgressBarUpdater()
        : SelectionRelationUpdater(UpdaterKind::SocialSelectionFans, "SelectionFansRelation") {}

protected:
    float Relation() const override;
};

// All relations that count for his next match, as a gauge.
class SocialCircleProgressBarUpdater : public CircleProgressBarUpdater {
public:
    SocialCircleProgressBarUpdater() : CircleProgressBarUpdater(UpdaterKind::Social, "SocialCircle") {}
    void SetReferences() override;
    int GetValue() const override;
};

}  // namespace kickvane
