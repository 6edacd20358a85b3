#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace kickvane {

// Writes texts that belong together, such as the names of both clubs, as large as the longest may be:
// <SameSize labels="Left/Label_Team;Right/Label_Team"/>
class SameSize : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override { fields("labels", m_labels); }
    void OnLateFrame() override;

private:
    std::vector<engine::Ref<engine::SceneObject>> m_labels;
    std::string m_texts;  // for which they have their size
    float m_size = 0;     // with room enough
};

}  // namespace kickvane
