#pragma once

#include <string>

#include "engine/core/DateTime.h"
#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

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
    engine::Event<bool> OnConnectionChanged;  // the shop's cards listen

    bool OnlineCrateIsLoaded() const { return SpecialCrateInfoIsLoaded && SpecialCrateIsLoaded; }
    // Nothing calls these two yet.
    void RefreshAllCrates(bool connected) { OnConnectionChanged(connected); }
    void LoadOnlineCrateInfo(const std::string& json);
    void OnStart() override;
};

}  // namespace kickvane
