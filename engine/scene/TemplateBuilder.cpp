#include "engine/scene/TemplateBuilder.h"

#include <algorithm>
#include <array>

#include "engine/scene/Scenes.h"
#include "engine/scene/TemplateDocument.h"

namespace engine {
namespace {

// Attributes that every object has. All others are fields of its components.
constexpr std::array<std::string_view, 8> ObjectAttributes{"name", "tag",      "layer", "active",
                                                           "at",   "rotation", "scale", "enabled"};

// Nearly twice what any scene has. What looks for others goes through all of them.
constexpr std::size_t MostElements = 8'000;
constexpr int MostDepth = 60;

bool IsObjectAttribute(std::string_view name) {
    return std::ranges::find(ObjectAttributes, name) != ObjectAttributes.end();
}
bool IsComponentElement(pugi::xml_node element) { return element.name()[0] >= 'A' && element.name()[0] <= 'Z'; }

}  // namespace

void TemplateBuilder::Fault(void* element, const std::string& text) const {
    m_source->m_document->Fault(element, text);
}

SceneObject* TemplateBuilder::Build(const Template& source, SceneObject* parent, bool mayLast) {
    SceneObject& above = parent ? *parent : *Scenes::Active()->m_root;
    TemplateBuilder builder(mayLast);
    SceneObject* made = nullptr;
    const int place = above.ChildCount();
    try {
        made = builder.TemplateRoot(source, above);
        builder.FillFields();
    } catch (...) {
        if (SceneObject* half = above.ChildAt(place)) half->Destroy();
        throw;
    }
    made->SetLayer(above.Layer(), false);  // what is below has its own, or has it from there already
    const Ref<SceneObject> alive(made);
    made->CallCreated();
    if (alive) made->UpdateActive();
    return alive;
}

void TemplateBuilder::BuildScene(const Template& source, SceneObject& root, bool mayLast) {
    TemplateBuilder builder(mayLast);
    builder.m_source = &source;
    builder.m_open.push_back(&source);
    root.m_file = source.m_document->file;
    const int before = root.ChildCount();
    builder.Contents(Pointer(source.m_document->xml.document_element()), root, nullptr);
    builder.FillFields();
    std::vector<Ref<SceneObject>> made;
    for (int i = before; i < root.ChildCount(); ++i) made.emplace_back(root.ChildAt(i));
    for (const Ref<SceneObject>& object : made)
        if (object) object->CallCreated();
    for (const Ref<SceneObject>& object : made)
        if (object) object->UpdateActive();
}

void TemplateBuilder::Check(const Template& source) {
    Scene* scene = Scenes::Make("a check");
    TemplateBuilder builder(true);
    const pugi::xml_node top = source.m_document->xml.document_element();
    if (top.name() == std::string_view("scene")) {
        builder.m_source = &source;
        builder.m_open.push_back(&source);
        builder.Contents(Pointer(top), *scene->m_root, nullptr);
    } else {
        builder.TemplateRoot(source, *scene->m_root);
    }
    builder.FillFields();
    Scenes::UnloadNow(scene);
}

SceneObject* TemplateBuilder::TemplateRoot(const Template& source, SceneObject& parent) {
    const Template* outer = std::exchange(m_source, &source);
    m_open.push_back(&source);
    void* element = Pointer(source.m_document->xml.document_element());
    const int place = parent.ChildCount();
    if (Node(element).name() == std::string_view("use")) {  // another template with some changes
        Element(element, parent, nullptr);
        if (parent.ChildCount() == place) parent.MakeChild(source.Name());
    } else {
        SceneObject* root = parent.MakeChild(Node(element).attribute("name").as_string(source.Name().c_str()));
        root->m_file = source.m_document->file;
        ReadObjectAttributes(element, *root);
        for (const pugi::xml_attribute attribute : Node(element).attributes())
            if (!IsObjectAttribute(attribute.name()))
                Fault(element, format("<template> has no attribute \"{}\"", attribute.name()));
        Contents(element, *root, root);
    }
    m_open.pop_back();
    m_source = outer;
    return parent.ChildAt(place);
}

void TemplateBuilder::Contents(void* element, SceneObject& object, SceneObject* top) {
    for (const pugi::xml_node child : Node(element).children())
        if (child.type() == pugi::node_element) Element(Pointer(child), object, top);
}

// A few files that use each other can ask for any number of objects.
void TemplateBuilder::Element(void* element, SceneObject& object, SceneObject* top) {
    if (m_pending.size() > MostElements || ++m_depth > MostDepth)
        throw std::runtime_error(*m_source->m_document->file + " holds too many objects");
    if (IsComponentElement(Node(element)))
        AddComponent(element, object, top);
    else if (std::string_view(Node(element).name()) == "use")
        UseTemplate(element, object, top);
    else
        ChildObject(element, object, top);
    --m_depth;
}

void TemplateBuilder::ChildObject(void* element, SceneObject& parent, SceneObject* top) {
    const std::string_view kind = Node(element).name();
    const ComponentType* type = kind == "object" ? nullptr : ComponentType::FindByElement(kind);
    if (!type && kind != "object") {
        Fault(element, format("there is no element <{}>", kind));
        return;
    }
    SceneObject* object = parent.MakeChild(Node(element).attribute("name").as_string(kind.data()));
    ReadObjectAttributes(element, *object);
    if (!top) top = object;  // in a scene every root stands for itself
    Component* component = type ? object->AddQuietly(*type) : nullptr;
    m_pending.push_back({m_source, element, object, top, component});
    if (component) component->m_enabled = Node(element).attribute("enabled").as_bool(true);
    Contents(element, *object, top);
}

void TemplateBuilder::UseTemplate(void* element, SceneObject& parent, SceneObject* top) {
    const char* address = Node(element).attribute("template").as_string();
    const std::shared_ptr<const Template> used = Template::Load(address);
    if (!used) {
        Fault(element, format("<use> can't have the template \"{}\"", address));
        return;
    }
    if (std::ranges::find(m_open, used.get()) != m_open.end()) {
        Fault(element, format("the template \"{}\" contains itself", address));
        return;
    }
    m_kept.push_back(used);
    SceneObject* object = TemplateRoot(*used, parent);
    if (const pugi::xml_attribute name = Node(element).attribute("name")) object->SetName(name.as_string());
    ReadObjectAttributes(element, *object);
    m_pending.push_back({m_source, element, object, top ? top : object, nullptr});
    for (const pugi::xml_node child : Node(element).children()) {
        if (child.type() != pugi::node_element) continue;
        if (std::string_view(child.name()) == "set")
            ChangeObject(Pointer(child), *object);
        else
            Fault(Pointer(child), format("<use> holds <set> elements, not <{}>", child.name()));
    }
}

void TemplateBuilder::ChangeObject(void* element, SceneObject& used) {
    const char* path = Node(element).attribute("path").as_string();
    SceneObject* object = *path ? used.ChildOptional(path) : &used;
    if (!object) {
        Fault(element, format("the template has no object \"{}\"", path));
        return;
    }
    if (const pugi::xml_attribute name = Node(element).attribute("name")) object->SetName(name.as_string());
    ReadObjectAttributes(element, *object);
    m_pending.push_back({m_source, element, object, &used, nullptr});
    Contents(element, *object, &used);
}

void TemplateBuilder::AddComponent(void* element, SceneObject& object, SceneObject* top) {
    const ComponentType* type = ComponentType::FindByName(Node(element).name());
    if (!type) {
        Fault(element, format("there is no component <{}>", Node(element).name()));
        return;
    }
    if (object.m_scene) {
        Fault(element, format("<{}> needs an object around it", Node(element).name()));
        return;
    }
    // A <set> may give further fields to a component that the template has.
    Component* component = nullptr;
    if (std::string_view(Node(element).parent().name()) == "set")
        for (const auto& known : object.Components())
            if (&known->Type() == type) component = known.get();
    if (!component && type->isLasting && (!m_mayLast || type->lasting)) {
        Fault(element, format("<{}> lives for the whole run: nothing that is loaded later brings another", type->name));
        return;
    }
    if (!component) component = object.AddQuietly(*type);
    component->m_enabled = Node(element).attribute("enabled").as_bool(component->m_enabled);
    m_pending.push_back({m_source, element, &object, top, component});
}

void TemplateBuilder::ReadObjectAttributes(void* element, SceneObject& object) {
    for (const pugi::xml_attribute attribute : Node(element).attributes()) {
        const std::string_view name = attribute.name(), text = attribute.value();
        std::array<float, 3> n{0, 0, 0};
        bool fine = true;
        if (name == "tag") {
            object.SetTag(std::string(text));
        } else if (name == "layer") {
            object.m_layer = attribute.as_int();
        } else if (name == "active") {
            object.m_activeSelf = attribute.as_bool();
            fine = text == "true" || text == "false";
        } else if (name == "at") {
            fine = ReadNumbers(text, n) >= 2;
            object.SetLocalPosition({n[0], n[1], n[2]});
        } else if (name == "rotation") {
            const std::size_t count = ReadNumbers(text, n);  // one alone is the last axis
            fine = count == 1 || count == 3;
            object.SetLocalEuler(count == 1 ? Vector3{0, 0, n[0]} : Vector3{n[0], n[1], n[2]});
        } else if (name == "scale") {
            const std::size_t count = ReadNumbers(text, n);  // one alone is all axes
            fine = count > 0;
            object.SetLocalScale(count == 1 ? Vector3{n[0], n[0], n[0]} : Vector3{n[0], n[1], count == 2 ? 1 : n[2]});
        }
        if (!fine) Fault(element, format("\"{}\" can't be {}", name, text));
    }
}

void TemplateBuilder::FillFields() {
    std::vector<const Pending*> incomplete;
    for (const Pending& pending : m_pending) {
        m_source = pending.source;
        FieldList fields(pending.element, pending.object, pending.top, *m_source->m_document);
        const std::string_view element = Node(pending.element).name();
        const bool onlyFields = IsComponentElement(Node(pending.element));
        if (!onlyFields) {
            for (const std::string_view known : ObjectAttributes) fields.TakeAttribute(known.data());
            if (element == "use") fields.TakeAttribute("template");
            if (element == "set") fields.TakeAttribute("path");
        }
        if (pending.component)
            pending.component->DescribeFields(fields);
        else
            // By index: a component may add others that its fields ask for.
            for (std::size_t i = 0; i < pending.object->Components().size(); ++i)
                pending.object->Components()[i]->DescribeFields(fields);
        if (onlyFields) fields.TakeAttribute("enabled");
        fields.CheckAllTaken(!onlyFields);
        if (pending.component && !fields.m_unset.empty() &&
            std::ranges::find(incomplete, pending.component, &Pending::component) == incomplete.end())
            incomplete.push_back(&pending);
    }
    // Only now, since a <set> may have given what the component's own element left out.
    for (const Pending* pending : incomplete) {
        m_source = pending->source;
        FieldList fields(nullptr, pending->object, pending->top, *m_source->m_document);
        pending->component->DescribeFields(fields);
        fields.CheckAllSet(pending->element);
    }
    m_pending.clear();
}

}  // namespace engine
