#pragma once

#include "engine/tasks/Task.h"

namespace kickvane {

// Asks a web server for a sign of life.
class InternetChecker {
public:
    static constexpr double timeoutSeconds = 3;
    bool InternetConnection() const { return m_connected; }  // at the last check
    engine::Task<> CheckConnectionStatus();

private:
    bool m_connected = false;
};

}  // namespace kickvane
