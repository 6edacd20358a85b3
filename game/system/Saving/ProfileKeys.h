#pragma once

#include "game/system/Saving/PrefKey.h"

namespace kickvane::PlayerPrefKeys {

// His looks, his public profile and the ranking.
inline const PrefKey LIKES_PROFILE{"LIKES_PROFILE_#"};
inline const PrefKey VIEWS_PROFILE{"VIEWS_PROFILE_#"};
inline const PrefKey GIVEN_LIKES{"GIVEN_LIKES_#"};
inline const PrefKey DATE_LAST_LIKE{"DATE_LAST_LIKE_#"};
inline const PrefKey LIKED_PROFILES{"LIKED_PROFILES_#"};
inline const PrefKey RANKING_WEEK{"RANKING_WEEK_#"};
inline const PrefKey RANKING_SEASON_CHANGED{"RANKING_SEASON_CHANGED_#"};
inline const PrefKey PENDING_RANKING_LEAGUE_REWARD{"PENDING_RANKING_LEAGUE_REWARD_#"};
inline const PrefKey PODIUM_TIME_LAST_CONNECTION{"PodiumGUI.TimeLastConnection_#", "PODIUM_TIME_LAST_CONNECTION"};
inline const PrefKey HAIR_STYLE{"HAIR_STYLE_#"};
inline const PrefKey HAIR_COLOR{"HAIR_COLOR_#"};
inline const PrefKey FACIAL_HAIR_STYLE{"FACIAL_HAIR_STYLE_#"};
inline const PrefKey FACIAL_HAIR_COLOR{"FACIAL_HAIR_COLOR_#"};
inline const PrefKey TATTOO{"TATTOO_#"};
inline const PrefKey SKIN_COLOR{"SKIN_COLOR_#"};
inline const PrefKey NEW_APPEARANCE_UNLOCK{"NEW_APPEARANCE_UNLOCK_#"};

}  // namespace kickvane::PlayerPrefKeys
