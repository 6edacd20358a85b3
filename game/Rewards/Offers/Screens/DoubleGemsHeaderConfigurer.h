#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Stands above gems that count twice, until that ends.
class DoubleGemsHeaderConfigurer : public engine::Component {
public:
    void Init();
};

}  // namespace kickvane
