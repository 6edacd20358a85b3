#include <algorithm>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/scene/Component.h"
#include "game/pages/Navigation/LoadingScreenHelper.h"

namespace kickvane {

namespace {
constexpr float BlockSeconds = 0.28F, Delay = 0.045F, BlockDepth = 90;
}

// Lets the blocks of a page come up one after the other whenever it is shown: <BlocksEntrance blocks="Match;Boxes"/>.
class BlocksEntrance : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override { fields("blocks", m_objects); }

    void OnEnabled() override {
        if (m_blocks.empty())
            for (const auto& object : m_objects) m_blocks.push_back({object});
        m_seconds = 0;
        m_isMoving = true;
        for (Block& block : m_blocks) Move(block, BlockDepth);
    }

    void OnFrame() override {
        const auto* cover = LoadingScreenHelper::Instance();
        if (!m_isMoving || (cover && cover->IsCovering())) return;
        m_seconds += engine::Clock::RealFrameSeconds();
        m_isMoving = false;
        float begin = 0;
        for (Block& block : m_blocks) {
            const float left = 1 - std::clamp((m_seconds - begin) / BlockSeconds, 0.0F, 1.0F);
            Move(block, BlockDepth * left * left * left);
            m_isMoving = m_isMoving || left > 0;
            begin += Delay;
        }
    }

    void OnDisabled() override {
        for (Block& block : m_blocks) Move(block, 0);
    }

private:
    struct Block {
        engine::Ref<engine::SceneObject> object;
        float depth = 0;  // page units below its place
    };

    // By steps: others place the blocks, too.
    static void Move(Block& block, float depth) {
        if (!block.object) return;
        block.object->SetLocalPosition(block.object->LocalPosition() + engine::Up * (block.depth - depth));
        block.depth = depth;
    }

    std::vector<engine::Ref<engine::SceneObject>> m_objects;
    std::vector<Block> m_blocks;
    float m_seconds = 0;
    bool m_isMoving = false;
};

ENGINE_COMPONENT(BlocksEntrance);

}  // namespace kickvane
