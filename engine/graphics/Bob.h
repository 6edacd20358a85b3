#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Moves its object up and down: fans that jump.  <Bob height="0.8" seconds="0.6" delay="0.2"/>
class Bob : public Component {
public:
    void SetHeight(float height) { m_height = height; }
    void DescribeFields(FieldList& fields) override;
    void OnStart() override { m_start = Object().LocalPosition(); }
    void OnFrame() override;

private:
    float m_height = 1, m_seconds = 0.6F, m_delay = 0;
    Vector3 m_start;
};

}  // namespace engine
