#pragma once

#include <string>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "engine/ui/Page.h"

namespace kickvane {

// A hand that swipes from the ball to where it should go, again and again, while the ball waits to be kicked.
class SwipeHint : public engine::Component {
public:
    // Of an object in the play; the file may give a point of the play instead.
    void SetTarget(std::string name) { m_targetName = std::move(name); }

    void DescribeFields(engine::FieldList& fields) override;
    void OnEnabled() override;
    void OnLateFrame() override;

private:
    bool FindEnds(const engine::Page& page, engine::Vector2& from, engine::Vector2& to) const;
    void ShowParts(bool shown);

    engine::Vector3 m_target;
    std::string m_targetName;
    float m_seconds = 0;
};

}  // namespace kickvane
