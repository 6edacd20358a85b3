#pragma once

#include <optional>

#include "engine/core/Color.h"

namespace kickvane {

// Which kit each side wears: LOCAL is a team's first, VISITANTE its second.
enum CASE_SHIRT_COLOR_CHOOSE {
    NULL_CASE = -1,
    HOME_COLOR_LOCAL_AND_AWAY_COLOR_LOCAL,
    HOME_COLOR_LOCAL_AND_AWAY_COLOR_VISITANTE,
    HOME_COLOR_VISITANTE_AND_AWAY_COLOR_LOCAL,
    HOME_COLOR_VISITANTE_AND_AWAY_COLOR_VISITANTE
};

// Which of their two kits two sides wear, so that nobody takes one for the other.
class KitColours {
public:
    struct Kit {
        engine::Color shirt, border, trousers;
        float pattern = 0;  // how much of the shirt has the border's colour
    };
    struct Team {
        Kit first, second;
    };
    // The distance of two kits; none when they clash.
    using DistanteBetweenParColorsDelegate = std::optional<float> (*)(const Kit&, const Kit&);

    // The first combination that is told apart by every colour, else by the shirts, else by the borders, and doesn't
    // look alike from afar; else the one that does so least. The hosts change only if the guests can't help it.
    static int ChooseColorShirt(const Team& home, const Team& away, bool event);
    // The first combination without a clash by one measure, or NULL_CASE. Events try both first kits before others.
    static int ChooseColorShirt(DistanteBetweenParColorsDelegate measure, const Team& home, const Team& away);
    static int ChooseColorShirtChallenge(DistanteBetweenParColorsDelegate measure, const Team& home, const Team& away);

    static std::optional<float> GetDistanteBetweenParColorsExtremeCase(const Kit& a, const Kit& b);
    static std::optional<float> GetDistanteBetweenParColorsShirtColorCase(const Kit& a, const Kit& b);
    static std::optional<float> GetDistanteBetweenParColorsBorderShirtColorCase(const Kit& a, const Kit& b);

    // How much of a man, as a camera sees him from afar, is taken for one in the other kit: up to 1.
    static float ShareThatLooksAlike(const Kit& a, const Kit& b);
    static bool LookAlike(const Kit& a, const Kit& b);

    // 0 for colours that look alike although their numbers differ.
    static float GetDistanceBetweenColors(const engine::Color& a, const engine::Color& b);
    static float GetEuclideanDistanceBetweenColors(const engine::Color& a, const engine::Color& b);
    static bool HasSimilarComponentsRGB(int least, const engine::Color& a, const engine::Color& b, float tolerance);

    // Dark on light shirts, light on dark ones.
    static engine::Color NumberColour(const engine::Color& shirt);
    static constexpr engine::Color DarkNumber{13 / 255.0F, 13 / 255.0F, 13 / 255.0F, 215 / 255.0F};
    static constexpr engine::Color LightNumber{234 / 255.0F, 234 / 255.0F, 234 / 255.0F, 215 / 255.0F};

    // Less saturated and a little darker, for clothes in the stands.
    static engine::Color Muted(const engine::Color& color);
};

}  // namespace kickvane
