#include "game/system/Services/LogComponent.h"

#include <stdexcept>

namespace kickvane {

void LogComponent::OnAcquire(const std::any& userData) {
    Entity::OnAcquire(userData);
    MinLogLevel = engine::LogLevel::Debug;
    m_listeners.clear();
}

void LogComponent::Write(engine::LogLevel level, std::string_view message) {
    if (MinLogLevel > level) return;
    if (level == engine::LogLevel::Fatal) throw std::runtime_error(std::string(message));
    if (level == engine::LogLevel::Debug)
        engine::LogInfo("<color=#888888>{}</color>", message);
    else
        engine::Log(level, message);
    for (std::size_t i = 0; i < m_listeners.size(); ++i) m_listeners[i](level, message);
}

}  // namespace kickvane
