#pragma once

#include "game/system/Platform/LmRemoteSave.h"
#include "game/system/Saving/SavableData.h"

namespace kickvane {

// Which of the gifts for following the game's cards were paid. It survives a new install.
class TTSubscribeData : public SavableData, public IInitAsync {
public:
    static constexpr const char* REMOTE_SAVE_KEY = "TTSubscribeData";

    struct TTSubscribeAwardInfo : LmRemoteSaveData {
        bool IsGetFreePackSubscribeAward = false, IsGetEnergySubscribeAward = false;
        void DescribeMembers(engine::RecordMembers& members) override;
    };

    const TTSubscribeAwardInfo& Awards() const { return m_subscribeAwardInfo; }
    void SetGetFreePackSubscribeAward() { Set(&TTSubscribeAwardInfo::IsGetFreePackSubscribeAward); }
    void SetGetEnergySubscribeAward() { Set(&TTSubscribeAwardInfo::IsGetEnergySubscribeAward); }

    engine::Task<> InitAsync() override;
    void DescribeMembers(engine::RecordMembers& members) override;

private:
    void Set(bool TTSubscribeAwardInfo::* award);
    TTSubscribeAwardInfo m_subscribeAwardInfo;
};

}  // namespace kickvane
