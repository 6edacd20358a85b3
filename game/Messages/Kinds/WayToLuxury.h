#pragma once

namespace kickvane::messages {

// From the pages before a match back to the menu.
void LeavePreMatch();
// And on to the luxury goods.
void GoToLuxury();

}  // namespace kickvane::messages
