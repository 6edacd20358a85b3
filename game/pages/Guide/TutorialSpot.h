#pragma once

#include <string>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "engine/ui/Page.h"

namespace kickvane {

class TapThrough;

// Shows where to tap: everything is dark but one widget of the page, at which a hand points. It follows that widget.
// While the widget is covered, or not there, it hides and leaves the screen to the player.
class TutorialSpot : public engine::Component {
public:
    void Show();
    void Hide();
    // Whether it was tapped since it was last asked.
    bool TakeTap() { return std::exchange(m_tapped, false); }

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnLateFrame() override;

private:
    void FindTarget(const engine::Page& page);
    bool IsReachable(const engine::Page& page, engine::Rect place) const;
    void BringIntoView(engine::Rect place) const;
    void Enclose(engine::Rect place);
    void PlaceHand(engine::Rect place);
    void ShowParts();

    std::string m_path, m_inside;
    bool m_passesOn = true;
    engine::Ref<engine::SceneObject> m_target, m_collider, m_mask, m_hand;
    engine::Ref<TapThrough> m_touch;
    engine::Rect m_place;
    bool m_isReachable = false;
    float m_seconds = 0;  // since he was led here; what came or moved later takes some back
    bool m_tapped = false;
};

}  // namespace kickvane
