/*
 * Moves a label sideways frame by frame and, once it is past one end, starts it again from the
 * other.
 */
#include "game/MatchScreens/scrollText.h"

#include "engine/core/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"

namespace kickvane {

ENGINE_WIDGET(scrollText, "marquee");  // a template takes a name in lower case for an element

void scrollText::OnStart() { Object().RequireInChildren<engine::Label>().SetFit(engine::TextFit::Free); }

void scrollText::OnFrame() {
    auto* label = Object().GetInChildren<engine::Label>();
    // Half the panel and half the text: with 300 and 100 units, a centred label is just out of
    // sight at 200.
    const float limit = (Object().RequireInChildren<engine::Panel>().LocalRect().width + label->TextSize().x) / 2;
    m_offset += velocity * engine::Clock::FrameSeconds();
    if (m_offset > limit) m_offset = -limit;
    label->Object().SetLocalPosition({-m_offset, 0, 0});
}

}  // namespace kickvane
