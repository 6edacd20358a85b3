#include "game/system/Platform/StringSwitch.h"

#include <algorithm>
#include <array>

#include "engine/core/Clock.h"
#include "engine/core/Text.h"
#include "engine/storage/Cipher.h"
#include "engine/storage/Settings.h"

namespace kickvane {
namespace {

constexpr int AdultYears = 18, OldestYears = 120;

std::string BirthDateIn(std::string_view number) {  // yyyymmdd
    if (number.size() == 18) return std::string(number.substr(6, 8));
    return number.size() == 15 ? "19" + std::string(number.substr(6, 6)) : "";
}

}  // namespace

std::optional<int> StringSwitch::AgeOf(std::string_view number, engine::DateTime today) {
    const std::string birth = BirthDateIn(number);
    if (birth.empty() || !std::ranges::all_of(birth, [](char c) { return c >= '0' && c <= '9'; })) return std::nullopt;
    const int year = engine::ToInt(birth.substr(0, 4)), month = engine::ToInt(birth.substr(4, 2)),
              day = engine::ToInt(birth.substr(6, 2));
    const int years = today.Year() - year;
    if (years < 0 || years > OldestYears) return std::nullopt;
    if (years != AdultYears) return years;
    const bool hadBirthday = today.Month() > month || (today.Month() == month && today.Day() >= day);
    return hadBirthday ? AdultYears : AdultYears - 1;
}

StringSwitch::Age StringSwitch::GetIDIsAudlt(std::string_view number, std::string_view name) {
    if (name.empty()) return NoName;
    const auto age = AgeOf(number, engine::Clock::Now());
    if (!age) return BadNumber;
    engine::Settings::SetInt("USER_AGE", *age);
    return *age >= AdultYears ? Adult : Minor;
}

std::string StringSwitch::Md5Sum(const std::string& text) { return engine::Md5Hex(text); }

bool StringSwitch::IsValidName(std::string_view name) {
    const std::u32string characters = engine::CodePoints(name);
    const auto isDot = [](char32_t c) { return c == U'·' || c == U'•'; };
    const auto isChinese = [](char32_t c) { return c >= 0x4E00 && c <= 0x9FA5; };
    return !characters.empty() && std::ranges::count_if(characters, isDot) <= 1 && !isDot(characters.front()) &&
           !isDot(characters.back()) &&
           std::ranges::all_of(characters, [&](char32_t c) { return isChinese(c) || isDot(c); });
}

bool StringSwitch::IsValidNumber(std::string_view number) {
    static constexpr std::array weights{7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2};
    if (number.size() != weights.size() + 1) return false;
    int sum = 0;
    for (std::size_t i = 0; i < weights.size(); ++i) {
        if (number[i] < '0' || number[i] > '9') return false;
        sum += (number[i] - '0') * weights[i];
    }
    return Judge(sum, number.back());
}

bool StringSwitch::Judge(int sum, char last) { return "10X98765432"[sum % 11] == (last == 'x' ? 'X' : last); }

}  // namespace kickvane
