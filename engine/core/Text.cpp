#include "engine/core/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace engine {
namespace {

constexpr char32_t Unreadable = 0xFFFD;

// The code point that starts at the position, which moves behind it. Bytes that are no UTF-8 read as U+FFFD each.
char32_t NextCodePoint(std::string_view text, std::size_t& at) {
    const auto byte = [&](std::size_t i) { return static_cast<unsigned char>(text[i]); };
    const unsigned char first = byte(at++);
    if (first < 0x80) return first;
    const int more = first >= 0xF0 && first < 0xF5 ? 3 : first >= 0xE0 ? 2 : first >= 0xC2 ? 1 : 0;
    if (more == 0 || first >= 0xF5 || at + more > text.size()) return Unreadable;
    char32_t point = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        if ((byte(at + i) & 0xC0) != 0x80) return Unreadable;
        point = point << 6 | (byte(at + i) & 0x3F);
    }
    constexpr char32_t Least[] = {0, 0x80, 0x800, 0x10000};
    if (point < Least[more] || (point >= 0xD800 && point < 0xE000) || point > 0x10FFFF) return Unreadable;
    at += more;
    return point;
}

void Append(std::string& text, char32_t point) {
    constexpr char32_t FirstByte[] = {0, 0xC0, 0xE0, 0xF0};  // by the number of bytes that follow
    const int more = point < 0x80 ? 0 : point < 0x800 ? 1 : point < 0x10000 ? 2 : 3;
    text += static_cast<char>(FirstByte[more] | point >> 6 * more);
    for (int i = more; i-- > 0;) text += static_cast<char>(0x80 | (point >> 6 * i & 0x3F));
}

template <typename Number>
Number ReadNumber(std::string_view text, Number fallback) {
    text = Trim(text);
    if (text.starts_with('+')) text.remove_prefix(1);
    Number value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if constexpr (std::is_floating_point_v<Number>)
        if (!std::isfinite(value)) return fallback;  // "inf" and "nan" are words
    return error == std::errc() && end == text.data() + text.size() ? value : fallback;
}

template <typename Number>
std::string Shortest(Number value) {
    if (value == 0) return "0";
    char buffer[64];
    const auto [end, error] = std::to_chars(buffer, buffer + sizeof buffer, value);
    return {buffer, end};
}

}  // namespace

int TextLength(std::string_view text) {
    int units = 0;
    for (std::size_t at = 0; at < text.size();) units += NextCodePoint(text, at) >= 0x10000 ? 2 : 1;
    return units;
}

std::string TextStart(std::string_view text, int units) {
    std::size_t at = 0;
    while (at < text.size()) {
        std::size_t next = at;
        units -= NextCodePoint(text, next) >= 0x10000 ? 2 : 1;
        if (units < 0) break;
        at = next;
    }
    return std::string(text.substr(0, at));
}

std::u32string CodePoints(std::string_view text) {
    std::u32string points;
    points.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) points += NextCodePoint(text, at);
    return points;
}

std::string FromCodePoints(std::u32string_view codePoints) {
    std::string text;
    for (const char32_t point : codePoints) Append(text, point);
    return text;
}

std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> parts;
    for (std::size_t start = 0;;) {
        const std::size_t end = text.find(separator, start);
        parts.emplace_back(text.substr(start, end - start));
        if (end == std::string_view::npos) return parts;
        start = end + 1;
    }
}

std::string_view Trim(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    const std::size_t first = text.find_first_not_of(blanks);
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

std::string ReplaceAll(std::string text, std::string_view from, std::string_view to) {
    if (from.empty()) return text;
    std::string replaced;
    std::size_t start = 0;
    for (std::size_t at = text.find(from); at != std::string::npos; at = text.find(from, start)) {
        replaced.append(text, start, at - start).append(to);
        start = at + from.size();
    }
    return start == 0 ? text : replaced.append(text, start);
}

std::string ToLowerAscii(std::string_view text) {
    std::string lower(text);
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z') c = static_cast<char>(c + 32);
    return lower;
}

std::string ToUpperAscii(std::string_view text) {
    std::string upper(text);
    for (char& c : upper)
        if (c >= 'a' && c <= 'z') c = static_cast<char>(c - 32);
    return upper;
}

// Nothing is counted beyond a hundred million. A larger number comes from somebody's file, and is cut so that the sums
// with it hold.
int ToInt(std::string_view text, int fallback) {
    constexpr int Most = 100'000'000;
    const int number = ReadNumber(text, fallback);
    return number == fallback ? fallback : std::clamp(number, -Most, Most);
}
long long ToLong(std::string_view text, long long fallback) { return ReadNumber(text, fallback); }
float ToFloat(std::string_view text, float fallback) { return ReadNumber(text, fallback); }
double ToDouble(std::string_view text, double fallback) { return ReadNumber(text, fallback); }

std::size_t ReadNumbers(std::string_view text, std::span<float> numbers) {
    constexpr float Most = 100'000;  // several times what any file says
    std::size_t count = 0;
    for (const std::string& part : Split(text, ' ')) {
        if (part.empty()) continue;
        const float number = ToFloat(part, 2 * Most);
        if (std::abs(number) > Most || count == numbers.size()) return 0;
        numbers[count++] = number;
    }
    return count;
}

bool ToBool(std::string_view text, bool fallback) {
    const std::string lower = ToLowerAscii(Trim(text));
    return lower == "true" ? true : lower == "false" ? false : fallback;
}

std::string ShortestText(float value) { return Shortest(value); }
std::string ShortestText(double value) { return Shortest(value); }

std::string FixedText(double value, int decimals) {
    const double scale = std::pow(10.0, decimals);
    // The nearest double of "0.15" lies below it; without the nudge the half would be lost.
    const double scaled = std::abs(value) * scale;
    const double rounded = std::floor(scaled + 0.5 + scaled * 1e-12) / scale;
    return fmt::format("{:.{}f}", value < 0 && rounded > 0 ? -rounded : rounded, decimals);
}

int ToWhole(double value) {
    using Limits = std::numeric_limits<int>;
    return std::isnan(value) ? 0 : static_cast<int>(std::clamp<double>(value, Limits::min(), Limits::max()));
}
int RoundToEven(double value) { return ToWhole(std::nearbyint(value)); }

}  // namespace engine
