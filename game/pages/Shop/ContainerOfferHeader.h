#pragma once

#include <string>

#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"

namespace kickvane {

// Stands above offers with the time that they still run, and goes with them.
class ContainerOfferHeader : public engine::Component {
public:
    void SetHeaderTitle(const std::string& title);
    void SetEndTime(engine::DateTime end);  // UTC

private:
    engine::TaskHandle m_countdown;
};

// Stands above gems that count twice, until that ends.
class DoubleGemsHeaderConfigurer : public engine::Component {
public:
    void Init();
};

}  // namespace kickvane
