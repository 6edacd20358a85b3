#pragma once

#include <cmath>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct JsonError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A JSON document that keeps the order of its members and reads forgivingly: a missing member is an empty text, 0
// or the number asked for, false and an empty list, and numbers and flags may be written as texts. Only walking or
// filling something that is a text or a number as if it were a list or an object is an error.
class Json {
public:
    enum class Kind { None, Flag, Number, Text, List, Object };

    Json() = default;
    Json(std::string text) : m_kind(Kind::Text), m_text(std::move(text)) {}
    Json(std::string_view text) : Json(std::string(text)) {}
    Json(const char* text) : Json(std::string(text)) {}
    Json(bool value);
    Json(int value);
    Json(long long value);
    Json(long value) : Json(static_cast<long long>(value)) {}
    Json(float value);
    Json(double value);
    static Json List();
    static Json Object();

    Json(const Json& other);
    Json(Json&& other) noexcept = default;
    Json& operator=(const Json& other);
    Json& operator=(Json&& other) noexcept = default;
    ~Json() = default;

    // What any document may ask for, several times as much as the game's own: its bytes, its values with all lists and
    // objects, and how many of these lie within each other. A short text could take all memory otherwise.
    static constexpr std::size_t Largest = 16 << 20, MostValues = 300'000, MostDepth = 16;
    // None comes back when the text is no JSON document; the reason with its place goes into "error".
    static std::optional<Json> Parse(std::string_view text, std::string* error = nullptr);
    static Json ParseOrThrow(std::string_view text);  // raises JsonError

    // --- reading
    Kind GetKind() const { return m_kind; }
    bool IsReal() const { return m_isReal; }
    bool IsNone() const { return m_kind == Kind::None; }
    bool IsList() const { return m_kind == Kind::List; }
    bool IsObject() const { return m_kind == Kind::Object; }
    bool Has(std::string_view name) const;
    const Json& operator[](std::string_view name) const;
    const Json& operator[](const char* name) const { return (*this)[std::string_view(name)]; }
    const Json& operator[](int place) const;

    const std::string& Text() const { return m_text; }  // also of numbers and flags ("true"); empty for all else
    int Int(int missing = 0) const;                     // the whole text must be an integer: "52.5" gives 0
    long long Long() const;
    float Float(float missing = 0) const;  // with a point or a comma
    double Double() const;
    bool Flag() const;  // "true" and "false" in any case; other texts are true, an empty or missing one is false

    // Elements of a list or members of an object, in order; with their names for an object.
    const std::vector<Json>& Items() const;
    const std::vector<std::string>& Names() const;
    int Count() const { return static_cast<int>(Items().size()); }

    // --- building. A new Json becomes an object with the first Set, a list with the first Add.
    Json& Set(std::string_view name, Json value);  // returns this, keeps the place of a member that is there
    Json& Add(Json value);
    Json& Add(std::string_view name, Json value);  // as Set, for a name that isn't there: nothing looks for it
    void Remove(std::string_view name);

    // --- writing
    // The form of the save files: every value a quoted text, flags "True" and "False": {"a":"1", "b":[ "x", "y" ]}
    std::string WriteTexts() const;
    // Numbers, flags and nothing as JSON has them, without blanks: {"a":1,"b":["x",true]}
    std::string WriteTyped() const;

private:
    struct Content {
        std::vector<std::string> names;  // empty for a list
        std::vector<Json> items;
    };
    friend class JsonReader;
    Content& Fill(Kind kind);

    Kind m_kind = Kind::None;
    bool m_isReal = false;  // a number that is written with a point even when it is whole
    std::string m_text;
    std::unique_ptr<Content> m_content;  // none while a list or an object is empty
};

}  // namespace engine
