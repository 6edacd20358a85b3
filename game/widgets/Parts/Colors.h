#pragma once

#include <string_view>

#include "engine/core/Color.h"

namespace kickvane {

// The colours that code gives to texts and sprites. The theme holds those of the templates.
struct Colors {
    static constexpr std::string_view ColorWhite = "#FFFFFFFF";
    static constexpr std::string_view ColorBlueHeader01 = "#79A9D2FF", ColorBlueHeader02 = "#A0CDF1FF",
                                      ColorBlueHeader03 = "#8BBDE8FF", ColorBlueHeader04 = "#C4DDF1FF",
                                      ColorBlueHeader05 = "#CEE7F7FF";
    static constexpr std::string_view ColorBlueDark01 = "#05172BFF", ColorBlueDark02 = "#031F34FF",
                                      ColorBlueDark03 = "#033458FF";
    static constexpr std::string_view ColorBlue01 = "#0A5082FF", ColorBlue02 = "#0768A8FF", ColorBlue03 = "#25AAE7FF",
                                      ColorBlue04 = "#29BCFFFF", ColorBlue05 = "#C2ECFFFF", ColorBlue06 = "#E9F6FFFF";
    static constexpr std::string_view ColorLabel01 = "#313B3DFF", ColorLabel02 = "#475254FF",
                                      ColorLabel03 = "#758085FF", ColorLabel04 = "#D3D5D2FF",
                                      ColorLabel05 = "#E6E6E6FF";
    static constexpr std::string_view ColorRed01 = "#AB1010FF", ColorRed02 = "#E6B0B0FF", ColorRed03 = "#F00C0CFF",
                                      ColorRed04 = "#FF6868FF";
    static constexpr std::string_view ColorShadow01 = "#0A508252";
    static constexpr std::string_view ColorYellow01 = "#FBC63BFF", ColorYellow02 = "#FFE93FF4";
    static constexpr std::string_view ColorOrange01Team = "#FF8B01FF", ColorOrange02 = "#FDDEBBFF",
                                      ColorOrange03 = "#FFB429FF", ColorOrange04 = "#EC4300FF";
    static constexpr std::string_view ColorBlue01Team = "#00FFFFFF";
    static constexpr std::string_view ColorEnergyGreenBar_Top = "#66CC1AFF", ColorEnergyGreenBar_Bottom = "#51B608FF";
    static constexpr std::string_view ColorGreen01 = "#11AB18FF", ColorGreen02 = "#65FF6CFF",
                                      ColorGreen03 = "#7AD34DFF", ColorGreen04 = "#C1E6AFFF",
                                      ColorGreen05 = "#C2FF59FF", ColorGreen06 = "#A1FF00FF",
                                      ColorGreen07 = "#A9FF68FF", ColorGreen08 = "#16911BFF",
                                      ColorGreen09 = "#99DB29FF";
    static constexpr std::string_view ColorPurple01 = "#8F6BE6FF", ColorPurple02 = "#A474F7FF",
                                      ColorPurple03 = "#8B48FFFF", ColorPurple04 = "#F774F4FF",
                                      ColorPurple05 = "#9F09FFFF";
    static constexpr std::string_view border = "#FFE93F32", negro_tuto = "#000000BE", Base_Train_3D = "#00380278",
                                      Fog_01 = "#4C5F83FF", Fog_02 = "#B6CCDFFF";

    // Transparent black when the text is no colour.
    static engine::Color GetColor(std::string_view hexText) {
        return engine::Color::Parse(hexText).value_or(engine::Clear);
    }
};

}  // namespace kickvane
