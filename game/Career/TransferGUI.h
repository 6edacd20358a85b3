#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// Offers of other clubs.
class TransferGUI : public engine::Component, public engine::Single<TransferGUI> {
public:
    void Show(bool /*midSeason*/) {}
};

}  // namespace kickvane
