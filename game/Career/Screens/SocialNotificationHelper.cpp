/*
 * Keeps a badge in line with the relations by asking the shared rule again after each change or
 * load.
 */
#include "game/Career/Screens/SocialNotificationHelper.h"

#include "game/Career/RelacionesMNG.h"
#include "game/Career/SocialRelationNotificationUtil.h"

namespace kickvane {

ENGINE_COMPONENT(SocialNotificationHelper);

void SocialNotificationHelper::OnStart() {
    RelacionesMNG& relations = RelacionesMNG::Required();
    relations.OnAnyRelationUpdated.Add(this, &SocialNotificationHelper::OnRelationUpdated);
    relations.OnRelationshipsLoaded.Add(this, &SocialNotificationHelper::OnRelationUpdated);

    // Relations loaded before this point raise no further event, so the first state is fetched
    // here.
    OnRelationUpdated();
}

void SocialNotificationHelper::OnRelationUpdated() {
    // Objects without such a child are left alone.
    if (engine::SceneObject* badge = ChildOptional("Notification"))
        badge->SetActive(SocialRelationNotificationUtil::ShouldShowMainNavNotification());
}

}  // namespace kickvane
