#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kickvane {

// Whenever it is enabled it switches objects off and on: some at once, some after a while.
// On no screen yet.
class DelayedDisableObject : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override;
    void OnEnabled() override;

private:
    using Objects = std::vector<engine::Ref<engine::SceneObject>>;
    Objects m_offFirst, m_onFirst, m_offLater, m_onLater;
    float m_delay = 0;
};

// For animation events.
// On no screen yet.
class ObjectActivator : public engine::Component {
public:
    void ActivateObject();
    void DeactivateObject();
    void DescribeFields(engine::FieldList& fields) override;

private:
    engine::Ref<engine::SceneObject> m_target;
};

}  // namespace kickvane
