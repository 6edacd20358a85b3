#pragma once

#include "engine/storage/Settings.h"

namespace kickvane {

// What the player agreed to. Nothing asks yet.
struct UserAgreenData {
    static bool IsUserAgree() { return engine::Settings::GetInt("IsUserAgree") == 1; }
    static bool IsFirstLoginTipShow() { return engine::Settings::GetInt("IsFirstLoginTipShow", 1) == 1; }
    static void SetUserAgree(bool agrees) { engine::Settings::SetInt("IsUserAgree", agrees ? 1 : 0); }
    static void SetFirstLoginTipShow(bool shown) { engine::Settings::SetInt("IsFirstLoginTipShow", shown ? 1 : 0); }
};

}  // namespace kickvane
