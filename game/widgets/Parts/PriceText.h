#pragma once

#include "engine/ui/Label.h"

namespace kickvane {

// Keeps a label's child "Icon" right before its text, however long that is; and both in the middle of their button.
void PutIconBefore(engine::Label& label);
void CentreWithIcon(engine::Label& label);
void ShowPrice(engine::Label& label, int price);
// Red for as long as he has too little of what the label's "Icon" shows: gems or coins.
void WarnOfPrice(engine::Label& label, int price);

}  // namespace kickvane
