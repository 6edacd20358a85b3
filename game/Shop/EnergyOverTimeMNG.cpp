#include "game/Shop/EnergyOverTimeMNG.h"

namespace kickvane {

int EnergyOverTimeMNG::GetEnergyMaxRemainingSeconds() const { return {}; }
void EnergyOverTimeMNG::CheckRecovery() {}
void EnergyOverTimeMNG::OnStart() {}
void EnergyOverTimeMNG::OnDestroyed() {}
void EnergyOverTimeMNG::OnProfileLoaded(int) {}
void EnergyOverTimeMNG::OnEnergyUpdated() {}
void EnergyOverTimeMNG::OnLuxuryUpdated() {}
void EnergyOverTimeMNG::OnTutorialEnd() {}
void EnergyOverTimeMNG::LoadData() {}
void EnergyOverTimeMNG::SaveData() {}
void EnergyOverTimeMNG::ResetData() {}
void EnergyOverTimeMNG::ContinueCounting() {}
void EnergyOverTimeMNG::BeginChecks() {}
void EnergyOverTimeMNG::StopChecks() {}
engine::Task<> EnergyOverTimeMNG::Checks() { co_return; }
int EnergyOverTimeMNG::IntervalSeconds() { return {}; }

ENGINE_COMPONENT(EnergyOverTimeMNG);

}  // namespace kickvane
