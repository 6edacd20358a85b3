/*
 * Lets a page's blocks rise into place one after another whenever it is enabled. OnEnabled lowers
 * them, and OnFrame lifts them until none has any way left.
 */
#include "game/Menus/Widgets/BlocksEntrance.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "game/Framework/LoadingScreenHelper.h"

namespace kickvane {

ENGINE_COMPONENT(BlocksEntrance);

namespace {
constexpr float BlockSeconds = 0.28F, Delay = 0.045F, BlockDepth = 90;
}

void BlocksEntrance::DescribeFields(engine::FieldList& fields) { fields("blocks", m_objects); }

void BlocksEntrance::OnEnabled() {
    // Filled once, so each block's depth outlives a disabling.
    if (m_blocks.empty())
        for (const auto& object : m_objects) m_blocks.push_back({object});
    m_seconds = 0;
    m_isMoving = true;
    for (Block& block : m_blocks) Move(block, BlockDepth);
}

void BlocksEntrance::OnDisabled() {
    // Takes back what is left of the offset if the entrance is cut short.
    for (Block& block : m_blocks) Move(block, 0);
}

void BlocksEntrance::OnFrame() {
    const auto* cover = LoadingScreenHelper::Instance();
    // The time stands still behind the loading screen.
    if (!m_isMoving || (cover && cover->IsCovering())) return;
    m_seconds += engine::Clock::RealFrameSeconds();
    m_isMoving = false;
    float begin = 0;
    for (Block& block : m_blocks) {
        const float left = 1 - std::clamp((m_seconds - begin) / BlockSeconds, 0.0F, 1.0F);
        // Fast first, then slow: halfway through its time a block is only 90 * 0.125 = 11.25 deep.
        Move(block, BlockDepth * left * left * left);
        m_isMoving = m_isMoving || left > 0;
        begin += Delay;
    }
}

// By steps: others place the blocks, too.
void BlocksEntrance::Move(Block& block, float depth) {
    if (!block.object) return;
    block.object->SetLocalPosition(block.object->LocalPosition() + engine::Up * (block.depth - depth));
    block.depth = depth;
}

}  // namespace kickvane
