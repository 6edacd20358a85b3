#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// On the button that opens TTGuideSideBarPanel. It hides itself, and nothing shows it yet.
class TTGuideSideBarBtn : public engine::Component {
public:
    void OnCreated() override;
};

}  // namespace kickvane
