#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    // As eyes see it that can't tell red from green. Some hardly see red at all.
    Color RedGreenBlind(bool seesRed) const;

    // "#RGB", "#RRGGBB", "#RRGGBBAA" or an HTML colour name; none for anything else.
    static std::optional<Color> Parse(std::string_view text);
    std::string Text() const;  // "#RRGGBBAA"
};
inline constexpr Color White{1, 1, 1, 1}, Black{0, 0, 0, 1}, Clear{0, 0, 0, 0};

Color Lerp(const Color& a, const Color& b, float t);

}  // namespace engine
