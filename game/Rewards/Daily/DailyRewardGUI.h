#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// The calendar of daily rewards. A tap on today's gift, or on the button, gives it.
class DailyRewardGUI : public engine::Component {
public:
    enum class CategoryItem { COMMON, RARE, EPIC };

    void GiveRewards();
    void OnClose() { Object().Destroy(); }

    void OnStart() override;

private:
    void FillSlot(engine::SceneObject& slot, int day);
};

}  // namespace kickvane
