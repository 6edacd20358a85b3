#pragma once

#include "engine/ui/Panel.h"

namespace kickvane {

// Opens and closes a clipping panel. A move that is turned round half-way goes on from where the panel is.
class UIPanelResizer : public engine::Component {
public:
    struct Stand {
        float height, centre;  // of the clip
    };
    void StartTween(Stand from, Stand to, float seconds);
    void OnFrame() override;

private:
    Stand m_from{}, m_to{};
    float m_duration = 0, m_elapsed = 0;
};

}  // namespace kickvane
