#include "game/system/Platform/TTSubscribeData.h"

#include "engine/tasks/Scheduler.h"

namespace kickvane {

KICKVANE_SAVABLE(TTSubscribeData);

void TTSubscribeData::TTSubscribeAwardInfo::DescribeMembers(engine::RecordMembers& members) {
    members.Add("Version", Version);
    members.Add("IsGetFreePackSubscribeAward", IsGetFreePackSubscribeAward);
    members.Add("IsGetEnergySubscribeAward", IsGetEnergySubscribeAward);
}

void TTSubscribeData::DescribeMembers(engine::RecordMembers& members) {
    members.Add("_subscribeAwardInfo", m_subscribeAwardInfo);
}

engine::Task<> TTSubscribeData::InitAsync() {
    LmRemoteSaveComponent store;
    const auto remote = co_await store.GetRemoteData<TTSubscribeAwardInfo>(REMOTE_SAVE_KEY);
    m_subscribeAwardInfo = LmRemoteSaveComponent::CheckAndGetRemoteData(remote, m_subscribeAwardInfo);
    RequestSave(SavePriority::High);
}

void TTSubscribeData::Set(bool TTSubscribeAwardInfo::* award) {
    m_subscribeAwardInfo.*award = true;
    ++m_subscribeAwardInfo.Version;
    RequestSave(SavePriority::Critical);  // with the award
    engine::Forget(
        [](TTSubscribeAwardInfo info) -> engine::Task<> {
            LmRemoteSaveComponent store;
            co_await store.SetRemoteData(REMOTE_SAVE_KEY, info);
        }(m_subscribeAwardInfo),
        "the copy of the subscriptions");
}

}  // namespace kickvane
