#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Shows its child "Notification" while any relation needs care.
class SocialNotificationHelper : public engine::Component {
public:
    void OnRelationUpdated();
    void OnStart() override;
};

}  // namespace kickvane
