#pragma once

#include "engine/core/Color.h"
#include "engine/scene/Component.h"

namespace engine {

// The light of a world: shines along its object's forward axis. The last one enabled counts.
//   <Sun color="#FFF4DC" strength="0.9" sky="#8FB4DC" ground="#4A6A3A" shadows="0.4" reach="140"/>
class Sun : public Component {
public:
    static const Sun* Current();

    Color color{1, 0.955F, 0.87F, 1};
    float strength = 0.95F;
    Color sky{0.62F, 0.74F, 0.90F, 1};     // from above
    Color ground{0.40F, 0.48F, 0.36F, 1};  // thrown back from below
    float shadows = 0.42F;                 // how dark: 0 to 1
    float reach = 150;                     // shadows are drawn this far from the camera
    // The shadow of something large, a roof or a hill, that covers half of the ground: x and z point into it, y tells
    // how far from the middle of the world it begins. Without a direction there is none.
    Vector3 shade;

    void DescribeFields(FieldList& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
};

// Distant things fade into a colour, evenly from start to end. The last one enabled counts.
//   <Fog color="#B6CCDF" start="0" end="2000"/>
class Fog : public Component {
public:
    static const Fog* Current();

    Color color{0.71F, 0.80F, 0.87F, 1};
    float start = 0, end = 2000;

    void DescribeFields(FieldList& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
