#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Scheduler.h"
#include "game/Shop/Boosters.h"

namespace kickvane {

// The tactics that help in a play: three times the sweet spot, and a slower slider. Offered until the ball is kicked.
class MatchBoostersGUI : public engine::Component {
public:
    void OnCreated() override;

private:
    void OnPlayStarted();
    void OnPlayEnd();
    void HidePanel();
    void ShowDropZone(bool shown);
    void OnDragEnds(engine::SceneObject*) { ShowDropZone(false); }
    void OnDragStarts() { ShowDropZone(true); }
    engine::Task<> ShowPanel();
    // Whether he may still use one of them in this play.
    bool ShowCards();
    bool ShowCard(const char* container, Boosters::Type type);

    engine::Ref<engine::SceneObject> m_panel;
    engine::TaskHandle m_showing;
};

}  // namespace kickvane
