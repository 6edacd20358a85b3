#pragma once

#include "engine/scene/Scenes.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// What comes between the play button and a match. Until its views and the match itself are built, the season plays the
// matchday here, and a popup tells the result.
class PreMatchClasificationGUI : public engine::Component, public engine::Single<PreMatchClasificationGUI> {
public:
    engine::SceneObject* PanelPreMatch() const { return Child("Panel_PreMatch"); }
    void Init() {}
    void LockButtons() {}
    void ReferenciasEstoyConvocado() {}
    void OnButtonContinue();

private:
    engine::Task<> PlayMatchday();
    void ShowResult(const std::string& text, bool played);
};

}  // namespace kickvane
