#pragma once

#include "game/system/Saving/PrefKey.h"

namespace kickvane::PlayerPrefKeys {

// What he has bought, and what he is still to be given.
inline const PrefKey VIDEO_COUNT{"VIDEO_COUNT"};
inline const PrefKey PIGGY_BANK_ENABLED{"PIGGY_BANK_ENABLED#"};
inline const PrefKey DAILY_REWARD_ENABLED{"DAILY_REWARD_ENABLED#"};
inline const PrefKey DAILY_REWARD_ID{"DAILY_REWARD_ID#"};
inline const PrefKey DAILY_REWARD_LAST_REWARD_DATE{"DAILY_REWARD_LAST_REWARD_DATE#"};
inline const PrefKey DAILY_REWARD_NUMBER_REWARD{"DAILY_REWARD_NUMBER_REWARD#"};
inline const PrefKey NUMBER_USES_PIGGY_BANK{"NUMBER_USES_PIGGY_BANK_#"};
inline const PrefKey LEVEL_BOXES_OWED{"LEVEL_BOXES_OWED_#"};
inline const PrefKey DRINK_POINTS_OWED{"DRINK_POINTS_OWED_#"};
inline const PrefKey COMPETITION_BOXES_OWED{"COMPETITION_BOXES_OWED_#"};
inline const PrefKey FIRST_PURCHASE{"FIRST_PURCHASE_#"};
inline const PrefKey COINS_SPENT{"COINS_SPENT_#"};
inline const PrefKey HIGH_SPENDER{"HIGH_SPENDER_#"};
inline const PrefKey BIG_SPENDER{"BIG_SPENDER_#"};
inline const PrefKey MEDIUM_SPENDER{"MEDIUM_SPENDER_#"};
inline const PrefKey NEW_BOOTS_UNLOCK{"NEW_BOOTS_UNLOCK_#"};
inline const PrefKey VIDEO_ENERGY_COUNT{"VIDEO_ENERGY_COUNT_#"};
inline const PrefKey TOTAL_REFILL_BOUGHT{"TOTAL_REFILL_BOUGHT_#"};
inline const PrefKey LAST_DATE_ENERGY_RECOVER{"LAST_DATE_ENERGY_RECOVER_#"};
inline const PrefKey LAST_DATE_VIDEO{"LAST_DATE_VIDEO_#"};
inline const PrefKey LAST_DATE_VIDEO_AMOUNT{"LAST_DATE_VIDEO_AMOUNT_#"};
inline const PrefKey LAST_DATE_OFFER_POPUP{"LAST_DATE_OFFER_POPUP_#"};
inline const PrefKey NOTIFICATION_BEGINS_ONLINE_OFFER{"BEGINS_ONLINE_OFFER_#", "NOTIFICATION_BEGINS_ONLINE_OFFER"};
inline const PrefKey NOTIFICATION_LESS_THAN_24H_ONLINE_OFFER{"LESS_THAN_24H_ONLINE_OFFER_#",
                                                             "NOTIFICATION_LESS_THAN_24H_ONLINE_OFFER"};
inline const PrefKey PLAYER_LEVEL_FOR_ENERGY_ONE_PRICE{"ShopMNG.PlayerLevelForEnergyOnePrice_#",
                                                       "PLAYER_LEVEL_FOR_ENERGY_ONE_PRICE"};

}  // namespace kickvane::PlayerPrefKeys
