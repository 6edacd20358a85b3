#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// A ball for each try that is left in a drill.
class TrainingAttempsGUI : public engine::Component {
public:
    void SetAttempts(int left);
};

}  // namespace kickvane
