#pragma once

#include "game/system/Saving/PrefKey.h"

namespace kickvane::PlayerPrefKeys {

// His matches, how a season ends, his club and his events.
inline const PrefKey NUM_TOTAL_MATCHS{"DifficultyMNG.NumTotalMatchs_#",
                                      "NUM_TOTAL_MATCHS"};  // stops at 20, the runs at 4
inline const PrefKey NUM_CONSECUTIVE_VICTORIES{"DifficultyMNG.NumConsecutiveVictories_#", "NUM_CONSECUTIVE_VICTORIES"};
inline const PrefKey NUM_CONSECUTIVE_LOSSES{"DifficultyMNG.NumConsecutiveLosses_#", "NUM_CONSECUTIVE_LOSSES"};
inline const PrefKey WIN_STREAK{"WIN_STREAK_#"};
inline const PrefKey LAST_MATCH_RATE{"LAST_MATCH_RATE_#"};
inline const PrefKey NEW_SEASON_START{"NEW_SEASON_START_#"};
inline const PrefKey IS_END_SEASON_FLOW{"IS_END_SEASON_FLOW_#"};
inline const PrefKey END_SEASON_LAST_COMPETITION{"END_SEASON_LAST_COMPETITION_#"};
inline const PrefKey END_SEASON_WIN{"END_SEASON_WIN_#"};
inline const PrefKey END_PAGE{"END_PAGE_#"};
inline const PrefKey FIRST_SELECTION_SUMMON{"FIRST_SELECTION_SUMMON_#"};
inline const PrefKey NEW_IN_NATIONAL_TEAM{"NEW_IN_NATIONAL_TEAM_#"};
inline const PrefKey NEW_TEAM{"NEW_TEAM_#"};
inline const PrefKey BACKEND_NEWTEAM{"BACKEND_NEWTEAM_#"};
inline const PrefKey BACKEND_OLDTEAM{"BACKEND_OLDTEAM_#"};
inline const PrefKey MID_SEASON_OFFER{"MID_SEASON_OFFER_#"};
inline const PrefKey TRANSFER_TALKS{"TRANSFER_TALKS_#"};
inline const PrefKey MSG_RENEW_READY{"MSG_RENEW_READY_#"};
inline const PrefKey MSG_RENEW_COACH_RELATION_INSUFFICIENT{"MSG_RENEW_COACH_RELATION_INSUFFICIENT_#"};
inline const PrefKey MSG_RENEW_FANS_RELATION_INSUFFICIENT{"MSG_RENEW_FANS_RELATION_INSUFFICIENT_#"};
inline const PrefKey MSG_RENEW_TEAM_RELATION_INSUFFICIENT{"MSG_RENEW_TEAM_RELATION_INSUFFICIENT_#"};
inline const PrefKey CHALLENGE_GOALS{"CHALLENGE_GOALS#"};
inline const PrefKey CHALLENGE_MATCHES{"CHALLENGE_MATCHES_#"};
inline const PrefKey CHALLENGE_PENDING_RESULT{"CHALLENGE_PENDING_RESULT#"};
inline const PrefKey CHALLENGE_GIFT_GIVEN{"CHALLENGE_GIFT_GIVEN#"};
inline const PrefKey CHALLENGE_BUTTON_ENABLE{"CHALLENGE_BUTTON_ENABLE#"};
inline const PrefKey LAST_TIME_BEGIN_CHALLENGE_LIST{"LAST_TIME_BEGIN_CHALLENGE_LIST_#"};
inline const PrefKey MISSION_GAME_COMPETITION{"MISSION_GAME_COMPETITION#"};

}  // namespace kickvane::PlayerPrefKeys
