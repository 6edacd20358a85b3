#include "game/career/Rewards/PlayerOffersPackSaveData.h"

namespace kickvane {

KICKVANE_SAVABLE(PlayerOffersPackSaveData);

void InitializedPackRecord::DescribeMembers(engine::RecordMembers& members) {
    engine::DateTime start = StartUtc(), end = EndUtc();
    members.Add("Id", Id);
    members.Add("StartUtcTicks", StartUtcTicks);
    members.Add("EndUtcTicks", EndUtcTicks);
    members.AddUtc("StartUtc", start);
    members.AddUtc("EndUtc", end);
}

void PlayerOffersPackSaveData::ClearAll() {
    Version = CurrentVersion;
    PremiumUser = false;
    OwnedPackIds.clear();
    InitializedPacks.clear();
    ExpiredPackIds.clear();
}

void PlayerOffersPackSaveData::DescribeMembers(engine::RecordMembers& members) {
    members.Add("Version", Version);
    members.Add("PremiumUser", PremiumUser);
    members.Add("OwnedPackIds", OwnedPackIds);
    members.Add("InitializedPacks", InitializedPacks);
    members.Add("ExpiredPackIds", ExpiredPackIds);
}

}  // namespace kickvane
