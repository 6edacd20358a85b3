#pragma once

#include <memory>
#include <string>

#include "engine/graphics/Texture.h"
#include "engine/scene/Component.h"

namespace kickvane {

// Draws a name into a texture whenever it is asked to: for the back of a shirt, or a board. Its words, with their edge
// behind them, and the camera that looks at them are its children. A name too wide for the room is drawn narrower.
class NameRT_Generator : public engine::Component {
public:
    std::string Name;

    void Render();
    const std::shared_ptr<engine::Texture>& TargetTexture() const { return m_target; }
    // What is drawn for a name: cut when it is too long.
    std::string TextFor(const std::string& name) const;

    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;
    void OnStart() override { Render(); }

private:
    engine::Task<> Draw();
    std::shared_ptr<engine::Texture> m_target;
    bool m_upperCase = true;
    int m_maxLength = 11;
    float m_room = 0;
};

}  // namespace kickvane
