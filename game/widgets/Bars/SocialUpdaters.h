#pragma once

#include "game/career/Relations/RelacionesMNG.h"
#include "game/widgets/Bars/ProgressBarUpdater.h"

namespace kickvane {

// The bar of one relation, in percent of the highest value, with a badge while it needs care. What luxury goods add
// doesn't show here.
class SocialGenericUpdater : public ProgressBarUpdater {
public:
    SocialGenericUpdater(UpdaterKind kind, const char* name, const char* relation)
        : ProgressBarUpdater(kind, name), m_relation(relation) {}
    int GetValue() const override;
    void UpdateNotification() override;

protected:
    virtual bool NeedsCare() const;

private:
    const char* m_relation;
};

class CoachRelationProgressBarUpdater : public SocialGenericUpdater {
public:
    CoachRelationProgressBarUpdater()
        : SocialGenericUpdater(UpdaterKind::SocialCoach, "CoachRelation", RelacionesMNG::COACH) {}
    int GetValue() const override;
    // What a contract that is being talked about would make of it. The badge keeps to the real value.
    bool newContractFakeCoachValue = false;
    int FakeCoachValue = 0;
    bool ShowsProposal() const override { return newContractFakeCoachValue; }
};

class TeamRelationProgressBarUpdater : public SocialGenericUpdater {
public:
    TeamRelationProgressBarUpdater()
        : SocialGenericUpdater(UpdaterKind::SocialTeam, "TeamRelation", RelacionesMNG::TEAM) {}
};

class FansRelationProgressBarUpdater : public SocialGenericUpdater {
public:
    FansRelationProgressBarUpdater()
        : SocialGenericUpdater(UpdaterKind::SocialFans, "FansRelation", RelacionesMNG::FANS) {}
};

class SponsorsRelationProgressBarUpdater : public SocialGenericUpdater {
public:
    SponsorsRelationProgressBarUpdater()
        : SocialGenericUpdater(UpdaterKind::SocialSponsors, "SponsorsRelation", RelacionesMNG::SPONSORS) {}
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
        : SelectionRelationUpdater(UpdaterKind::SocialSelectionCoach, "SelectionCoachRelation",
                                   RelacionesMNG::NAT_COACH) {}
};

class SelectionTeamRelationProgressBarUpdater : public SelectionRelationUpdater {
public:
    SelectionTeamRelationProgressBarUpdater()
        : SelectionRelationUpdater(UpdaterKind::SocialSelectionTeam, "SelectionTeamRelation", RelacionesMNG::NAT_TEAM) {
    }
};

class SelectionFansRelationProgressBarUpdater : public SelectionRelationUpdater {
public:
    SelectionFansRelationProgressBarUpdater()
        : SelectionRelationUpdater(UpdaterKind::SocialSelectionFans, "SelectionFansRelation", RelacionesMNG::NAT_FANS) {
    }
};

// All relations that count for his next match, as a gauge.
class SocialCircleProgressBarUpdater : public CircleProgressBarUpdater {
public:
    SocialCircleProgressBarUpdater() : CircleProgressBarUpdater(UpdaterKind::Social, "SocialCircle") {}
    void SetReferences() override;
    int GetValue() const override;
};

}  // namespace kickvane
