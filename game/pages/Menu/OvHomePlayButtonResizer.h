#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace kickvane {

// On the play button: makes it wider on wide windows, and leaves the rest of the bar to the buttons of the pages.
class OvHomePlayButtonResizer : public engine::Component {
public:
    engine::Event<> Resized;
    void Resize();
    void DescribeFields(engine::FieldList& fields) override;
    void OnFrame() override;

private:
    engine::Ref<engine::SceneObject> m_rest;
    float m_seenWidth = 0;
};

}  // namespace kickvane
