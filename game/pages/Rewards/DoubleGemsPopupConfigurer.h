#pragma once

#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"

namespace kickvane {

// Tells that gems count twice for a while, and leads to where they are sold.
class DoubleGemsPopupConfigurer : public engine::Component {
public:
    void Init(engine::DateTime end);
    void OnCloseButton() { Object().Destroy(); }
    void OnBuyButton();
};

}  // namespace kickvane
