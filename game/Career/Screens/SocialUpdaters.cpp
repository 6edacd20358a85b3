/*
 * Feeds the bars and the gauge of the social screen from RelacionesMNG. Each bar names its source
 * in Relation, while the shared base turns that into a percentage and decides on the badge.
 * Subclasses step in where the scale or the rule differs.
 */
#include "game/Career/Screens/SocialUpdaters.h"

#include "game/Career/RelacionesMNG.h"
#include "game/Career/SocialRelationNotificationUtil.h"
#include "game/Menus/Updaters/BaseLerper.h"
#include "game/World/OvValues.h"

namespace kickvane {

// Only the concrete bars are listed: the two shared bases leave Relation open and can't be
// created.
ENGINE_COMPONENT(CoachRelationProgressBarUpdater);
ENGINE_COMPONENT(TeamRelationProgressBarUpdater);
ENGINE_COMPONENT(FansRelationProgressBarUpdater);
ENGINE_COMPONENT(SponsorsRelationProgressBarUpdater);
ENGINE_COMPONENT(SelectionCoachRelationProgressBarUpdater);
ENGINE_COMPONENT(SelectionTeamRelationProgressBarUpdater);
ENGINE_COMPONENT(SelectionFansRelationProgressBarUpdater);
ENGINE_COMPONENT(SocialCircleProgressBarUpdater);

using Rules = SocialRelationNotificationUtil;

// With a top value of 75, a relation of 50 gives 66.
int SocialGenericUpdater::Percent(float relation) {
    return static_cast<int>(relation * (100.0F / OvValues::MAX_BASE_RELATION));
}

int SocialGenericUpdater::GetValue() const { return Percent(Relation()); }
// Tests the raw relation, not the percentage on the bar.
bool SocialGenericUpdater::NeedsCare() const { return Rules::IsLowRelation(Relation()); }
void SocialGenericUpdater::UpdateNotification() {
    // A bar that is switched off hides its badge too.
    if (m_notification) m_notification->SetActive(Object().IsActive() && NeedsCare());
}

// The proposed value is on the relation scale and goes through the same conversion as the real
// one.
int CoachRelationProgressBarUpdater::GetValue() const {
    return newContractFakeCoachValue ? Percent(static_cast<float>(FakeCoachValue)) : SocialGenericUpdater::GetValue();
}
float CoachRelationProgressBarUpdater::Relation() const {
    return RelacionesMNG::Required().getEntrenadorClubWithoutBonus();
}
float TeamRelationProgressBarUpdater::Relation() const { return RelacionesMNG::Required().getEquipoClubWithoutBonus(); }
float FansRelationProgressBarUpdater::Relation() const { return RelacionesMNG::Required().getFansClubWithoutBonus(); }

// Already runs to 100; Percent would turn 80 into 106.
int SponsorsRelationProgressBarUpdater::GetValue() const { return static_cast<int>(Relation()); }
float SponsorsRelationProgressBarUpdater::Relation() const { return RelacionesMNG::Required().getPatrocinadores(); }

bool SelectionRelationUpdater::NeedsCare() const { return Rules::IsCalledUp() && SocialGenericUpdater::NeedsCare(); }
float SelectionCoachRelationProgressBarUpdater::Relation() const {
    return RelacionesMNG::Required().getEntrenadorSeleccionWithoutBonus();
}
float SelectionTeamRelationProgressBarUpdater::Relation() const {
    return RelacionesMNG::Required().getEquipoSeleccionWithoutBonus();
}
float SelectionFansRelationProgressBarUpdater::Relation() const {
    return RelacionesMNG::Required().getFansSeleccionWithoutBonus();
}

void SocialCircleProgressBarUpdater::SetReferences() {
    // The base goes first, since the label is only checked for after it has set its references.
    CircleProgressBarUpdater::SetReferences();
    if (m_labelProgressLerper) m_labelProgressLerper->SetSuffix("%");
}
int SocialCircleProgressBarUpdater::GetValue() const { return RelacionesMNG::Required().GetPromedioRelaciones(); }

}  // namespace kickvane
