#pragma once

#include "engine/core/DateTime.h"
#include "game/pages/Shop/ShopCrateConfigurer.h"

namespace kickvane {

struct OnlineCrateInfo;

// The card of a crate that a server sells for a while. No server sends one yet.
class OnlineCrateConfigurer : public ShopCrateConfigurer {
public:
    void SetConfig(const OnlineCrateInfo& crate);
    static std::string TimeText(engine::TimeSpan left);  // "3d 8h", then as that of an offer

private:
    engine::TaskHandle m_timer;
};

}  // namespace kickvane
