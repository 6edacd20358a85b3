#pragma once

#include "engine/ui/Label.h"

namespace kickvane {

// Keeps a label and its child "Icon" together in the middle of their button, however long the text is.
void CentreWithIcon(engine::Label& label);
void ShowPrice(engine::Label& label, int price);

}  // namespace kickvane
