#pragma once

namespace kickvane {

struct AdsMNG {
    inline static int maxDailyReward = -1;  // gems for a watched video; -1 until the remote parameters are known
};

}  // namespace kickvane
