#include "engine/core/Clock.h"
#include "engine/scene/Component.h"
#include "engine/scene/FieldList.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"

namespace kickvane {

// Lets the label below it run sideways through the panel below it, again and again. No label does that yet.
class scrollText : public engine::Component {
public:
    float velocity = 1;  // units a second

    void DescribeFields(engine::FieldList& fields) override { fields("velocity", velocity); }
    void OnStart() override { Object().RequireInChildren<engine::Label>().SetFit(engine::TextFit::Free); }
    void OnFrame() override {
        auto& label = Object().RequireInChildren<engine::Label>();
        const float limit = (Object().RequireInChildren<engine::Panel>().LocalRect().width + label.TextSize().x) / 2;
        m_offset += velocity * engine::Clock::FrameSeconds();
        if (m_offset > limit) m_offset = -limit;
        label.Object().SetLocalPosition({-m_offset, 0, 0});
    }

private:
    float m_offset = 0;
};
ENGINE_WIDGET(scrollText, "marquee");  // a template takes a name in lower case for an element

}  // namespace kickvane
