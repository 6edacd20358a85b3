#include "engine/graphics/Renderer.h"
#include "engine/scene/Component.h"
#include "engine/scene/FieldList.h"

namespace kickvane {

// Says how late its object's particles are drawn among the things that are seen through. No effect needs it yet.
class SetParticleLayer : public engine::Component {
public:
    int renderQueue = 3010;
    bool bRecalculate = false;  // takes the number again

    void DescribeFields(engine::FieldList& fields) override {
        fields("renderQueue", renderQueue);
        fields("recalculate", bRecalculate);
    }
    void OnStart() override {
        constexpr int OrdinaryQueue = 3000;
        if (auto* renderer = Get<engine::Renderer>()) renderer->SetSortOrder(renderQueue - OrdinaryQueue);
    }
    void OnFrame() override {
        if (std::exchange(bRecalculate, false)) OnStart();
    }
};
ENGINE_COMPONENT(SetParticleLayer);

}  // namespace kickvane
