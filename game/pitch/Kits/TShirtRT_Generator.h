#pragma once

#include <memory>

#include "engine/graphics/Texture.h"
#include "engine/scene/Component.h"

namespace kickvane {

class Encuentro;
class EquipoBase;

// Draws one side's shirt of a fixture into a texture. The pages after a match show it, when the icons already have
// the colours of the next one.
class TShirtRT_Generator : public engine::Component {
public:
    void RenderTShirt(const Encuentro& encuentro);
    const std::shared_ptr<engine::Texture>& TargetTexture() const { return m_target; }

    void DescribeFields(engine::FieldList& fields) override { fields("home", m_isHome); }
    void OnCreated() override;

private:
    void SettingsColors(const EquipoBase& team);
    engine::Task<> Draw(int teamID);
    std::shared_ptr<engine::Texture> m_target;
    bool m_isHome = true;
};

}  // namespace kickvane
