/*
 * Measures the labels at full size whenever one of their texts changes, then gives them all the
 * smallest size that any of them was shown at.
 */
#include "game/Menus/Widgets/SameSize.h"

#include <algorithm>

#include "engine/ui/Label.h"

namespace kickvane {

ENGINE_COMPONENT(SameSize);

void SameSize::OnLateFrame() {
    std::string texts;
    for (const auto& label : m_labels) texts += label->Require<engine::Label>().Text() + '\n';
    // Without labels both strings are empty, so front() below isn't reached.
    if (texts == m_texts) return;
    m_texts = texts;
    if (m_size == 0) m_size = m_labels.front()->Require<engine::Label>().Style().size;
    float size = m_size;
    for (const auto& object : m_labels) {
        auto& label = object->Require<engine::Label>();
        // Back to full size before measuring, or a size shrunk for earlier texts would stay.
        label.SetFontSize(m_size);
        const float shown =
            label.TextSize().y / static_cast<float>(std::max(1, label.LineCount())) / label.Style().line;
        if (shown > 0) size = std::min(size, shown);
    }
    for (const auto& label : m_labels) label->Require<engine::Label>().SetFontSize(size);
}

}  // namespace kickvane
