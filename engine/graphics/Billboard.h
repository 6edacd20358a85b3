#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Keeps its object turned to the main camera; upright: only about the vertical axis.
class Billboard : public Component {
public:
    void DescribeFields(FieldList& fields) override { fields("upright", m_upright); }
    void OnLateFrame() override;

private:
    bool m_upright = false;
};

}  // namespace engine
