#include "engine/scene/Component.h"

#include <deque>
#include <map>
#include <ranges>

#include "engine/scene/DelayedCalls.h"
#include "engine/scene/Runtime.h"

namespace engine {

Component::Component() = default;
Component::~Component() { StopFlows(false); }

const std::string& Component::Name() const { return m_object->Name(); }
std::string Component::Description() const {
    return (m_type->name.empty() ? ClassName(*m_type->info) : m_type->name) + " on " + m_object->Path();
}
SceneObject* Component::Child(std::string_view path) const { return m_object->Child(path); }
SceneObject* Component::ChildOptional(std::string_view path) const { return m_object->ChildOptional(path); }
void Component::ShowEither(std::string_view first, std::string_view other, bool isFirst) const {
    m_object->ShowEither(first, other, isFirst);
}

void Component::SetEnabled(bool enabled) {
    m_enabled = enabled;
    if (m_created) UpdateRunning();
}

void Component::UpdateRunning() {
    const bool running = m_enabled && m_object->IsActive() && IsAlive();
    if (running == m_running) return;
    m_running = running;
    if (running) {
        Runtime::Enlist(*this);
        Guarded([this] { OnEnabled(); });
    } else {
        if (!m_object->IsActive()) StopFlows(true);
        Guarded([this] { OnDisabled(); });
    }
}

TaskHandle Component::Run(Task<> task) {
    TaskHandle handle = Forget(std::move(task), Description());
    KeepFlow(handle, false);
    return handle;
}

TaskHandle Component::Routine(Task<> task) {
    TaskHandle handle = Forget(std::move(task), Description());
    KeepFlow(handle, true);
    return handle;
}

void Component::KeepFlow(TaskHandle handle, bool routine) {
    std::erase_if(m_flows, [](const Flow& flow) { return !flow.handle.IsRunning(); });
    if (!IsAlive() || (routine && m_created && !m_object->IsActive()))
        handle.Stop();
    else if (handle.IsRunning())
        m_flows.push_back({std::move(handle), routine});
}

void Component::StopRoutines() { StopFlows(true); }

void Component::StopFlows(bool routinesOnly) {
    std::vector<Flow> stopped;
    std::erase_if(m_flows, [&](const Flow& flow) {
        if (routinesOnly && !flow.routine) return false;
        stopped.push_back(flow);
        return true;
    });
    for (Flow& flow : stopped) flow.handle.Stop();
}

void Component::AddCall(float seconds, float interval, MethodKey key, std::function<void()> function) {
    DelayedCalls::Add(this, seconds, interval, std::move(key), std::move(function));
}
void Component::CancelCalls(const MethodKey& key) { DelayedCalls::Cancel(this, key); }
void Component::CancelAllAfter() { DelayedCalls::CancelAll(this); }

namespace {
// Types never move: components keep pointers to them.
struct Types {
    std::deque<ComponentType> all;
    std::map<std::string, const ComponentType*, std::less<>> byName, byElement;
};
Types& AllTypes() {
    static Types types;
    return types;
}
}  // namespace

const ComponentType& ComponentType::Add(ComponentType type) {
    Types& types = AllTypes();
    for (ComponentType& known : types.all) {
        if (*known.info != *type.info) continue;
        // First met in code, before its registration gave it a name.
        if (!type.name.empty()) {
            known.name = type.name;
            known.element = type.element;
            types.byName[known.name] = &known;
            if (!known.element.empty()) types.byElement[known.element] = &known;
        }
        return known;
    }
    types.all.push_back(std::move(type));
    const ComponentType& added = types.all.back();
    if (!added.name.empty()) types.byName[added.name] = &added;
    if (!added.element.empty()) types.byElement[added.element] = &added;
    return added;
}

std::vector<std::string> ComponentType::Names() {
    const auto names = std::views::keys(AllTypes().byName);
    return {names.begin(), names.end()};
}

const ComponentType* ComponentType::FindByName(std::string_view name) {
    const auto found = AllTypes().byName.find(name);
    return found == AllTypes().byName.end() ? nullptr : found->second;
}

const ComponentType* ComponentType::FindByElement(std::string_view element) {
    const auto found = AllTypes().byElement.find(element);
    return found == AllTypes().byElement.end() ? nullptr : found->second;
}

}  // namespace engine
