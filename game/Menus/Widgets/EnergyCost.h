#pragma once

#include "engine/scene/Component.h"

namespace kickvane {

// What something costs in energy, and what stands there instead while energy is endless:
// <EnergyCost price="Label_Energy" endless="Endless_Energy"/>.
class EnergyCost : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override;
    void OnEnabled() override;

private:
    void Refresh();

    engine::Ref<engine::SceneObject> m_price, m_endless;
};

}  // namespace kickvane
