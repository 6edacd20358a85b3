#include "game/pitch/Kits/KitColours.h"

#include <gtest/gtest.h>

using namespace kickvane;
using engine::Color;

namespace {

constexpr Color Red{0.85F, 0.1F, 0.1F, 1}, Blue{0.1F, 0.2F, 0.8F, 1}, White{1, 1, 1, 1}, Yellow{1, 0.9F, 0.1F, 1},
    Green{0.1F, 0.5F, 0.2F, 1};

TEST(KitColours, SidesAreToldApart) {
    struct Case {
        const char* what;
        KitColours::Team home, away;
        bool event;
        int choice;
    };
    const Case cases[] = {
        {"the guests change when they can",
         {{Red, Red}, {White, White}},
         {{Blue, Blue}, {Yellow, Yellow}},
         false,
         HOME_COLOR_LOCAL_AND_AWAY_COLOR_VISITANTE},
        {"their second kit clashes",
         {{Red, Red}, {White, White}},
         {{Blue, Blue}, {Red, Red}},
         false,
         HOME_COLOR_LOCAL_AND_AWAY_COLOR_LOCAL},
        {"to some their second kit looks like the hosts'",
         {{Red, Red}, {White, White}},
         {{Blue, Blue}, {Green, Green}},
         false,
         HOME_COLOR_LOCAL_AND_AWAY_COLOR_LOCAL},
        {"in events the first kits come first",
         {{Red, Red}, {White, White}},
         {{Blue, Blue}, {Yellow, Yellow}},
         true,
         HOME_COLOR_LOCAL_AND_AWAY_COLOR_LOCAL},
        {"the hosts have to change too",
         {{Red, Red}, {White, White}},
         {{Red, Red}, {Red, Red}},
         false,
         HOME_COLOR_VISITANTE_AND_AWAY_COLOR_VISITANTE},
        {"only the shirts differ",
         {{Red, White}, {Red, White}},
         {{Blue, White}, {Blue, White}},
         false,
         HOME_COLOR_LOCAL_AND_AWAY_COLOR_VISITANTE},
        {"the hosts keep theirs while the shirts differ",
         {{Red, White}, {Yellow, Yellow}},
         {{Blue, White}, {Blue, White}},
         false,
         HOME_COLOR_LOCAL_AND_AWAY_COLOR_VISITANTE},
        {"nothing helps",
         {{Red, Red}, {Red, Red}},
         {{Red, Red}, {Red, Red}},
         false,
         HOME_COLOR_LOCAL_AND_AWAY_COLOR_LOCAL},
    };
    for (const Case& one : cases)
        EXPECT_EQ(KitColours::ChooseColorShirt(one.home, one.away, one.event), one.choice) << one.what;
}

// Colours of the clubs' table.
TEST(KitColours, HoopsAndShortsInTheRivalsColourLookLikeHim) {
    const auto colour = [](const char* text) { return *Color::Parse(text); };
    const Color red = colour("#D4202B"), silver = colour("#B4BCC4"), green = colour("#1C9A47"),
                darkGreen = colour("#0F4A30"), navy = colour("#152452"), white = colour("#FFFFFF");
    const KitColours::Team reds{{red, silver, red, 0.05F}, {green, red, red, 0.05F}};
    const KitColours::Team hoops{{red, silver, silver, 0.5F}, {darkGreen, red, red, 0.5F}};
    const KitColours::Team blues{{navy, white, white, 0.05F}, {white, navy, navy, 0.05F}};
    EXPECT_GT(KitColours::ShareThatLooksAlike(reds.first, hoops.second), 0.4F);
    EXPECT_EQ(KitColours::ChooseColorShirt(reds, hoops, false), HOME_COLOR_VISITANTE_AND_AWAY_COLOR_LOCAL);
    EXPECT_EQ(KitColours::ChooseColorShirt(hoops, reds, false), HOME_COLOR_LOCAL_AND_AWAY_COLOR_VISITANTE);
    EXPECT_FLOAT_EQ(KitColours::ShareThatLooksAlike(reds.first, reds.first), 1);
    EXPECT_LT(KitColours::ShareThatLooksAlike(reds.first, blues.second), 0.1F);
    EXPECT_EQ(KitColours::ChooseColorShirt(reds, blues, false), HOME_COLOR_LOCAL_AND_AWAY_COLOR_VISITANTE);
}

TEST(KitColours, NobodyPlaysInCloseShadesOfTheRivalsColours) {
    const auto colour = [](const char* text) { return *Color::Parse(text); };
    const Color navy = colour("#152452"), pink = colour("#F48FB5"), blue = colour("#1E58C8"), red = colour("#D4202B"),
                silver = colour("#B4BCC4");
    const KitColours::Team checks{{navy, pink, engine::Black, 0.45F}, {red, pink, pink, 0.45F}};
    const KitColours::Team stripes{{red, silver, White, 0.45F}, {blue, pink, pink, 0.45F}};
    EXPECT_EQ(KitColours::ChooseColorShirt(checks, stripes, false), HOME_COLOR_LOCAL_AND_AWAY_COLOR_LOCAL);
}

TEST(KitColours, LooksCountMoreThanNumbers) {
    const Color dark{0.2F, 0.2F, 0.2F, 1}, darkBlue{0.25F, 0.28F, 0.65F, 1};
    EXPECT_EQ(KitColours::GetDistanceBetweenColors(dark, darkBlue), 0);
    EXPECT_NEAR(KitColours::GetEuclideanDistanceBetweenColors(dark, darkBlue), 0.46F, 0.01F);
    EXPECT_EQ(KitColours::NumberColour(White), KitColours::DarkNumber);
    EXPECT_EQ(KitColours::NumberColour({0.1F, 0.1F, 0.4F, 1}), KitColours::LightNumber);
    EXPECT_EQ(KitColours::NumberColour({0.1F, 0.6F, 0.1F, 1}), KitColours::DarkNumber);
}

}  // namespace
