#include "engine/storage/Json.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>

#include "engine/core/Text.h"

namespace engine {
namespace {

const Json g_none;

void AppendQuoted(std::string& out, std::string_view text) {
    constexpr std::string_view escaped = "\"\\\b\f\n\r\t", letters = "\"\\bfnrt";
    // Nobody could read a document with bytes that are no UTF-8.
    const bool isPlain = std::ranges::all_of(text, [](char c) { return static_cast<unsigned char>(c) < 0x80; });
    const std::string readable = isPlain ? std::string() : FromCodePoints(CodePoints(text));
    if (!isPlain) text = readable;
    out += '"';
    for (const char c : text) {
        if (static_cast<unsigned char>(c) >= 0x20 && c != '"' && c != '\\')
            out += c;
        else if (const std::size_t place = escaped.find(c); place != std::string_view::npos)
            out += {'\\', letters[place]};
        else
            out += format("\\u{:04x}", static_cast<int>(c));
    }
    out += '"';
}

void AppendValue(std::string& out, const Json& json, bool isTyped) {
    if (!isTyped)
        return AppendQuoted(out, json.GetKind() != Json::Kind::Flag ? json.Text() : json.Flag() ? "True" : "False");
    if (json.IsNone()) out += "null";
    if (json.GetKind() == Json::Kind::Text) return AppendQuoted(out, json.Text());
    out += json.Text();
    if (json.IsReal() && json.Text().find_first_of(".e") == std::string::npos) out += ".0";
}

void Append(std::string& out, const Json& json, bool isTyped) {
    if (!json.IsObject() && !json.IsList()) return AppendValue(out, json, isTyped);
    out += json.IsObject() ? "{" : isTyped ? "[" : "[ ";
    for (std::size_t i = 0; i < json.Items().size(); ++i) {
        if (i > 0) out += isTyped ? "," : ", ";
        if (json.IsObject()) {
            AppendQuoted(out, json.Names()[i]);
            out += ':';
        }
        Append(out, json.Items()[i], isTyped);
    }
    out += json.IsObject() ? "}" : isTyped || json.Count() == 0 ? "]" : " ]";
}

template <typename Number>
std::string NumberText(Number value) {
    return std::isfinite(value) ? ShortestText(value) : "0";
}

}  // namespace

// Takes the parser's events, so that no second tree is built on the way.
class JsonReader {
public:
    using number_integer_t = nlohmann::json::number_integer_t;
    using number_unsigned_t = nlohmann::json::number_unsigned_t;
    using number_float_t = nlohmann::json::number_float_t;
    using string_t = std::string;
    using binary_t = nlohmann::json::binary_t;

    std::string error;
    Json Root() { return std::move(m_values.front()); }

    bool null() { return Put({}); }
    bool boolean(bool value) { return Put(value); }
    bool number_integer(number_integer_t value) { return PutNumber(std::to_string(value), false); }
    bool number_unsigned(number_unsigned_t value) { return PutNumber(std::to_string(value), false); }
    bool number_float(number_float_t, const string_t& text) { return PutNumber(text, true); }
    bool string(string_t& value) { return Put(Json(std::move(value))); }
    bool binary(binary_t&) { return false; }
    bool start_object(std::size_t) { return Open(Json::Object()); }
    bool start_array(std::size_t) { return Open(Json::List()); }
    bool end_object() { return Close(); }
    bool end_array() { return Close(); }
    bool key(string_t& name) {
        m_names.push_back(std::move(name));
        return true;
    }
    bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception& reason) {
        return Refuse(reason.what());
    }

private:
    struct Level {
        std::size_t firstValue, firstName;
    };

    bool Refuse(std::string reason) {
        error = std::move(reason);
        return false;
    }
    bool PutNumber(std::string text, bool real) {
        Json number(0);
        number.m_text = std::move(text);
        number.m_isReal = real;
        return Put(std::move(number));
    }
    bool Put(Json value) {
        if (++m_count > Json::MostValues) return Refuse("it holds too many values");
        m_values.push_back(std::move(value));
        return true;
    }
    bool Open(Json value) {
        if (m_open.size() == Json::MostDepth) return Refuse("it is nested too deeply");
        if (!Put(std::move(value))) return false;
        m_open.push_back({m_values.size(), m_names.size()});
        return true;
    }
    bool Close() {
        const Level level = m_open.back();
        m_open.pop_back();
        const std::size_t items = m_values.size() - level.firstValue;
        if (items == 0) return true;
        auto content = std::make_unique<Json::Content>();
        TakeFrom(m_values, level.firstValue, content->items);
        TakeFrom(m_names, level.firstName, content->names);
        m_values.back().m_content = std::move(content);
        return true;
    }
    // The last ones, into exactly as much room as they need.
    template <typename T>
    static void TakeFrom(std::vector<T>& all, std::size_t first, std::vector<T>& into) {
        const auto begin = all.begin() + static_cast<std::ptrdiff_t>(first);
        into.assign(std::move_iterator(begin), std::move_iterator(all.end()));
        all.erase(begin, all.end());
    }

