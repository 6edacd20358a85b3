/*
 * Registers the rewards manager as a component and defines its methods with empty bodies: calling
 * them changes no state, and the tasks among them end without waiting for anything. Flags and
 * amounts that callers read afterwards are therefore as they were before the call.
 */
#include "game/Rewards/RewardsMNG.h"

namespace kickvane {

void RewardsMNG::AddGoals(int) {}
engine::Task<> RewardsMNG::GetQuick() { co_return; }
engine::Task<> RewardsMNG::GetQuickForSideBarGrant() { co_return; }
engine::Task<> RewardsMNG::GetSlow() { co_return; }
void RewardsMNG::GetLevelUpRewards() {}
void RewardsMNG::GetCompetitionRewards(int) {}
void RewardsMNG::LoadData(int) {}
void RewardsMNG::SaveData() {}
void RewardsMNG::CheckAvailability() {}
void RewardsMNG::DescribeFields(engine::FieldList&) {}
void RewardsMNG::OnCreated() {}
void RewardsMNG::OnQuit() {}
void RewardsMNG::OnProfileLoaded(int) {}
void RewardsMNG::UpdateTimes() {}
void RewardsMNG::FinishOpening() {}
engine::Task<> RewardsMNG::FinishAfterFrame() { co_return; }
void RewardsMNG::FailOpening(const std::string&) {}

ENGINE_COMPONENT(RewardsMNG);

}  // namespace kickvane
