#pragma once

#include "engine/storage/Settings.h"

namespace kickvane {

// What the player agreed to.
struct UserAgreenData {
    static bool IsUserAgree() { return engine::Settings::GetInt("IsUserAgree") == 1; }
    static bool IsFirstLoginTipShow() { return engine::Settings::GetInt("IsFirstLoginTipShow", 1) == 1; }
};

}  // namespace kickvane
