#include "engine/scene/FieldList.h"

#include <array>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/TemplateDocument.h"
#include "engine/storage/Content.h"

namespace engine {
namespace {

std::array<FieldList::Checker, static_cast<std::size_t>(NameKind::Count)>& Checkers() {
    static std::array<FieldList::Checker, static_cast<std::size_t>(NameKind::Count)> checkers{
        [](std::string_view name) { return Content::Resolve(name, {".xml"}).has_value(); }};
    return checkers;
}

}  // namespace

void FieldList::SetChecker(NameKind kind, Checker checker) { Checkers()[static_cast<std::size_t>(kind)] = checker; }

bool FieldList::IsKnown(NameKind kind, std::string_view name) {
    const Checker checker = Checkers()[static_cast<std::size_t>(kind)];
    return !checker || checker(name);
}

std::shared_ptr<const TemplateDocument> FieldList::Open(std::string_view address) {
    const std::optional<std::string> path = Content::Resolve(address, {".xml"});
    const std::optional<std::string> text = path ? Content::Read(*path) : std::nullopt;
    auto file = std::make_shared<TemplateDocument>();
    if (!text) LogError("there is no file \"{}\"", address);
    return text && file->Read(*text, *path) ? file : nullptr;
}
void* FieldList::TopElement(const TemplateDocument& file) { return Pointer(file.xml.document_element()); }

// Most fields aren't named: the bit of what was taken is counted only then.
const char* FieldList::TakeAttribute(const char* name) {
    const pugi::xml_attribute found = Node(m_element).attribute(name);
    if (!found) return nullptr;
    std::uint64_t bit = 1;
    for (pugi::xml_attribute other = found.previous_attribute(); other; other = other.previous_attribute()) bit <<= 1;
    m_takenAttributes |= bit;
    return found.value();
}

void* FieldList::TakeElement(const char* name) {
    const pugi::xml_node found = Node(m_element).child(name);
    if (!found) return nullptr;
    std::uint64_t bit = 1;
    for (pugi::xml_node other = found.previous_sibling(); other; other = other.previous_sibling()) bit <<= 1;
    m_takenElements |= bit;
    return Pointer(found);
}

void* FieldList::FirstItem(void* element) {
    const pugi::xml_node first = Node(element).first_child();
    return first && first.type() != pugi::node_element ? NextItem(Pointer(first)) : Pointer(first);
}

void* FieldList::NextItem(void* item) {
    pugi::xml_node next = Node(item).next_sibling();
    while (next && next.type() != pugi::node_element) next = next.next_sibling();
    return Pointer(next);
}

SceneObject* FieldList::FindObject(std::string_view path) const {
    if (path == ".") return m_object;
    if (path.empty()) return nullptr;
    // Beside this object: also out of the template that a <set> changes.
    if (path.starts_with("../"))
        return m_object->Parent() ? m_object->Parent()->ChildOptional(path.substr(3)) : nullptr;
    for (SceneObject* object = m_object; object; object = object->Parent()) {
        if (SceneObject* found = object->ChildOptional(path)) return found;
        if (object == m_top) return object->Name() == path ? object : nullptr;
    }
    return nullptr;
}

bool FieldList::ReadPlain(std::string_view text, bool& value) {
    value = text == "true";
    return value || text == "false";
}
bool FieldList::ReadPlain(std::string_view text, int& value) {
    float number = 0;
    const bool isNumber = ReadNumbers(text, {&number, 1}) == 1;
    value = static_cast<int>(number);
    return isNumber && static_cast<float>(value) == number;
}
bool FieldList::ReadPlain(std::string_view text, float& value) { return ReadNumbers(text, {&value, 1}) == 1; }
bool FieldList::ReadPlain(std::string_view text, std::string& value) {
    value = text;
    return true;
}
bool FieldList::ReadPlain(std::string_view text, Color& value) {
    const std::optional<Color> color = Color::Parse(text);
    if (color) value = *color;
    return color.has_value();
}
bool FieldList::ReadPlain(std::string_view text, Vector2& value) {
    std::array<float, 2> n{};
    if (ReadNumbers(text, n) < 2) return false;
    value = {n[0], n[1]};
    return true;
}
bool FieldList::ReadPlain(std::string_view text, Vector3& value) {
    std::array<float, 3> n{};
    if (ReadNumbers(text, n) < 2) return false;
    value = {n[0], n[1], n[2]};
    return true;
}
bool FieldList::ReadPlain(std::string_view text, Vector4& value) {
    std::array<float, 4> n{};
    if (ReadNumbers(text, n) < 4) return false;
    value = {n[0], n[1], n[2], n[3]};
    return true;
}
bool FieldList::ReadPlain(std::string_view text, Curve& value) {
    std::optional<Curve> curve = Curve::Parse(text);
    if (curve) value = std::move(*curve);
    return curve.has_value();
}

void FieldList::Fault(const char* name, const char* text) {
    m_file.Fault(m_element, format("\"{}\" of <{}> can't be \"{}\"", name, Node(m_element).name(), text));
}

void FieldList::CheckAllSet(void* element) const {
    for (const char* name : m_unset)
        m_file.Fault(element, format("<{}> needs its field \"{}\"", Node(element).name(), name));
}

void FieldList::CheckAllTaken(bool childrenAreObjects) {
    std::uint64_t bit = 1;
    for (const pugi::xml_attribute attribute : Node(m_element).attributes()) {
        if ((m_takenAttributes & bit) == 0)
            m_file.Fault(m_element, format("<{}> has no field \"{}\"", Node(m_element).name(), attribute.name()));
        bit <<= 1;
    }
    if (childrenAreObjects) return;
    bit = 1;
    for (const pugi::xml_node child : Node(m_element).children()) {
        if (child.type() == pugi::node_element && (m_takenElements & bit) == 0)
            m_file.Fault(Pointer(child), format("<{}> has no field <{}>", Node(m_element).name(), child.name()));
        bit <<= 1;
    }
}

}  // namespace engine
