#include "engine/scene/Component.h"
#include "game/career/Relations/RelacionesMNG.h"
#include "game/career/Relations/SocialRelationNotificationUtil.h"
#include "game/pages/Navigation/MainMenu.h"

namespace kickvane {

// Shows its child "Notification" while any relation needs care.
class SocialNotificationHelper : public engine::Component {
public:
    void OnRelationUpdated() {
        if (engine::SceneObject* badge = ChildOptional("Notification"))
            badge->SetActive(SocialRelationNotificationUtil::ShouldShowMainNavNotification());
    }
    void OnStart() override {
        RelacionesMNG& relations = RelacionesMNG::Required();
        relations.OnAnyRelationUpdated.Add(this, &SocialNotificationHelper::OnRelationUpdated);
        relations.OnRelationshipsLoaded.Add(this, &SocialNotificationHelper::OnRelationUpdated);
        // His country may have dropped him at the season's end.
        MainMenu::Required().OnEnabledCallback.Add(this, &SocialNotificationHelper::OnRelationUpdated);
        OnRelationUpdated();
    }
};
ENGINE_COMPONENT(SocialNotificationHelper);

}  // namespace kickvane
