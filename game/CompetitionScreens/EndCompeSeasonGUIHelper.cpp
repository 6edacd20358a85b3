/*
 * Creates the end panel on demand under this object and destroys it on request; a second create
 * call returns the existing panel.
 */
#include "game/CompetitionScreens/EndCompeSeasonGUIHelper.h"

namespace kickvane {

ENGINE_COMPONENT(EndCompeSeasonGUIHelper);

engine::SceneObject* EndCompeSeasonGUIHelper::CreateEndCompeSeasonPanel() {
    if (!m_panel) m_panel = engine::Instantiate(m_template, &Object());
    return m_panel;
}

void EndCompeSeasonGUIHelper::DestroyEndCompeSeasonPanel() {
    if (m_panel) m_panel->Destroy();
}

}  // namespace kickvane
