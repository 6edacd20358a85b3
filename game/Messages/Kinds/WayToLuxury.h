#pragma once

namespace kickvane::messages {

// From the pages before a match back to the menu; true when there is one.
void LeavePreMatch();
// And on to the luxury goods.
void GoToLuxury();

}  // namespace kickvane::messages
