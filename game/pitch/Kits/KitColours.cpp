#include "game/pitch/Kits/KitColours.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <vector>

namespace kickvane {

using engine::Color;

namespace {

// To the red-green blind two sides may look more alike than to others, or hosts would often have to change.
constexpr float LeastDistance = 0.35F, MostAlike = 0.3F, MostAlikeToTheBlind = 0.5F, ClearlyOther = 1.25F;

std::optional<float> Checked(float distance) {
    return distance < LeastDistance ? std::nullopt : std::optional(distance);
}

// How easily an eye takes one colour for the other from afar: it sees green best, and red better among bright colours.
float Likeness(const Color& a, const Color& b) {
    const float red = (a.r + b.r) / 2, r = a.r - b.r, g = a.g - b.g, blue = a.b - b.b;
    return std::max(0.0F, 1 - std::sqrt((2 + red) * r * r + 4 * g * g + (3 - red) * blue * blue) / ClearlyOther);
}

// The distance, unless shorts, socks and pattern make the two look alike all the same.
std::optional<float> FromAfar(KitColours::DistanteBetweenParColorsDelegate measure, const KitColours::Kit& a,
                              const KitColours::Kit& b) {
    return KitColours::LookAlike(a, b) ? std::nullopt : measure(a, b);
}

// Unlike the other combinations, both first kits need more than the least distance.
bool FirstKitsDiffer(KitColours::DistanteBetweenParColorsDelegate measure, const KitColours::Team& home,
                     const KitColours::Team& away) {
    return FromAfar(measure, home.first, away.first) > LeastDistance;
}

}  // namespace

int KitColours::ChooseColorShirt(const Team& home, const Team& away, bool event) {
    struct Search {
        const Team& home;
        DistanteBetweenParColorsDelegate measure;
    };
    const Team ownColours{home.first, home.first};
    for (const auto& [hosts, measure] : {Search{ownColours, &GetDistanteBetweenParColorsExtremeCase},
                                         {ownColours, &GetDistanteBetweenParColorsShirtColorCase},
                                         {home, &GetDistanteBetweenParColorsExtremeCase},
                                         {home, &GetDistanteBetweenParColorsShirtColorCase},
                                         {home, &GetDistanteBetweenParColorsBorderShirtColorCase}}) {
        const int choice =
            event ? ChooseColorShirtChallenge(measure, hosts, away) : ChooseColorShirt(measure, hosts, away);
        if (choice != NULL_CASE) return choice;
    }
    const std::array alike{ShareThatLooksAlike(home.first, away.first), ShareThatLooksAlike(home.first, away.second),
                           ShareThatLooksAlike(home.second, away.first), ShareThatLooksAlike(home.second, away.second)};
    return static_cast<int>(std::ranges::min_element(alike) - alike.begin());
}

int KitColours::ChooseColorShirt(DistanteBetweenParColorsDelegate measure, const Team& home, const Team& away) {
    if (FromAfar(measure, home.first, away.second)) return HOME_COLOR_LOCAL_AND_AWAY_COLOR_VISITANTE;
    if (FirstKitsDiffer(measure, home, away)) return HOME_COLOR_LOCAL_AND_AWAY_COLOR_LOCAL;
    if (FromAfar(measure, home.second, away.second)) return HOME_COLOR_VISITANTE_AND_AWAY_COLOR_VISITANTE;
    return FromAfar(measure, home.second, away.first) ? HOME_COLOR_VISITANTE_AND_AWAY_COLOR_LOCAL : NULL_CASE;
}

int KitColours::ChooseColorShirtChallenge(DistanteBetweenParColorsDelegate measure, const Team& home,
                                          const Team& away) {
    return FirstKitsDiffer(measure, home, away) ? HOME_COLOR_LOCAL_AND_AWAY_COLOR_LOCAL
                                                : ChooseColorShirt(measure, home, away);
}

bool KitColours::LookAlike(const Kit& a, const Kit& b) {
    const auto seen = [](Kit kit, bool seesRed) {
        for (Color* colour : {&kit.shirt, &kit.border, &kit.trousers}) *colour = colour->RedGreenBlind(seesRed);
        return kit;
    };
    const auto toTheBlind = [&](bool seesRed) {
        return ShareThatLooksAlike(seen(a, seesRed), seen(b, seesRed)) > MostAlikeToTheBlind;
    };
    return ShareThatLooksAlike(a, b) > MostAlike || toTheBlind(true) || toTheBlind(false);
}

float KitColours::ShareThatLooksAlike(const Kit& a, const Kit& b) {
    struct Part {
        Color colour;
        float share;
    };
    struct Pair {
        float likeness;
        Part *one, *other;
    };
    const auto partsOf = [](const Kit& kit) {
        constexpr float Shirt = 0.6F, Trousers = 0.2F, Socks = 0.2F;  // these have the shirt's colour
        return std::array{Part{kit.shirt, Shirt * (1 - kit.pattern) + Socks}, Part{kit.border, Shirt * kit.pattern},
                          Part{kit.trousers, Trousers}};
    };
    auto ours = partsOf(a), theirs = partsOf(b);
    std::vector<Pair> pairs;
    for (Part& one : ours)
        for (Part& other : theirs) pairs.push_back({Likeness(one.colour, other.colour), &one, &other});
    std::ranges::stable_sort(pairs, std::greater(), &Pair::likeness);
    float alike = 0;
    for (const auto& [likeness, one, other] : pairs) {
        const float both = std::min(one->share, other->share);
        alike += both * likeness;
        one->share -= both;
        other->share -= both;
    }
    return alike;
}

std::optional<float> KitColours::GetDistanteBetweenParColorsExtremeCase(const Kit& a, const Kit& b) {
    return Checked(
        std::min({GetDistanceBetweenColors(a.shirt, b.shirt), GetDistanceBetweenColors(a.shirt, b.border),
                  GetDistanceBetweenColors(a.border, b.shirt), GetDistanceBetweenColors(a.border, b.border)}));
}
std::optional<float> KitColours::GetDistanteBetweenParColorsShirtColorCase(const Kit& a, const Kit& b) {
    return Checked(GetDistanceBetweenColors(a.shirt, b.shirt));
}
std::optional<float> KitColours::GetDistanteBetweenParColorsBorderShirtColorCase(const Kit& a, const Kit& b) {
    return Checked(GetDistanceBetweenColors(a.border, b.border));
}

float KitColours::GetEuclideanDistanceBetweenColors(const Color& a, const Color& b) {
    const float r = a.r - b.r, g = a.g - b.g, blue = a.b - b.b;
    return std::sqrt(r * r + g * g + blue * blue);
}

float KitColours::GetDistanceBetweenColors(const Color& a, const Color& b) {
    return HasSimilarComponentsRGB(2, a, b, 0.1F) ? 0 : GetEuclideanDistanceBetweenColors(a, b);
}

bool KitColours::HasSimilarComponentsRGB(int least, const Color& a, const Color& b, float tolerance) {
    const std::array<float, 3> differences{std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b)};
    const auto alike = std::ranges::count_if(differences, [tolerance](float one) { return one <= tolerance; });
    // Two alike are enough only when the third isn't far off.
    constexpr float FarOff = 0.5F;
    if (alike == 2 && 2 >= least) return std::ranges::max(differences) <= FarOff;
    return alike >= least;
}

Color KitColours::NumberColour(const Color& shirt) {
    return shirt.r + shirt.g + shirt.b >= 0.9F || shirt.g >= 0.5F ? DarkNumber : LightNumber;
}

Color KitColours::Muted(const Color& color) {
    constexpr float Saturation = 0.8F, Brightness = 0.95F;
    const float top = std::max({color.r, color.g, color.b});
    const auto mute = [top](float part) { return (top - (top - part) * Saturation) * Brightness; };
    return {mute(color.r), mute(color.g), mute(color.b), color.a};
}

}  // namespace kickvane
