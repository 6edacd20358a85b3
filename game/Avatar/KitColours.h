#pragma once

#include <array>
#include <functional>

#include "engine/core/Color.h"

namespace kickvane {

// Which of their two kits two sides wear, so that nobody takes one for the other.
class KitColours {
public:
    struct Pair {
        engine::Color shirt, border;
    };
    struct Team {
        Pair first, second;
    };
    // Which kit each side wears.
    enum Choice { NULL_CASE = -1, BothFirst, AwaySecond, HomeSecond, BothSecond };

    // The first combination that is told apart by every colour, else by the shirts, else by the borders; else
    // BothFirst. Event matches try the first kits before others.
    static Choice ChooseColorShirt(const Team& home, const Team& away, bool event);

    // 0 for colours that look alike although their numbers differ.
    static float GetDistanceBetweenColors(const engine::Color& a, const engine::Color& b);
    static float GetEuclideanDistanceBetweenColors(const engine::Color& a, const engine::Color& b);
    static bool HasSimilarComponentsRGB(int most, const engine::Color& a, const engine::Color& b, float tolerance);

    // Dark on light shirts, light on dark ones.
    static engine::Color NumberColour(const engine::Color& shirt);
    static constexpr engine::Color DarkNumber{13 / 255.0F, 13 / 255.0F, 13 / 255.0F, 215 / 255.0F};
    static constexpr engine::Color LightNumber{234 / 255.0F, 234 / 255.0F, 234 / 255.0F, 215 / 255.0F};

    // Less saturated and a little darker, for clothes in the stands.
    static engine::Color Muted(const engine::Color& color);
};

}  // namespace kickvane
