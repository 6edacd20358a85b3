#include "game/system/Platform/StringSwitch.h"

#include <gtest/gtest.h>

namespace kickvane {
namespace {

TEST(RealNameRulesTest, NamesAreChineseWithAtMostOneDot) {
    for (const char* fine : {"李小龙", "李", "阿卜杜拉·买买提", "阿卜杜拉•买买提"})
        EXPECT_TRUE(StringSwitch::IsValidName(fine)) << fine;
    for (const char* wrong : {"", "Leo", "李Leo", "·李", "李·", "李··龙", "李·小·龙"})
        EXPECT_FALSE(StringSwitch::IsValidName(wrong)) << wrong;
}

TEST(RealNameRulesTest, TheLastCharacterChecksTheNumber) {
    for (const char* fine : {"110101199003071233", "11010120150307123X", "11010120150307123x"})
        EXPECT_TRUE(StringSwitch::IsValidNumber(fine)) << fine;
    for (const char* wrong : {"110101199003071234", "110101900307123", "11010119900307123A", "1101011990030712333", ""})
        EXPECT_FALSE(StringSwitch::IsValidNumber(wrong)) << wrong;
}

TEST(RealNameRulesTest, AgeTurnsOnTheBirthday) {
    const auto born = [](const char* date) { return std::string("110101") + date + "1234"; };
    const engine::DateTime today = engine::DateTime::Of(2026, 3, 7);
    EXPECT_EQ(StringSwitch::AgeOf(born("20080307"), today), 18);
    EXPECT_EQ(StringSwitch::AgeOf(born("20080308"), today), 17);
    EXPECT_EQ(StringSwitch::AgeOf(born("20080407"), today), 17);
    EXPECT_EQ(StringSwitch::AgeOf("110101900307123", today), 36);  // the old form, with a year of two digits
    for (const char* wrong : {"19050307", "20270101", "2008O307"})
        EXPECT_EQ(StringSwitch::AgeOf(born(wrong), today), std::nullopt);
}

}  // namespace
}  // namespace kickvane
