#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Tells the player, once, that his progress can't be saved or that a part of it was lost. It waits until he is neither
// on the pitch nor behind another popup.
class SaveWarnings : public engine::Component {
public:
    void OnStart() override { Every(0, 0.25F, &SaveWarnings::Check); }

private:
    void Check();

    bool m_hasToldOfDisk = false;  // since it last took a file
};

}  // namespace kickvane
