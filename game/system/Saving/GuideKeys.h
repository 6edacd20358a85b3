#pragma once

#include "game/system/Saving/PrefKey.h"

namespace kickvane::PlayerPrefKeys {

// What the guide has explained.
inline const PrefKey FTUE_STEP_NUMBER_BACKUP{"FTUE_STEP_NUMBER_BACKUP#"};
inline const PrefKey TUTORIAL_ANALYTICS_STEP{"TUTORIAL_ANALYTICS_STEP"};
inline const PrefKey TUTORIAL_SHOOT_SLIDER{"TUTORIAL_SHOOT_SLIDER"};
inline const PrefKey TUTORIAL_RANKING{"TUTORIAL_RANKING_#"};
inline const PrefKey NEGOTIATION_TUTORIAL{"NEGOTIATION_TUTORIAL_#"};
inline const PrefKey PENDING_NEGOTIATION_TUTORIAL{"PENDING_NEGOTIATION_TUTORIAL_#"};
inline const PrefKey CUSTOMIZATION_TUTORIAL{"CUSTOMIZATION_TUTORIAL_#"};
inline const PrefKey GAIN_CUSTOMERS_RENAME_TUTORIAL{"GAIN_CUSTOMERS_RENAME_TUTORIAL_#"};
inline const PrefKey GAIN_CUSTOMERS_RENAME_TUTORIAL_PENDING{"GAIN_CUSTOMERS_RENAME_TUTORIAL_PENDING_#"};
inline const PrefKey FIRST_TIME_BENCH_TUTORIAL{"FIRST_TIME_BENCH_TUTORIAL_#"};
inline const PrefKey BOOSTER_TUTORIAL_DONE{"BOOSTER_TUTORIAL_DONE_#"};
inline const PrefKey FIRST_TRAINING{"FIRST_TRAINING_#_"};  // the name of the mini-game follows
inline const PrefKey FIRST_BOOTS_BROKEN{"FIRST_BOOTS_BROKEN_#"};
inline const PrefKey FIRST_BOOTS_BROKEN_ID{"FIRST_BOOTS_BROKEN_ID_#"};

}  // namespace kickvane::PlayerPrefKeys
