#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// A small score panel with flags, filled when it is asked to. No screen has one yet.
class PartidoMenuGUI : public engine::Component {
public:
    void LoadData();
};

}  // namespace kickvane
