#include <vector>

#include "engine/scene/Component.h"

namespace kickvane {

namespace {
void Switch(const std::vector<engine::Ref<engine::SceneObject>>& objects, bool on) {
    for (const auto& object : objects)
        if (object) object->SetActive(on);
}
}  // namespace

// Whenever it is enabled it switches objects off and on: some at once, some after a while.
// On no screen yet.
class DelayedDisableObject : public engine::Component {
public:
    void DescribeFields(engine::FieldList& fields) override {
        fields("delay", m_delay);
        fields("offFirst", m_offFirst);
        fields("onFirst", m_onFirst);
        fields("offLater", m_offLater);
        fields("onLater", m_onLater);
    }

    void OnEnabled() override {
        Switch(m_offFirst, false);
        Switch(m_onFirst, true);
        After(m_delay, [this] {
            Switch(m_offLater, false);
            Switch(m_onLater, true);
        });
    }

private:
    using Objects = std::vector<engine::Ref<engine::SceneObject>>;
    Objects m_offFirst, m_onFirst, m_offLater, m_onLater;
    float m_delay = 0;
};

// For animation events.
// On no screen yet.
class ObjectActivator : public engine::Component {
public:
    void ActivateObject() {
        if (m_target) m_target->SetActive(true);
    }

    void DeactivateObject() {
        if (m_target) m_target->SetActive(false);
    }

    void DescribeFields(engine::FieldList& fields) override { fields("target", m_target); }

private:
    engine::Ref<engine::SceneObject> m_target;
};

ENGINE_COMPONENT(DelayedDisableObject);
ENGINE_COMPONENT(ObjectActivator);

}  // namespace kickvane
