#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// Says how late its object's particles are drawn among the things that are seen through. No effect needs it yet.
class SetParticleLayer : public engine::Component {
public:
    int renderQueue = 3010;
    bool bRecalculate = false;  // takes the number again

    void DescribeFields(engine::FieldList& fields) override;
    void OnStart() override;
    void OnFrame() override;
};

}  // namespace kickvane
