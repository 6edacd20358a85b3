#include "engine/graphics/Bob.h"

#include <cmath>

#include "engine/core/Clock.h"

namespace engine {

ENGINE_COMPONENT(Bob);

void Bob::DescribeFields(FieldList& fields) {
    fields("height", m_height);
    fields("seconds", m_seconds);
    fields("delay", m_delay);
}

void Bob::OnFrame() {
    const double turns = (Clock::Time() + m_delay) / m_seconds;
    const float part = static_cast<float>(turns - std::floor(turns));
    Object().SetLocalPosition(m_start + Up * (4 * part * (1 - part) * m_height));
}

}  // namespace engine
