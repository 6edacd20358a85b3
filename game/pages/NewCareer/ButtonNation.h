#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace kickvane {

// A nation with its flag, in the lists that nations are chosen from.
class ButtonNation : public engine::Component {
public:
    using Tapped = std::function<void(int nationId, engine::SceneObject* button)>;

    int NationID = 0;
    void Init(int nationId, Tapped tapped);
    // The one in the middle: larger, in a yellow frame.
    void SetSelected(bool selected);
    void OnClick();

private:
    Tapped m_tapped;
};

}  // namespace kickvane