    std::size_t m_count = 0;
    // What is read and not yet part of a closed list or object.
    std::vector<Json> m_values;
    std::vector<std::string> m_names;
    std::vector<Level> m_open;
};

Json::Json(bool value) : m_kind(Kind::Flag), m_text(value ? "true" : "false") {}
Json::Json(int value) : m_kind(Kind::Number), m_text(std::to_string(value)) {}
Json::Json(long long value) : m_kind(Kind::Number), m_text(std::to_string(value)) {}
Json::Json(float value) : m_kind(Kind::Number), m_isReal(true), m_text(NumberText(value)) {}
Json::Json(double value) : m_kind(Kind::Number), m_isReal(true), m_text(NumberText(value)) {}

Json Json::List() {
    Json list;
    list.m_kind = Kind::List;
    return list;
}
Json Json::Object() {
    Json object;
    object.m_kind = Kind::Object;
    return object;
}

Json::Json(const Json& other)
    : m_kind(other.m_kind),
      m_isReal(other.m_isReal),
      m_text(other.m_text),
      m_content(other.m_content ? std::make_unique<Content>(*other.m_content) : nullptr) {}
Json& Json::operator=(const Json& other) {
    if (this != &other) *this = Json(other);
    return *this;
}

std::optional<Json> Json::Parse(std::string_view text, std::string* error) {
    JsonReader reader;
    if (text.size() > Largest)
        reader.error = "it is too long";
    else if (nlohmann::json::sax_parse(text, &reader))
        return reader.Root();
    if (error) *error = reader.error;
    return {};
}

Json Json::ParseOrThrow(std::string_view text) {
    std::string error;
    std::optional<Json> json = Parse(text, &error);
    if (!json) throw JsonError(error);
    return std::move(*json);
}

bool Json::Has(std::string_view name) const { return &(*this)[name] != &g_none; }

const Json& Json::operator[](std::string_view name) const {
    if (m_kind != Kind::Object || !m_content) return g_none;
    const auto& names = m_content->names;
    // From the end: of two members with one name the later counts, as in every other reader.
    for (std::size_t i = names.size(); i-- > 0;)
        if (names[i] == name) return m_content->items[i];
    return g_none;
}

const Json& Json::operator[](int place) const {
    const auto& items = Items();
    return place >= 0 && static_cast<std::size_t>(place) < items.size() ? items[static_cast<std::size_t>(place)]
                                                                        : g_none;
}

int Json::Int(int missing) const { return IsNone() ? missing : ToInt(m_text); }
long long Json::Long() const { return ToLong(m_text); }
float Json::Float(float missing) const { return IsNone() ? missing : static_cast<float>(Double()); }
double Json::Double() const {
    return m_text.find(',') == std::string::npos ? ToDouble(m_text) : ToDouble(ReplaceAll(m_text, ",", "."));
}
bool Json::Flag() const { return ToBool(m_text, !m_text.empty()); }

const std::vector<Json>& Json::Items() const {
    static const std::vector<Json> empty;
    if (m_content) return m_content->items;
    if (m_kind == Kind::None || IsList() || IsObject()) return empty;
    throw JsonError(format("a list or an object was expected, but there is \"{}\"", TextStart(m_text, 40)));
}
const std::vector<std::string>& Json::Names() const {
    static const std::vector<std::string> empty;
    return Items(), m_content ? m_content->names : empty;
}

Json::Content& Json::Fill(Kind kind) {
    if (m_kind == Kind::None) m_kind = kind;
    if (m_kind != kind) throw JsonError(kind == Kind::List ? "elements need a list" : "members need an object");
    if (!m_content) {
        m_content = std::make_unique<Content>();
        if (kind == Kind::Object) {  // most have five to eight members: one room each in place of four that grow
            m_content->names.reserve(8);
            m_content->items.reserve(8);
        }
    }
    return *m_content;
}

Json& Json::Set(std::string_view name, Json value) {
    Content& content = Fill(Kind::Object);
    const auto found = std::ranges::find(content.names, name);
    if (found != content.names.end()) {
        content.items[static_cast<std::size_t>(found - content.names.begin())] = std::move(value);
    } else {
        content.names.emplace_back(name);
        content.items.push_back(std::move(value));
    }
    return *this;
}

Json& Json::Add(Json value) {
    Fill(Kind::List).items.push_back(std::move(value));
    return *this;
}

Json& Json::Add(std::string_view name, Json value) {
    Content& content = Fill(Kind::Object);
    content.names.emplace_back(name);
    content.items.push_back(std::move(value));
    return *this;
}

void Json::Remove(std::string_view name) {
    if (!IsObject() || !m_content) return;
    const auto found = std::ranges::find(m_content->names, name);
    if (found == m_content->names.end()) return;
    m_content->items.erase(m_content->items.begin() + (found - m_content->names.begin()));
    m_content->names.erase(found);
}

std::string Json::WriteTexts() const {
    std::string out;
    Append(out, *this, false);
    return out;
}
std::string Json::WriteTyped() const {
    std::string out;
    Append(out, *this, true);
    return out;
}

}  // namespace engine
