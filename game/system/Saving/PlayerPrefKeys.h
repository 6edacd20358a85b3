#pragma once

// All keys of the settings store, but for those that one class keeps to itself. A file includes those that it needs.
#include "game/system/Saving/GuideKeys.h"
#include "game/system/Saving/MessageKeys.h"
#include "game/system/Saving/ProfileKeys.h"
#include "game/system/Saving/SeasonKeys.h"
#include "game/system/Saving/SettingsKeys.h"
#include "game/system/Saving/ShopKeys.h"

namespace kickvane::PlayerPrefKeys {

std::string GetKeyGameRound(int competition, const std::string& tla);
std::string GetKeyGameRoundEvent();
std::string GetChallengeNotificationDaysLeft(const std::string& eventName, int days);
std::string GetChallengeNotificationHoursLeft(const std::string& eventName, int hours);

// Forgets what belongs to a deleted career.
void DeleteProfilePlayerPrefs(int profile);

}  // namespace kickvane::PlayerPrefKeys
