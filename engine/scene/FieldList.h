#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/Curve.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/core/Text.h"

namespace engine {

class SceneObject;
struct TemplateDocument;
template <typename T>
T* ComponentOf(SceneObject* object);  // none for none; see SceneObject.h

// Names of things that a file refers to and that are checked while it is read.
enum class NameKind { Template, Picture, TextKey, Style, Shape, Sound, Count };
template <NameKind Kind>
struct CheckedName : std::string {
    using std::string::string;
    using std::string::operator=;
    CheckedName() = default;
    CheckedName(std::string name) : std::string(std::move(name)) {}
};
using TemplateName = CheckedName<NameKind::Template>;  // address of a template
using PictureName = CheckedName<NameKind::Picture>;    // sprite or picture
using TextKey = CheckedName<NameKind::TextKey>;        // key of a localized text
using StyleName = CheckedName<NameKind::Style>;
using ShapeName = CheckedName<NameKind::Shape>;
using SoundName = CheckedName<NameKind::Sound>;

// The fields of a component, as a file gives them. A component lists its fields once:
//     void DescribeFields(FieldList& fields) override { fields("openCurve", m_openCurve); }
// Numbers, texts, flags, colours, vectors ("1 2 3"), curves, enumerations ("left" for Left), Ref<SceneObject> and
// Ref<AnyComponent> (a path: below this object, or below any object around it in the same file), checked names; lists
// of these with ";" between; records that have a DescribeFields of their own and lists of them, as child elements:
// <rows><item price="3"/></rows>. Other types bring a function beside them:  bool ReadField(std::string_view text,
// Paint& value); A Ref, a list of them and a template's name are needed: a file that leaves one empty is refused,
// unless the field is listed as fields.Optional("glow", m_glow).
class FieldList {
public:
    template <typename T>
    void operator()(const char* name, T& value) {
        Optional(name, value);
        if (IsUnset(value)) m_unset.push_back(name);
    }
    template <typename T>
    void Optional(const char* name, T& value) {
        if constexpr (IsRecord<T>) {
            if (void* element = TakeElement(name)) ReadRecord(element, value);
        } else if constexpr (IsRecordList<T>) {
            if (void* element = TakeElement(name)) ReadRecords(element, value);
        } else if (const char* text = TakeAttribute(name)) {
            if (!Read(text, value)) Fault(name, text);
        }
    }

    // Records that lie right in this element: <shape name="card"><layer/><layer/></shape>.
    template <typename T>
    void Items(std::vector<T>& records) {
        ReadRecords(m_element, records);
        m_takenElements = ~std::uint64_t{0};
    }

    // A file of its own that is one record. Left as it is, after an error line, when there is no such file.
    template <typename T>
    static void ReadFile(std::string_view address, T& record) {
        if (const std::shared_ptr<const TemplateDocument> file = Open(address))
            FieldList(nullptr, nullptr, nullptr, *file).ReadRecord(TopElement(*file), record);
    }

    // A name of this kind is fine when its checker says so. Without a checker every name is.
    using Checker = bool (*)(std::string_view name);
    static void SetChecker(NameKind kind, Checker checker);

private:
    friend class TemplateBuilder;
    template <typename T>
    struct IsVector : std::false_type {};
    template <typename T>
    struct IsVector<std::vector<T>> : std::true_type {};
    template <typename T>
    static constexpr bool IsRecord = requires(T& record, FieldList& fields) { record.DescribeFields(fields); };
    template <typename T>
    static constexpr bool IsRecordList = [] {
        if constexpr (IsVector<T>::value) return IsRecord<typename T::value_type>;
        return false;
    }();

    template <typename T>
    static bool IsUnset(const T&) {
        return false;
    }
    template <typename T>
    static bool IsUnset(const Ref<T>& value) {
        return !value;
    }
    template <typename T>
    static bool IsUnset(const std::vector<Ref<T>>& values) {
        return values.empty();
    }
    static bool IsUnset(const TemplateName& value) { return value.empty(); }

    FieldList(void* element, SceneObject* object, SceneObject* top, const TemplateDocument& file)
        : m_element(element), m_object(object), m_top(top), m_file(file) {}

    template <typename T>
    bool Read(std::string_view text, T& value) {
        if constexpr (std::is_enum_v<T>) {
            const auto member =
                EnumNamed<T>(text.empty() ? "" : ToUpperAscii(text.substr(0, 1)).append(text.substr(1)));
            if (member) value = *member;
            return member.has_value();
        } else if constexpr (IsVector<T>::value) {
            value.clear();
            if (Trim(text).empty()) return true;
            for (const std::string& part : Split(text, ';')) {
                typename T::value_type item{};
                if (!Read(Trim(part), item)) return false;
                value.push_back(std::move(item));
            }
            return true;
        } else if constexpr (requires { ReadField(text, value); }) {
            return ReadField(text, value);
        } else {
            return ReadPlain(text, value);
        }
    }
    bool ReadPlain(std::string_view text, bool& value);
    bool ReadPlain(std::string_view text, int& value);
    bool ReadPlain(std::string_view text, float& value);
    bool ReadPlain(std::string_view text, std::string& value);
    bool ReadPlain(std::string_view text, Color& value);
    bool ReadPlain(std::string_view text, Vector2& value);
    bool ReadPlain(std::string_view text, Vector3& value);
    bool ReadPlain(std::string_view text, Vector4& value);
    bool ReadPlain(std::string_view text, Curve& value);
    template <NameKind Kind>
    bool ReadPlain(std::string_view text, CheckedName<Kind>& value) {
        value = std::string(text);
        return text.empty() || IsKnown(Kind, text);
    }
    template <typename T>
    bool ReadPlain(std::string_view text, Ref<T>& value) {
        SceneObject* found = FindObject(text);
        if constexpr (std::is_same_v<T, SceneObject>)
            value = found;
        else
            value = ComponentOf<T>(found);
        return value || text.empty();
    }

    template <typename T>
    void ReadRecord(void* element, T& record) {
        FieldList inner(element, m_object, m_top, m_file);
        record.DescribeFields(inner);
        inner.CheckAllTaken();
        inner.CheckAllSet(element);
    }

    template <typename T>
    void ReadRecords(void* element, std::vector<T>& records) {
        records.clear();
        for (void* item = FirstItem(element); item; item = NextItem(item)) ReadRecord(item, records.emplace_back());
    }

    static std::shared_ptr<const TemplateDocument> Open(std::string_view address);
    static void* TopElement(const TemplateDocument& file);
    const char* TakeAttribute(const char* name);
    void* TakeElement(const char* name);
    void* FirstItem(void* element);
    void* NextItem(void* item);
    SceneObject* FindObject(std::string_view path) const;
    static bool IsKnown(NameKind kind, std::string_view name);
    void Fault(const char* name, const char* text);
    // Logs every attribute and child element that no field asked for.
    void CheckAllTaken(bool childrenAreObjects = false);

    // Logs every needed field that is empty, with the line of this element.
    void CheckAllSet(void* element) const;

    std::vector<const char*> m_unset;
    void* m_element;  // a node of the file
    SceneObject* m_object;
    SceneObject* m_top;
    const TemplateDocument& m_file;
    std::uint64_t m_takenAttributes = 0;
    std::uint64_t m_takenElements = 0;
};

}  // namespace engine
