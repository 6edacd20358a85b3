#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/DateTime.h"

namespace kickvane {

// The rules of names and citizen identity numbers.
class StringSwitch {
public:
    enum Age { Adult = 1, Minor = 0, BadNumber = -1, NoName = -2 };
    // From the birth date inside the number. Only the age goes into the settings.
    static Age GetIDIsAudlt(std::string_view number, std::string_view name);
    static std::optional<int> AgeOf(std::string_view number,
                                    engine::DateTime today);  // in years; none for a bad number

    // Chinese characters, with at most one dot between two parts.
    static bool IsValidName(std::string_view name);
    // 18 characters, the last one checking the others.
    static bool IsValidNumber(std::string_view number);
    static bool Judge(int sum, char last);
    static std::string Md5Sum(const std::string& text);
};

}  // namespace kickvane
