#pragma once

#include "game/system/Saving/PrefKey.h"

namespace kickvane::PlayerPrefKeys {

// What he has set, his account, and the careers there are.
inline const PrefKey SETTINGS_LANGUAGE{"Language", "SETTINGS_LANGUAGE"};
inline const PrefKey SETTINGS_SOUNDS{"SETTINGS_SOUNDS"};
inline const PrefKey SETTINGS_EFFECTS{"SETTINGS_EFFECTS"};
inline const PrefKey SETTINGS_QUALITY{"SETTINGS_QUALITY"};
inline const PrefKey SETTINGS_QUALITY_SLIDER{"SETTINGS_QUALITY_SLIDER"};
inline const PrefKey SETTINGS_QUALITY_CHOSEN{"SETTINGS_QUALITY_CHOSEN"};  // he has moved that slider
inline const PrefKey SETTINGS_NOTIFICATIONS{"SETTINGS_NOTIFICATIONS"};
inline const PrefKey SETTINGS_MEASUREMENT_UNIT{"SETTINGS_MEASUREMENT_UNIT"};
inline const PrefKey MATCH_SPEED{"MATCH_SPEED"};
inline const PrefKey NOTIFICATIONS_ALLOWED{"NOTIFICATIONS_ALLOWED"};
inline const PrefKey POLICY_ACCEPTED{"POLICY_ACCEPTED"};
inline const PrefKey PLAY_SERVICES{"PLAY_SERVICES"};
inline const PrefKey SETTINGS_LAST_DATE_EMAIL_SENT{"SETTINGS_LAST_DATE_EMAIL_SENT"};
inline const PrefKey SETTINGS_EMAILS_SENT{"SETTINGS_EMAILS_SENT"};
inline const PrefKey COUNT_TOTAL_CAREERS{"COUNT_TOTAL_CAREERS"};
inline const PrefKey FREE_CAREER_SLOTS{"FREE_CAREER_SLOTS"};
inline const PrefKey PROFILE_INDEX{"PROFILE_INDEX"};
inline const PrefKey FIRST_PROFILE{"FIRST_PROFILE"};
inline const PrefKey NEW_PLAYER{"NEW_PLAYER"};
inline const PrefKey SOCIAL_PROFILE_CREATED{"SOCIAL_PROFILE_CREATED"};
inline const PrefKey SOCIAL_PROFILE_INDEX{"SOCIAL_PROFILE_INDEX"};
inline const PrefKey FIRST_SESSION{"FIRST_SESSION"};
inline const PrefKey LEVEL_USER{"LEVEL_USER"};
inline const PrefKey EXPERIENCE_USER{"EXPERIENCE_USER"};
inline const PrefKey LOCAL_SAVE_VERSION{"LOCAL_SAVE_VERSION"};
inline const PrefKey CLOUD_SAVE_VERSION{"CLOUD_SAVE_VERSION"};
inline const PrefKey LOCAL_SAVE_TIME{"LOCAL_SAVE_TIME"};
inline const PrefKey CLOUD_SAVE_TIME{"CLOUD_SAVE_TIME"};
inline const PrefKey QA_PLAYER_IS_IN_TESTING_GROUP{"QA_PLAYER_IS_IN_TESTING_GROUP"};
inline const PrefKey PLAYER_IS_IN_TESTING_GROUP{"PLAYER_IS_IN_TESTING_GROUP#"};

inline constexpr const char* USER_ID = "user_id";  // of his account
inline constexpr const char* REAL_NAME_COMPLIANCE_OK = "REAL_NAME_COMPLIANCE_OK";
inline constexpr const char* QUALITY_WIDTH_SCREEN = "QualityMNG.WidthScreen";
inline constexpr const char* QUALITY_HEIGHT_SCREEN = "QualityMNG.HeightScreen";

}  // namespace kickvane::PlayerPrefKeys
