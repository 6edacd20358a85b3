#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Above the table before a match: the strength of both sides as numbers.
class ContainerPreclasificationGUI : public engine::Component {
public:
    void OnEnabled() override;
};

}  // namespace kickvane
