#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/FieldList.h"

namespace kickvane {

// Lets the label below it run sideways through the panel below it, again and again. No label does that yet.
class scrollText : public engine::Component {
public:
    float velocity = 1;  // units a second

    void DescribeFields(engine::FieldList& fields) override { fields("velocity", velocity); }
    void OnStart() override;
    void OnFrame() override;

private:
    float m_offset = 0;
};

}  // namespace kickvane
