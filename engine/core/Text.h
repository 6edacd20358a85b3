#pragma once

#include <fmt/core.h>

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// fmt's. As an object it is what a call means also where its arguments lead to std::format.
inline constexpr struct Formatter {
    template <typename... Values>
    [[nodiscard]] std::string operator()(fmt::format_string<Values...> text, Values&&... values) const {
        return fmt::format(text, std::forward<Values>(values)...);
    }
} format;

// Texts are UTF-8. Lengths and cuts count UTF-16 units, as the game's rules do, and never split a pair.
int TextLength(std::string_view text);
std::string TextStart(std::string_view text, int units);
std::u32string CodePoints(std::string_view text);
std::string FromCodePoints(std::u32string_view codePoints);

std::vector<std::string> Split(std::string_view text, char separator);
std::string_view Trim(std::string_view text);
std::string ReplaceAll(std::string text, std::string_view from, std::string_view to);
// For names of files, keys and types. Capitals that are shown follow the language: Localization::InCapitals.
std::string ToLowerAscii(std::string_view text);
std::string ToUpperAscii(std::string_view text);

// Reading numbers: with a point, whatever the language; spaces around are fine, anything else gives the fallback.
int ToInt(std::string_view text, int fallback = 0);
long long ToLong(std::string_view text, long long fallback = 0);
float ToFloat(std::string_view text, float fallback = 0);
double ToDouble(std::string_view text, double fallback = 0);
// Of a file that may come from a content server: numbers with blanks between. How many there are; 0 when one is none,
// is far too large, or there are more than asked for.
std::size_t ReadNumbers(std::string_view text, std::span<float> numbers);
bool ToBool(std::string_view text, bool fallback = false);  // "true" and "false" in any case

// The shortest form that reads back the same ("7.5", "10").
std::string ShortestText(float value);
std::string ShortestText(double value);
// A fixed number of decimals, halves away from zero.
std::string FixedText(double value, int decimals);

// Without what stands behind the point. A value out of range becomes the nearest in it, and one that is no number 0.
int ToWhole(double value);
// Whole number nearest to the value, halves to even. All money is rounded so.
int RoundToEven(double value);

}  // namespace engine
