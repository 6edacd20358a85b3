#include "engine/core/Color.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "engine/core/Math.h"
#include "engine/core/Text.h"

namespace engine {
namespace {

constexpr std::array<std::pair<std::string_view, std::string_view>, 21> Names{{
    {"red", "#FF0000FF"},       {"cyan", "#00FFFFFF"},   {"blue", "#0000FFFF"},   {"darkblue", "#0000A0FF"},
    {"lightblue", "#ADD8E6FF"}, {"purple", "#800080FF"}, {"yellow", "#FFFF00FF"}, {"lime", "#00FF00FF"},
    {"fuchsia", "#FF00FFFF"},   {"white", "#FFFFFFFF"},  {"silver", "#C0C0C0FF"}, {"grey", "#808080FF"},
    {"black", "#000000FF"},     {"orange", "#FFA500FF"}, {"brown", "#A52A2AFF"},  {"maroon", "#800000FF"},
    {"green", "#008000FF"},     {"olive", "#808000FF"},  {"navy", "#000080FF"},   {"teal", "#008080FF"},
    {"aqua", "#00FFFFFF"},
}};

int HexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    return -1;
}

}  // namespace

std::optional<Color> Color::Parse(std::string_view text) {
    if (!text.starts_with('#')) {
        const std::string name = ToLowerAscii(text);
        const auto found = std::ranges::find(Names, name, &std::pair<std::string_view, std::string_view>::first);
        return found == Names.end() ? std::nullopt : Parse(found->second);
    }
    text.remove_prefix(1);
    const std::size_t digitsEach = text.size() <= 4 ? 1 : 2;
    if (text.size() != 3 && text.size() != 4 && text.size() != 6 && text.size() != 8) return {};
    std::array<float, 4> parts{1, 1, 1, 1};
    for (std::size_t i = 0; i < text.size() / digitsEach; ++i) {
        const int high = HexDigit(text[i * digitsEach]), low = HexDigit(text[(i + 1) * digitsEach - 1]);
        if (high < 0 || low < 0) return {};
        parts[i] = static_cast<float>(high * 16 + low) / 255;
    }
    return Color{parts[0], parts[1], parts[2], parts[3]};
}

Color Color::RedGreenBlind(bool seesRed) const {
    constexpr float Gamma = 2.2F;
    const float red = seesRed ? 0.29F : 0.11F;
    const float both = std::pow(red * std::pow(r, Gamma) + (1 - red) * std::pow(g, Gamma), 1 / Gamma);
    return {both, both, b, a};
}

std::string Color::Text() const {
    const auto byte = [](float part) { return static_cast<int>(std::lround(std::clamp(part, 0.0F, 1.0F) * 255)); };
    return format("#{:02X}{:02X}{:02X}{:02X}", byte(r), byte(g), byte(b), byte(a));
}

Color Lerp(const Color& a, const Color& b, float t) {
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

}  // namespace engine
