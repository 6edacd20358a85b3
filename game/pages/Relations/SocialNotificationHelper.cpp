#include "game/career/Relations/SocialRelationNotificationUtil.h"
#include "game/widgets/Parts/CareerView.h"

namespace kickvane {

// Shows its child "Notification" while any relation needs care.
class SocialNotificationHelper : public CareerView {
protected:
    void Fill() override {
        if (engine::SceneObject* badge = ChildOptional("Notification"))
            badge->SetActive(SocialRelationNotificationUtil::ShouldShowMainNavNotification());
    }
};
ENGINE_COMPONENT(SocialNotificationHelper);

}  // namespace kickvane
