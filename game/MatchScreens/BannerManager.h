#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// Tells in slow motion how a play ended.
class BannerManager : public engine::Component, public engine::Single<BannerManager> {
public:
    void ShowChanceEndBanner() {}
    void ShowChanceEndBannerAndReplay() {}
};

}  // namespace kickvane
