#include "game/widgets/Bars/SocialUpdaters.h"

#include "game/career/Relations/SocialRelationNotificationUtil.h"
#include "game/widgets/Bars/BaseLerper.h"

namespace kickvane {

ENGINE_COMPONENT(CoachRelationProgressBarUpdater);
ENGINE_COMPONENT(TeamRelationProgressBarUpdater);
ENGINE_COMPONENT(FansRelationProgressBarUpdater);
ENGINE_COMPONENT(SponsorsRelationProgressBarUpdater);
ENGINE_COMPONENT(SelectionCoachRelationProgressBarUpdater);
ENGINE_COMPONENT(SelectionTeamRelationProgressBarUpdater);
ENGINE_COMPONENT(SelectionFansRelationProgressBarUpdater);
ENGINE_COMPONENT(SocialCircleProgressBarUpdater);

using Rules = SocialRelationNotificationUtil;

int SocialGenericUpdater::GetValue() const { return RelacionesMNG::Required().ShownPercent(m_relation); }
bool SocialGenericUpdater::NeedsCare() const { return Rules::IsLowRelation(m_relation); }
void SocialGenericUpdater::UpdateNotification() {
    if (m_notification) m_notification->SetActive(Object().IsActive() && NeedsCare());
}

int CoachRelationProgressBarUpdater::GetValue() const {
    return newContractFakeCoachValue
               ? RelacionesMNG::ShownPercent(RelacionesMNG::COACH, static_cast<float>(FakeCoachValue))
               : SocialGenericUpdater::GetValue();
}

bool SelectionRelationUpdater::NeedsCare() const { return Rules::IsCalledUp() && SocialGenericUpdater::NeedsCare(); }

void SocialCircleProgressBarUpdater::SetReferences() {
    CircleProgressBarUpdater::SetReferences();
    m_labelProgressLerper->ShowPercent();
}
int SocialCircleProgressBarUpdater::GetValue() const { return RelacionesMNG::Required().ShownAverage(); }

}  // namespace kickvane
