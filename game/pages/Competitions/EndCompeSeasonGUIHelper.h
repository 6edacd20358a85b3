#pragma once

#include "engine/scene/Scenes.h"

namespace kickvane {

// Owns the panel that tells how a competition and a season ended. It is there only while it is seen.
class EndCompeSeasonGUIHelper : public engine::Component, public engine::Single<EndCompeSeasonGUIHelper> {
public:
    bool DoesPanelEndCompeSeasonExists() const { return m_panel != nullptr; }
    // Made when there is none.
    engine::SceneObject* CreateEndCompeSeasonPanel();
    void DestroyEndCompeSeasonPanel();
    // The page that he has read is over: the next one, or the menu.
    void GoOn();
    // Goes on where he is, in place of the menu; false when he has been told everything.
    bool ShowNextPage();

    void DescribeFields(engine::FieldList& fields) override { fields("panel", m_template); }

private:
    engine::TemplateName m_template;
    engine::Ref<engine::SceneObject> m_panel;
};

}  // namespace kickvane
