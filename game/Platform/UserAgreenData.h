#pragma once

#include "engine/storage/Settings.h"

namespace kickvane {

// What the player agreed to.
struct UserAgreenData {
    static bool IsUserAgree() { return engine::Settings::GetInt("IsUserAgree") == 1; }
    static void SetIsUserAgree(bool agrees) { engine::Settings::SetInt("IsUserAgree", agrees); }
    static bool IsFirstLoginTipShow() { return engine::Settings::GetInt("IsFirstLoginTipShow", 1) == 1; }
    static void SetIsFirstLoginTipShow(bool shows) { engine::Settings::SetInt("IsFirstLoginTipShow", shows); }
};

}  // namespace kickvane
