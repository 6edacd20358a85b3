#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// The offer of the moment.
class PacksGUI : public engine::Component, public engine::Single<PacksGUI> {
public:
    void OnButtonOfferClicked() {}
};

}  // namespace kickvane
