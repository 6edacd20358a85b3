#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Template.h"

namespace engine {

// Makes objects from a template's file. First all objects with their components, then the fields, which may refer to
// any of these objects, then the created hooks, then activity.
class TemplateBuilder {
public:
    // None as parent: a root of the active scene.
    static SceneObject* Build(const Template& source, SceneObject* parent, bool mayLast);
    static void BuildScene(const Template& source, SceneObject& root, bool mayLast);
    static void Check(const Template& source);

private:
    // Fields that wait until all objects stand.
    struct Pending {
        const Template* source;
        void* element;
        SceneObject* object;
        SceneObject* top;      // the topmost object of the same file
        Component* component;  // none: all components of the object
    };
    explicit TemplateBuilder(bool mayLast) : m_mayLast(mayLast) {}
    void Fault(void* element, const std::string& text) const;
    SceneObject* TemplateRoot(const Template& source, SceneObject& parent);
    void Contents(void* element, SceneObject& object, SceneObject* top);
    void Element(void* element, SceneObject& object, SceneObject* top);
    void ChildObject(void* element, SceneObject& parent, SceneObject* top);
    void UseTemplate(void* element, SceneObject& parent, SceneObject* top);
    void ChangeObject(void* element, SceneObject& used);
    void AddComponent(void* element, SceneObject& object, SceneObject* top);
    void ReadObjectAttributes(void* element, SceneObject& object);
    void FillFields();

    const bool m_mayLast;  // it may hold components of ENGINE_LASTING
    const Template* m_source = nullptr;
    std::vector<const Template*> m_open;  // being built right now, to find templates that contain each other
    std::vector<std::shared_ptr<const Template>> m_kept;
    std::vector<Pending> m_pending;
    int m_depth = 0;
};

}  // namespace engine
