#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kickvane {

// Lets the blocks of a page come up one after the other whenever it is shown: <BlocksEntrance blocks="Match;Boxes"/>.
class BlocksEntrance : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    struct Block {
        engine::Ref<engine::SceneObject> object;
        float depth = 0;  // page units below its place
    };
    static void Move(Block& block, float depth);

    std::vector<engine::Ref<engine::SceneObject>> m_objects;
    std::vector<Block> m_blocks;
    float m_seconds = 0;
    bool m_isMoving = false;
};

}  // namespace kickvane
