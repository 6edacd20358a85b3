#pragma once

namespace kickvane {

// What a popup's listener is told about the tapped button.
enum class PopUpButtons { BT_OK, BT_CANCEL, BT_CLOSE, BT_EXTRA };
// How an offered popup is ranked: above all earlier ones, below them, or by a number of its own.
enum class PopUpPriority { MAX, MIN, MANUAL };

}  // namespace kickvane
