#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace kickvane {

// Eight colours for hair and beard, one of them marked. They cost nothing.
class HairColours : public engine::Component {
public:
    // For his beard, else for his hair.
    void Show(bool beard);
    // "color3"
    engine::Event<const std::string&> Picked;
    // A white beard stays white.
    void SetStyle(std::string style) { m_style = std::move(style); }

    void OnCreated() override;

private:
    void Mark(int number);
    void Pick(int number);

    bool m_isBeard = false;
    std::string m_style;
};

}  // namespace kickvane
