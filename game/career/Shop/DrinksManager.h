#pragma once

#include <string>

#include "engine/core/DateTime.h"
#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"

namespace kickvane {

class Comprable;

// Applies what the energy tab of the shop sells, and runs the time of unlimited energy.
class DrinksManager : public engine::Component, public engine::Single<DrinksManager> {
public:
    bool EnergyBuffActive() const { return m_buffActive; }
    engine::DateTime EnergyBuffEnd() const { return m_buffEnd; }  // UTC
    void SetEnergyBuffEnd(engine::DateTime end) { m_buffEnd = end; }
    int RemainingBuffDuration() const { return m_remainingSeconds; }

    void PurchaseItem(const std::string& name);
    void ConsumeItem(const Comprable& item);
    void RewardInfiniteEnergy(int minutes);
    void ActivateInfiniteEnergy(int minutes);
    void ExtendInfiniteEnergy(int minutes);
    void EndInfiniteEnergy();
    void ResetVideoEnergyCount();
    engine::Event<> OnPointsOwed;  // a drink gave some

    void LoadData(int profile);
    void SaveData();
    engine::DateTime LastTimeChecked;  // when the buff was last seen to run

    void OnStart() override;

private:
    void CheckTime();
    void BeginCountdown();
    engine::Task<> Countdown();

    engine::DateTime m_buffEnd;
    engine::TimeSpan m_clockBehind;
    engine::TaskHandle m_countdown;
    int m_remainingSeconds = 0;
    bool m_buffActive = false;
};

}  // namespace kickvane
