#include "engine/scene/SceneObject.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/Scenes.h"

namespace engine {

SceneObject* SceneObject::Make(std::string name, SceneObject* parent) {
    SceneObject* made = (parent ? *parent : *Scenes::Active()->m_root).MakeChild(std::move(name));
    made->m_created = true;
    made->UpdateActive();
    return made;
}

SceneObject* SceneObject::MakeChild(std::string name) {
    constexpr int MostDepth = 100;  // several times what any scene has; each step takes some of the stack
    int depth = 0;
    for (const SceneObject* above = this; above; above = above->m_parent)
        if (++depth > MostDepth) throw std::length_error("too many objects hold each other");
    std::unique_ptr<SceneObject> object(new SceneObject);
    constexpr std::size_t LongestName = 1'000;  // each use of a template copies it
    object->m_name = std::move(name.size() > LongestName ? name.erase(LongestName) : name);
    object->m_layer = m_layer;
    return Attach(std::move(object));
}

Scene& SceneObject::GetScene() const {
    const SceneObject* top = this;
    while (top->m_parent) top = top->m_parent;
    return *top->m_scene;
}

std::string SceneObject::Path() const {
    const SceneObject* parent = Parent();
    return (parent ? parent->Path() : std::string()) + "/" + m_name;
}

const std::string& SceneObject::File() const {
    static const std::string none = "no file";
    for (const SceneObject* object = this; object; object = object->m_parent)
        if (object->m_file) return *object->m_file;
    return none;
}

void SceneObject::SetLayer(int layer, bool withChildren) {
    m_layer = layer;
    if (!withChildren) return;
    for (const auto& child : m_children) child->SetLayer(layer, true);
}

// --- activity

void SceneObject::SetActive(bool active) {
    if (m_activeSelf == active) return;
    m_activeSelf = active;
    if (m_created) UpdateActive();
}

void SceneObject::UpdateActive() {
    const bool active = m_activeSelf && !m_destroying && (m_parent ? m_parent->m_active : m_scene != nullptr);
    if (active == m_active) return;
    m_active = active;
    m_changedAt = Clock::RealTime();
    // Hooks may change the tree or destroy what comes next.
    if (!m_components.empty()) {
        std::vector<Ref<Component>> components;
        for (const auto& component : m_components) components.emplace_back(component.get());
        for (const Ref<Component>& component : components)
            if (component) component->UpdateRunning();
    }
    if (m_children.empty()) return;
    std::vector<Ref<SceneObject>> children;
    children.reserve(m_children.size());
    for (const auto& child : m_children) children.emplace_back(child.get());
    for (const Ref<SceneObject>& child : children)
        if (child && child->m_parent == this) child->UpdateActive();
}

void SceneObject::CallCreated() {
    m_created = true;
    for (std::size_t i = 0; i < m_components.size(); ++i) {
        Component& component = *m_components[i];
        if (component.m_created) continue;
        component.m_created = true;
        component.Guarded([&] { component.OnCreated(); });
        if (m_destroying) return;
    }
    for (SceneObject* child : Children())
        if (child->IsAlive() && !child->m_created) child->CallCreated();
}

void SceneObject::Destroy() {
    if (m_destroying || !IsAlive() || m_scene) return;
    // What lives for the whole run goes only with its scene, wherever a server's file may have put it: others count on
    // it.
    const auto lasts = [](this const auto& self, const SceneObject& object) -> bool {
        return object.m_created &&
               (std::ranges::any_of(object.m_components, [](const auto& one) { return one->Type().isLasting; }) ||
                std::ranges::any_of(object.m_children, [&](const auto& child) { return self(*child); }));
    };
    if (!m_parent->m_destroying && lasts(*this)) return LogError("{} stays for the whole run", Path());
    const Ref<SceneObject> self(this);
    m_destroying = true;
    UpdateActive();
    CallDestroyed();
    ExpireAll();
    Runtime::Bury(Detach());
}

void SceneObject::Destroy(float afterGameSeconds) {
    struct Timer : Component {
        void Due() { Object().Destroy(); }
    };
    GetOrAdd<Timer>()->After(afterGameSeconds, &Timer::Due);
}

void SceneObject::CallDestroyed() {
    m_destroying = true;
    for (std::size_t i = 0; i < m_components.size(); ++i)
        if (Component& component = *m_components[i]; component.m_created)
            component.Guarded([&] { component.OnDestroyed(); });
    for (std::size_t i = 0; i < m_children.size(); ++i) m_children[i]->CallDestroyed();
}

void SceneObject::ExpireAll() {
    for (const auto& component : m_components) {
        component->Expire();
        component->StopFlows(false);
    }
    for (const auto& child : m_children) child->ExpireAll();
    Expire();
}

void SceneObject::DestroyChildren() {
    for (SceneObject* child : Children()) child->Destroy();
}

// --- tree

Found<SceneObject> SceneObject::Parent() const { return m_parent && !m_parent->m_scene ? m_parent : nullptr; }

SceneObject* SceneObject::Topmost() {
    SceneObject* top = this;
    while (SceneObject* parent = top->Parent()) top = parent;
    return top;
}

bool SceneObject::IsBelow(const SceneObject* ancestor) const {
    for (const SceneObject* object = this; object; object = object->m_parent)
        if (object == ancestor) return true;
    return false;
}

SceneObject* SceneObject::ChildAt(int index) const {
    return index >= 0 && index < ChildCount() ? m_children[static_cast<std::size_t>(index)].get() : nullptr;
}

std::vector<SceneObject*> SceneObject::Children() const {
    std::vector<SceneObject*> children;
    children.reserve(m_children.size());
    for (const auto& child : m_children) children.push_back(child.get());
    return children;
}

SceneObject* SceneObject::Attach(std::unique_ptr<SceneObject> child) {
    ++s_orderChanges;
    child->m_parent = this;
    child->MarkMoved();
    m_children.push_back(std::move(child));
    return m_children.back().get();
}

std::unique_ptr<SceneObject> SceneObject::Detach() {
    auto& siblings = m_parent->m_children;
    const auto place = std::ranges::find(siblings, this, [](const auto& child) { return child.get(); });
    std::unique_ptr<SceneObject> self = std::move(*place);
    siblings.erase(place);
    m_parent = nullptr;
    return self;
}

void SceneObject::SetParent(SceneObject* parent, Keep keep) {
    if (!IsAlive() || m_destroying) return;
    SceneObject* next = parent ? parent : GetScene().m_root.get();
    if (next == m_parent) return;
    if (next->IsBelow(this)) {
        LogError("{} can't become a child of {}, which lies below it", Path(), next->Path());
        return;
    }
    const Vector3 position = Position(), scale = WorldScale();
    const Quaternion rotation = Rotation();
    next->Attach(Detach());
    if (keep == Keep::World) {
        const Vector3 outer = next->WorldScale();
        const auto divide = [](float a, float b) { return std::abs(b) > 1e-8F ? a / b : a; };
        SetLocalScale({divide(scale.x, outer.x), divide(scale.y, outer.y), divide(scale.z, outer.z)});
        SetRotation(rotation);
        SetPosition(position);
    }
    if (next->m_created && !m_created) CallCreated();  // whoever creates those around it won't pass here any more
    UpdateActive();
}

int SceneObject::SiblingIndex() const {
    const auto& siblings = m_parent->m_children;
    return static_cast<int>(std::ranges::find(siblings, this, [](const auto& child) { return child.get(); }) -
                            siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    ++s_orderChanges;
    auto& siblings = m_parent->m_children;
    const int from = SiblingIndex(), to = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (from < to) std::rotate(siblings.begin() + from, siblings.begin() + from + 1, siblings.begin() + to + 1);
    if (from > to) std::rotate(siblings.begin() + to, siblings.begin() + from, siblings.begin() + from + 1);
    MarkMoved();
}

// --- look-ups

SceneObject* SceneObject::ChildNamed(std::string_view name) const {
    for (const auto& child : m_children)
        if (child->m_name == name) return child.get();
    return nullptr;
}

SceneObject* SceneObject::Child(std::string_view path) const {
    SceneObject* found = ChildOptional(path);
    if (!found) ThrowMissing("child", path);
    return found;
}

void SceneObject::ShowEither(std::string_view first, std::string_view other, bool isFirst) const {
    Child(first)->SetActive(isFirst);
    Child(other)->SetActive(!isFirst);
}

void SceneObject::ShowFirst(int count) const {
    for (int place = 0; place < ChildCount(); ++place) ChildAt(place)->SetActive(place < count);
}

SceneObject* SceneObject::ChildOptional(std::string_view path) const {
    const std::size_t slash = path.find('/');
    if (slash == std::string_view::npos) return ChildNamed(path);
    // Several children may share the first name; the first one below which the rest exists is meant.
    const std::string_view first = path.substr(0, slash), rest = path.substr(slash + 1);
    for (const auto& child : m_children)
        if (child->m_name == first)
            if (SceneObject* found = child->ChildOptional(rest)) return found;
    return nullptr;
}

SceneObject* SceneObject::Descendant(std::string_view name) const {
    SceneObject* found = DescendantOptional(name);
    if (!found) ThrowMissing("descendant", name);
    return found;
}

SceneObject* SceneObject::DescendantOptional(std::string_view name) const {
    for (const auto& child : m_children) {
        if (child->m_name == name) return child.get();
        if (SceneObject* found = child->DescendantOptional(name)) return found;
    }
    return nullptr;
}

void SceneObject::ThrowMissing(std::string_view what, std::string_view path) const {
    throw AbsentError(format("{} has no {} at \"{}\" ({})", Path(), what, path, File()));
}

// --- components

Component* SceneObject::AddQuietly(const ComponentType& type) {
    constexpr std::size_t Most = 50;  // several times what any has; each that looks for another goes through all
    if (m_components.size() == Most) throw std::length_error("an object has too many components");
    std::unique_ptr<Component> component(type.make());
    component->m_object = this;
    component->m_type = &type;
    m_components.push_back(std::move(component));
    if (type.isLasting) type.lasting = m_components.back().get();
    return m_components.back().get();
}

Component* SceneObject::Add(const ComponentType& type) {
    Component* component = AddQuietly(type);
    if (!m_created) return component;
    component->m_created = true;
    component->Guarded([&] { component->OnCreated(); });
    if (component->IsAlive()) component->UpdateRunning();
    return component;
}

void SceneObject::Remove(Component* component) {
    const auto place = std::ranges::find(m_components, component, [](const auto& one) { return one.get(); });
    if (place == m_components.end() || !component->IsAlive()) return;
    component->SetEnabled(false);
    component->Guarded([&] { component->OnDestroyed(); });
    component->Expire();
    component->StopFlows(false);
    const auto now = std::ranges::find(m_components, component, [](const auto& one) { return one.get(); });
    std::unique_ptr<Component> dead = std::move(*now);
    m_components.erase(now);
    Runtime::Bury(std::move(dead));
}

// --- place

void SceneObject::MarkMoved() {
    ++m_moveCount;
    // Below an unknown place every place is unknown already.
    if (!m_placeKnown) return;
    m_placeKnown = false;
    for (const auto& child : m_children) child->MarkMoved();
}

void SceneObject::SetLocalPosition(Vector3 position) {
    if (m_position == position) return;
    m_position = position;
    MarkMoved();
}
void SceneObject::SetLocalRotation(Quaternion rotation) {
    if (m_rotation == rotation) return;
    m_rotation = rotation;
    MarkMoved();
}
void SceneObject::SetLocalScale(Vector3 scale) {
    if (m_scale == scale) return;
    m_scale = scale;
    MarkMoved();
}

const Matrix4& SceneObject::LocalToWorld() const {
    if (!m_placeKnown) {
        const Matrix4 own = Matrix4::Place(m_position, m_rotation, m_scale);
        m_localToWorld = m_parent ? m_parent->LocalToWorld() * own : own;
        m_placeKnown = true;
    }
    return m_localToWorld;
}

Quaternion SceneObject::Rotation() const { return m_parent ? m_parent->Rotation() * m_rotation : m_rotation; }
Vector3 SceneObject::WorldScale() const { return m_parent ? m_parent->WorldScale() * m_scale : m_scale; }
void SceneObject::SetPosition(Vector3 position) { SetLocalPosition(m_parent ? m_parent->ToLocal(position) : position); }
void SceneObject::SetRotation(Quaternion rotation) {
    SetLocalRotation(m_parent ? (m_parent->Rotation().Inverse() * rotation).Normalized() : rotation);
}
void SceneObject::LookAt(Vector3 point, Vector3 up) {
    const Vector3 direction = point - Position();
    if (direction.LengthSquared() > 1e-10F) SetRotation(Quaternion::LookAlong(direction, up));
}

}  // namespace engine
