/*
 * Decides which kits two sides wear by measuring how far apart their colours are, and derives
 * number and clothing colours. ChooseColorShirt runs through three measures from strict to
 * lenient, and FirstWithoutClash tries the four kit combinations with one measure at a time. A
 * measure gives no value for a clash, which lets the search move on. Alpha plays no part in the
 * distances.
 */
#include "game/Avatar/KitColours.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace kickvane {

using engine::Color;

namespace {

constexpr float LeastDistance = 0.35F;
using Pair = KitColours::Pair;
// The distance of two kits; none when they clash.
using Measure = std::optional<float> (*)(const Pair&, const Pair&);

// Exactly 0.35 still counts as told apart here; 0.34 becomes a clash.
std::optional<float> Checked(float distance) {
    return distance < LeastDistance ? std::nullopt : std::optional(distance);
}

// The closest of the four pairings decides, so one shirt that resembles the other side's border is
// enough for a clash.
std::optional<float> ByEverything(const Pair& a, const Pair& b) {
    return Checked(std::min({KitColours::GetDistanceBetweenColors(a.shirt, b.shirt),
                             KitColours::GetDistanceBetweenColors(a.shirt, b.border),
                             KitColours::GetDistanceBetweenColors(a.border, b.shirt),
                             KitColours::GetDistanceBetweenColors(a.border, b.border)}));
}
std::optional<float> ByShirt(const Pair& a, const Pair& b) {
    return Checked(KitColours::GetDistanceBetweenColors(a.shirt, b.shirt));
}
std::optional<float> ByBorder(const Pair& a, const Pair& b) {
    return Checked(KitColours::GetDistanceBetweenColors(a.border, b.border));
}

KitColours::Choice FirstWithoutClash(Measure measure, const KitColours::Team& home, const KitColours::Team& away,
                                     bool event) {
    using enum KitColours::Choice;
    const auto bothFirst = [&] {
        // This one needs more than the least distance.
        const auto distance = measure(home.first, away.first);
        return distance && *distance > LeastDistance;
    };
    // Events try BothFirst, AwaySecond, BothSecond, HomeSecond. Other matches try AwaySecond
    // before BothFirst, so the away side changes whenever that avoids a clash. NULL_CASE sends the
    // caller on to the next measure.
    if (event && bothFirst()) return BothFirst;
    if (measure(home.first, away.second)) return AwaySecond;
    if (!event && bothFirst()) return BothFirst;
    if (measure(home.second, away.second)) return BothSecond;
    return measure(home.second, away.first) ? HomeSecond : NULL_CASE;
}

}  // namespace

KitColours::Choice KitColours::ChooseColorShirt(const Team& home, const Team& away, bool event) {
    // The measures form the outer loop, so a lenient one gets its turn only after all four
    // combinations have failed the stricter one.
    for (const Measure measure : {&ByEverything, &ByShirt, &ByBorder})
        if (const Choice choice = FirstWithoutClash(measure, home, away, event); choice != NULL_CASE) return choice;
    return BothFirst;
}

float KitColours::GetEuclideanDistanceBetweenColors(const Color& a, const Color& b) {
    const float r = a.r - b.r, g = a.g - b.g, blue = a.b - b.b;
    return std::sqrt(r * r + g * g + blue * blue);
}

// Look-alikes are cut to 0 so that they fall below the least distance whatever their Euclidean
// distance is.
float KitColours::GetDistanceBetweenColors(const Color& a, const Color& b) {
    return HasSimilarComponentsRGB(2, a, b, 0.1F) ? 0 : GetEuclideanDistanceBetweenColors(a, b);
}

bool KitColours::HasSimilarComponentsRGB(int most, const Color& a, const Color& b, float tolerance) {
    const std::array<float, 3> differences{std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b)};
    const auto alike = std::ranges::count_if(differences, [tolerance](float one) { return one <= tolerance; });
    // Two alike are enough only when the third isn't far off.
    constexpr float FarOff = 0.5F;
    // White against (1, 1, 0.6) has two equal channels and a third 0.4 off, so the two are alike.
    // Against (1, 1, 0.4) the third is 0.6 off, and they are not.
    if (alike == 2 && 2 >= most) return std::ranges::max(differences) <= FarOff;
    return alike >= most;
}

// Green has a limit of its own because it looks brighter than red or blue: (0.1, 0.55, 0.1) adds
// up to just 0.75 but still gets the dark number. A navy of (0, 0, 0.5) gets the light one.
Color KitColours::NumberColour(const Color& shirt) {
    return shirt.r + shirt.g + shirt.b >= 0.9F || shirt.g >= 0.5F ? DarkNumber : LightNumber;
}

Color KitColours::Muted(const Color& color) {
    constexpr float Saturation = 0.8F, Brightness = 0.95F;
    const float top = std::max({color.r, color.g, color.b});
    // Pulls a channel towards the strongest one, then darkens it: (1, 0.5, 0) becomes (0.95, 0.57,
    // 0.19). Greys have nothing to pull and are just darkened.
    const auto mute = [top](float part) { return (top - (top - part) * Saturation) * Brightness; };
    return {mute(color.r), mute(color.g), mute(color.b), color.a};
}

}  // namespace kickvane
