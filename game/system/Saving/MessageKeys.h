#pragma once

#include "game/system/Saving/PrefKey.h"

namespace kickvane::PlayerPrefKeys {

// What he was told and asked, and what he promised. Of the game itself: which networks he was asked about, and the
// rating.
inline const PrefKey USER_LIKES_SOCIAL{"USER_LIKES_SOCIAL"};
inline const PrefKey USER_FOLLOW_PHOTONETWORK{"USER_FOLLOW_PHOTONETWORK"};
inline const PrefKey USER_SUBSCRIBED_VIDEOCHANNEL{"USER_SUBSCRIBED_VIDEOCHANNEL"};
inline const PrefKey USER_RATED_APP{"USER_RATED_APP"};
inline const PrefKey GAME_RATED{"GAME_RATED"};
inline const PrefKey NEXT_RATE_DATE{"NEXT_RATE_DATE"};
inline const PrefKey RATE_DISABLED{"RATE_DISABLED"};
inline const PrefKey RATE_REWARD{"RATE_REWARD"};
inline const PrefKey RATE_FIRST_PROMPT_SHOWN{"RATE_FIRST_PROMPT_SHOWN"};
inline const PrefKey LAST_PREMATCH_MESSAGE{"LAST_PREMATCH_MESSAGE_#"};
inline const PrefKey LAST_POSTMATCH_MESSAGE{"LAST_POSTMATCH_MESSAGE_#"};
inline const PrefKey LAST_MESSAGES{"LAST_MESSAGES_#"};
inline const PrefKey POSTMATCH_BUY_MESSAGE_LAST_MATCH{"POSTMATCH_BUY_MESSAGE_LAST_MATCH_#"};
inline const PrefKey PRE_MATCH_REMINDER_DISMISSED{"PreMatchOpportunityDismissed_#", "PRE_MATCH_REMINDER_DISMISSED"};
inline const PrefKey EVENT_REMINDER{"EVENT_REMINDER_#"};
inline const PrefKey SPONSOR_NEWS{"SPONSOR_NEWS_#"};
inline const PrefKey MANIPULATION{"MANIPULATION_#"};
inline const PrefKey MANIPULATION_COUNT{"MANIPULATION_COUNT_#"};
inline const PrefKey FORCED_SHOPPING{"FORCED_SHOPPING_#"};
inline const PrefKey FORCED_SHOPPING_RELATIONSHIP{"FORCED_SHOPPING_RELATIONSHIP_#"};
inline const PrefKey FORCED_CASINO{"FORCED_CASINO_#"};
inline const PrefKey FORCED_CASINO_RELATIONSHIP{"FORCED_CASINO_RELATIONSHIP_#"};
inline const PrefKey FIRST_SKILL_LOST_ADVICE{"FIRST_SKILL_LOST_ADVICE_#"};
inline const PrefKey SKILLS_LOST_WEEK{"SKILLS_LOST_WEEK_#"};
inline const PrefKey SKILLS_NEWS{"SKILLS_NEWS_#"};
inline const PrefKey WAS_MSG_AGAINST_SINKING_SHOWED{"WAS_MSG_AGAINST_SINKING_SHOWED_#"};
inline const PrefKey NATIONAL_TEAM_SUMMONED{"NATIONAL_TEAM_SUMMONED_#"};
inline const PrefKey LAST_NEWSPAPER{"LAST_NEWSPAPER_#"};
inline const PrefKey LAST_STORIES{"LAST_STORIES_#"};
inline const PrefKey LAST_HIGHLIGHT{"LAST_HIGHLIGHT_#"};

}  // namespace kickvane::PlayerPrefKeys
