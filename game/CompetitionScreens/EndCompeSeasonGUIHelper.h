#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace kickvane {

// Owns the panel that tells how a competition and a season ended. It is there only while it is seen.
class EndCompeSeasonGUIHelper : public engine::Component {
public:
    bool DoesPanelEndCompeSeasonExists() const { return m_panel != nullptr; }
    // Made when there is none.
    engine::SceneObject* CreateEndCompeSeasonPanel();
    void DestroyEndCompeSeasonPanel();

    void DescribeFields(engine::FieldList& fields) override { fields("panel", m_template); }

private:
    engine::TemplateName m_template;
    engine::Ref<engine::SceneObject> m_panel;
};

}  // namespace kickvane
