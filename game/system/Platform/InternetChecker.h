#pragma once

#include <string>

#include "engine/tasks/Task.h"
#include "game/system/Saving/BuildSettings.h"

namespace kickvane {

// Asks a web server for a sign of life. Nothing uses it yet.
class InternetChecker {
public:
    static constexpr double timeoutSeconds = 3;
    std::string checkUrl = BuildSettings::ProbeSite();

    bool InternetConnection() const { return m_connected; }  // at the last check
    engine::Task<> CheckConnectionStatus();

private:
    bool m_connected = false;
};

}  // namespace kickvane
