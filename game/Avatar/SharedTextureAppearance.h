#pragma once

#include <string>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace kickvane {

// Gives a model its look from a region of a texture that several items share: one mesh in other colours.
class SharedTextureAppearance : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override;
    void OnCreated() override;

private:
    std::string m_material;
    engine::Vector2 m_textureOffset;
};

}  // namespace kickvane
