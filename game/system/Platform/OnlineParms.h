#pragma once

#include <optional>
#include <string>

#include "engine/core/Ref.h"
#include "game/system/Services/FlowGroup.h"

namespace kickvane {

struct OnlineParamsData {
    bool IsPvpOpened = false;  // rating the game pays a reward
};

// Switches of the running game from a small file per channel, read again every minute: GameRoot::OnlineParms.
class OnlineParms : public engine::Trackable {
public:
    static constexpr double RefreshInterval = 60;  // seconds

    explicit OnlineParms(const std::string& channel);
    void Start();
    const std::optional<OnlineParamsData>& Data() const { return m_data; }
    bool IsPvpOpened() const { return m_data && m_data->IsPvpOpened; }

    static engine::Task<OnlineParamsData> GetOnlineParamsData(std::string uri);

private:
    engine::Task<> KeepFresh();
    std::string m_channel, m_uri;
    std::optional<OnlineParamsData> m_data;
    FlowGroup m_flows;
};

}  // namespace kickvane
