#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"

namespace kickvane {

// Gives energy back while time passes, also while the game is closed. Since when he waits for the next pieces stands in
// the settings, and nowhere else.
class EnergyOverTimeMNG : public engine::Component, public engine::Single<EnergyOverTimeMNG> {
public:
    static constexpr int ENERGY_PIECES_RECOVERY = 4;

    int RemainingSeconds() const;  // to the next pieces; 0 when full
    bool Recovering() const;       // he waits for them
    int GetSecondsUntilEnergyFull() const { return GetEnergyMaxRemainingSeconds(); }
    int GetEnergyMaxRemainingSeconds() const;
    // Credits every whole interval that has passed.
    void CheckRecovery();

    void OnStart() override;

private:
    void OnProfileLoaded(int profile);
    void OnEnergyUpdated();
    void OnSecond();

    bool m_dataLoaded = false;
};

}  // namespace kickvane
