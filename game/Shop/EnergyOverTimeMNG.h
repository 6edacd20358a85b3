#pragma once

#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// Gives energy back while time passes, also while the game is closed.
class EnergyOverTimeMNG : public engine::Component, public engine::Single<EnergyOverTimeMNG> {
public:
    static constexpr int ENERGY_PIECES_RECOVERY = 4;

    int RemainingSeconds() const { return m_remainingSeconds; }  // to the next pieces; 0 when full
    bool DataLoaded() const { return m_dataLoaded; }
    bool Recovering() const { return m_recovering; }
    int GetSecondsUntilEnergyFull() const { return GetEnergyMaxRemainingSeconds(); }
    int GetEnergyMaxRemainingSeconds() const;
    // Credits every whole interval that has passed.
    void CheckRecovery();

    void OnStart() override;
    void OnDestroyed() override;

private:
    void OnProfileLoaded(int profile);
    void OnEnergyUpdated();
    void OnLuxuryUpdated();
    void OnTutorialEnd();
    void LoadData();
    void SaveData();
    void ResetData();
    void ContinueCounting();
    void BeginChecks();
    void StopChecks();
    engine::Task<> Checks();
    static int IntervalSeconds();

    engine::DateTime m_lastTimeChecked;  // UTC
    int m_remainingSeconds = 0, m_recoveryTime = 0;
    int m_checksNumber = 0;
    bool m_dataLoaded = false, m_recovering = false;
};

}  // namespace kickvane
