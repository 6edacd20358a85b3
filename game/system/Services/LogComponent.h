#pragma once

#include <functional>

#include "engine/core/Log.h"
#include "game/system/Services/Entity.h"

namespace kickvane {

// The framework's log with levels: GameRoot::Log. Lines below MinLogLevel are dropped.
class LogComponent : public Entity, public ISingleton {
public:
    using LogDelegate = std::function<void(engine::LogLevel, std::string_view message)>;

    engine::LogLevel MinLogLevel = engine::LogLevel::Debug;

    void Debug(std::string_view message) { Write(engine::LogLevel::Debug, message); }
    void Info(std::string_view message) { Write(engine::LogLevel::Info, message); }
    void Warn(std::string_view message) { Write(engine::LogLevel::Warning, message); }
    void Error(std::string_view message) { Write(engine::LogLevel::Error, message); }
    // Stops the caller with an error that carries the message.
    void Fatal(std::string_view message) { Write(engine::LogLevel::Fatal, message); }

    // Told of every line that was written.
    void AddLogEvent(LogDelegate listener) { m_listeners.push_back(std::move(listener)); }
    void OnAcquire(const std::any& userData) override;

private:
    void Write(engine::LogLevel level, std::string_view message);
    std::vector<LogDelegate> m_listeners;
};

}  // namespace kickvane
