#pragma once

#include <optional>

#include "engine/scene/Component.h"
#include "engine/ui/Theme.h"

namespace kickvane {

// A tile of the home page where things can be collected. Only while there is one it has its own colour, so that the
// page shows at a glance what waits for him.
class CollectTile : public engine::Component {
public:
    void SetReady(bool ready);

private:
    std::optional<engine::Paint> m_color;
};

}  // namespace kickvane
