#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Chips in a pile, as high as the bet is.
class ChipStack : public engine::Component {
public:
    // Chips that are added drop onto it.
    void SetHeight(int chips);
    void GoToHouse();

private:
    void Drop(int place);
};

}  // namespace kickvane
