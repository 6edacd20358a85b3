#pragma once

#include "engine/scene/SceneObject.h"
#include "game/pitch/Cameras/PlayView.h"

namespace kickvane {

// A play that comes again never looks the same, and an old swipe no longer does: left and right may be exchanged, and
// everybody but the goal stands to one side, the farther out the more. Who was onside or covered by a wall still is.
// The camera looks from elsewhere.
class PlayVariation {
public:
    static PlayVariation Draw();
    // A play as its template has it, whose places are measured from the middle of the pitch.
    void Apply(engine::SceneObject& play) const;
    // Passes are aimed at the grass, and want a high camera.
    PlayView::Angle ViewOf(const engine::SceneObject& play) const;

private:
    void Move(engine::SceneObject& thing, bool turns) const;

    bool m_mirrored = false;
    float m_aside = 0;  // for each step up the pitch
    PlayView::Angle m_view;
};

}  // namespace kickvane
