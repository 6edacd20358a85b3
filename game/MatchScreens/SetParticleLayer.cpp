/*
 * Turns a render queue number into the sort order of the renderer on the same object, at the start
 * and again when asked.
 */
#include "game/MatchScreens/SetParticleLayer.h"

#include "engine/graphics/Renderer.h"
#include "engine/scene/FieldList.h"

namespace kickvane {

ENGINE_COMPONENT(SetParticleLayer);

void SetParticleLayer::DescribeFields(engine::FieldList& fields) {
    fields("renderQueue", renderQueue);
    fields("recalculate", bRecalculate);
}

void SetParticleLayer::OnStart() {
    constexpr int OrdinaryQueue = 3000;
    // The default 3010 gives sort order 10, and a number below 3000 a negative one.
    if (auto* renderer = Get<engine::Renderer>()) renderer->SetSortOrder(renderQueue - OrdinaryQueue);
}

void SetParticleLayer::OnFrame() {
    if (std::exchange(bRecalculate, false)) OnStart();
}

}  // namespace kickvane
