#pragma once

#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

class ShopCrateConfigurer;

// A crate that is sold between two dates only.
struct OnlineCrateInfo {
    std::string Title = "Test";
    int Price = 0;  // gems
    int MinVersion = 0;
    engine::DateTime StartDate;  // UTC
    engine::DateTime EndDate = engine::DateTime::Of(9999, 12, 31);
    bool IsActive() const;
};

class CratesMNG : public engine::Component, public engine::Single<CratesMNG> {
public:
    bool SpecialCrateIsLoaded = false;
    bool SpecialCrateInfoIsLoaded = false;
    bool DropRatioButtonEnabled = false;
    OnlineCrateInfo OnlineCrate;
    std::vector<engine::Ref<ShopCrateConfigurer>> ShopCrates;  // the cards of the shop that was filled last

    bool OnlineCrateIsLoaded() const { return SpecialCrateInfoIsLoaded && SpecialCrateIsLoaded; }
    // Nothing calls these two yet.
    void RefreshAllCrates(bool connected);
    void LoadOnlineCrateInfo(const std::string& json);
    void OnStart() override;
};

}  // namespace kickvane
