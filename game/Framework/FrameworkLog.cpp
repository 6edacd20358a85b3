/*
 * GameRoot::Log is looked at anew on each call, so messages change over as soon as it is set or
 * cleared.
 */
#include "game/Framework/FrameworkLog.h"

#include "game/Framework/GameRoot.h"
#include "game/Framework/LogComponent.h"

namespace kickvane {

void FrameworkWarning(std::string_view message) {
    GameRoot::Log ? GameRoot::Log->Warn(message) : engine::Log(engine::LogLevel::Warning, message);
}
void FrameworkError(std::string_view message) {
    GameRoot::Log ? GameRoot::Log->Error(message) : engine::Log(engine::LogLevel::Error, message);
}

}  // namespace kickvane
