#pragma once

namespace kickvane {

// What the running offers of LiveOpsMNG show. Nothing calls these two yet.
struct LiveOpsPopups {
    static void ShowDoubleHCPopup();
    static void ShowLiveOpsOfferPopup();
};

}  // namespace kickvane
