#pragma once

#include <string_view>

namespace kickvane {

// Lines of the framework's own parts: to GameRoot::Log, or to the engine's log as long as no app root runs.
void FrameworkWarning(std::string_view message);
void FrameworkError(std::string_view message);

}  // namespace kickvane
