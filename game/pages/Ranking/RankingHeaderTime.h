#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Component.h"
#include "engine/ui/Label.h"

namespace kickvane {

// On a label: how long the week of the ranking still goes. It ends on Monday at 0:00 UTC and is closed five minutes
// before.
class RankingHeaderTime : public engine::Component {
public:
    void OnStart() override;
    void OnFrame() override;

private:
    engine::Ref<engine::Label> m_label;
};

}  // namespace kickvane
