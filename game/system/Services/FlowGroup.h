#pragma once

#include <string>
#include <vector>

#include "engine/tasks/Scheduler.h"

namespace kickvane {

// Flows that belong together: whoever owns the group ends them all with one call, at the latest when the group goes.
class FlowGroup {
public:
    FlowGroup() = default;
    FlowGroup(const FlowGroup&) = delete;
    FlowGroup& operator=(const FlowGroup&) = delete;
    ~FlowGroup() { Stop(); }

    engine::TaskHandle Run(engine::Task<> task, std::string owner = "a flow of the framework") {
        std::erase_if(m_flows, [](const engine::TaskHandle& flow) { return !flow.IsRunning(); });
        m_flows.push_back(engine::Forget(std::move(task), std::move(owner)));
        return m_flows.back();
    }
    void Stop() {
        for (engine::TaskHandle& flow : std::exchange(m_flows, {})) flow.Stop();
    }

private:
    std::vector<engine::TaskHandle> m_flows;
};

}  // namespace kickvane
