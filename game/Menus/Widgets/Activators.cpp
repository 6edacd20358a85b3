/*
 * Switches lists of scene objects on and off, at once and after a delay, or a single target on
 * request.
 */
#include "game/Menus/Widgets/Activators.h"

namespace kickvane {

ENGINE_COMPONENT(DelayedDisableObject);
ENGINE_COMPONENT(ObjectActivator);

namespace {
// Empty references are skipped.
void Switch(const std::vector<engine::Ref<engine::SceneObject>>& objects, bool on) {
    for (const auto& object : objects)
        if (object) object->SetActive(on);
}
}  // namespace

void DelayedDisableObject::DescribeFields(engine::FieldList& fields) {
    fields("delay", m_delay);
    fields("offFirst", m_offFirst);
    fields("onFirst", m_onFirst);
    fields("offLater", m_offLater);
    fields("onLater", m_onLater);
}

void DelayedDisableObject::OnEnabled() {
    // Off goes before on, so an object in both lists ends up on.
    Switch(m_offFirst, false);
    Switch(m_onFirst, true);
    // The second pair waits for the delay, counted anew at each enabling.
    After(m_delay, [this] {
        Switch(m_offLater, false);
        Switch(m_onLater, true);
    });
}

void ObjectActivator::DescribeFields(engine::FieldList& fields) { fields("target", m_target); }
void ObjectActivator::ActivateObject() {
    if (m_target) m_target->SetActive(true);
}
void ObjectActivator::DeactivateObject() {
    if (m_target) m_target->SetActive(false);
}

}  // namespace kickvane
