#include "game/system/Saving/Switches.h"

#include "engine/core/Text.h"
#include "engine/storage/Settings.h"

namespace kickvane {

bool IsSwitchedOn(const std::string& key, bool unstored) {
    return engine::ToBool(engine::Settings::GetText(key), unstored);
}
void SwitchOn(const std::string& key, bool on) { engine::Settings::SetText(key, on ? "True" : "False"); }

}  // namespace kickvane
