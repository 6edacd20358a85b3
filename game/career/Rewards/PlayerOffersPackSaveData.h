#pragma once

#include <string>
#include <vector>

#include "game/system/Saving/SavableData.h"

namespace kickvane {

// The time for which a pack is offered, in UTC. The file holds it as ticks and as dates; the ticks count.
struct InitializedPackRecord : engine::Record {
    std::string Id;
    std::int64_t StartUtcTicks = 0, EndUtcTicks = 0;

    InitializedPackRecord() = default;
    InitializedPackRecord(std::string id, engine::DateTime start, engine::DateTime end)
        : Id(std::move(id)), StartUtcTicks(start.ticks), EndUtcTicks(end.ticks) {}
    engine::DateTime StartUtc() const { return {StartUtcTicks}; }
    engine::DateTime EndUtc() const { return {EndUtcTicks}; }

    void DescribeMembers(engine::RecordMembers& members) override;
};

// Which packs the player bought, which run, and which ran out.
class PlayerOffersPackSaveData : public SavableData {
public:
    static constexpr int CurrentVersion = 1;

    int Version = CurrentVersion;
    bool PremiumUser = false;
    std::vector<std::string> OwnedPackIds;
    std::vector<InitializedPackRecord> InitializedPacks;
    std::vector<std::string> ExpiredPackIds;

    void ClearAll();
    void DescribeMembers(engine::RecordMembers& members) override;
};

}  // namespace kickvane
