#pragma once

#include "game/widgets/PopUps/GenericPopupConfigurer.h"

namespace kickvane {

// Offers to pay with gems: its button shows the price.
class PayGemsPopupConfigurer : public GenericPopupConfigurer {
public:
    void SetGemsPrice(int gems);
};

}  // namespace kickvane
