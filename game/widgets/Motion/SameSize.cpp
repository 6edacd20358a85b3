#include <algorithm>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/Label.h"

namespace kickvane {

// Writes texts that belong together, such as the names of both clubs, as large as the longest may be:
// <SameSize labels="Left/Label_Team;Right/Label_Team"/>
class SameSize : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override { fields("labels", m_labels); }

    void OnLateFrame() override {
        std::string texts;
        for (const auto& label : m_labels) texts += label->Require<engine::Label>().Text() + '\n';
        if (texts == m_texts) return;
        m_texts = texts;
        if (m_size == 0) m_size = m_labels.front()->Require<engine::Label>().Style().size;
        float size = m_size;
        for (const auto& object : m_labels) {
            auto& label = object->Require<engine::Label>();
            label.SetFontSize(m_size);
            const float shown =
                label.TextSize().y / static_cast<float>(std::max(1, label.LineCount())) / label.Style().line;
            if (shown > 0) size = std::min(size, shown);
        }
        for (const auto& label : m_labels) label->Require<engine::Label>().SetFontSize(size);
    }

private:
    std::vector<engine::Ref<engine::SceneObject>> m_labels;
    std::string m_texts;  // for which they have their size
    float m_size = 0;     // with room enough
};

ENGINE_COMPONENT(SameSize);

}  // namespace kickvane
