#include "engine/core/DateTime.h"

#include <chrono>

#include "engine/core/Text.h"

namespace engine {
namespace {

using Days = std::chrono::sys_days;
constexpr std::int64_t TicksPerDay = 86400 * TimeSpan::TicksPerSecond;
constexpr std::int64_t DaysBefore1970 = 719162;

std::chrono::year_month_day CalendarOf(std::int64_t ticks) {
    return Days(std::chrono::days(ticks / TicksPerDay - DaysBefore1970));
}

}  // namespace

DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second, int millisecond) {
    const Days date = std::chrono::year(year) / month / day;
    const std::int64_t seconds =
        (date.time_since_epoch().count() + DaysBefore1970) * std::int64_t{86400} + hour * 3600L + minute * 60L + second;
    return {seconds * TimeSpan::TicksPerSecond + millisecond * (TimeSpan::TicksPerSecond / 1000)};
}

DateTime DateTime::FromUnixSeconds(double seconds) { return DateTime::Of(1970, 1, 1) + TimeSpan::Seconds(seconds); }

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    // Digits stand where the form has "0", everything else must be the same.
    constexpr std::string_view form = "00/00/0000 00:00:00.000";
    text = Trim(text);
    if (text.size() != 19 && text.size() != form.size()) return {};
    for (std::size_t i = 0; i < text.size(); ++i) {
        const bool digit = text[i] >= '0' && text[i] <= '9';
        if (form[i] == '0' ? !digit : text[i] != form[i]) return {};
    }
    const auto number = [&](int at, int length) { return ToInt(text.substr(at, length)); };
    const int month = number(0, 2), day = number(3, 2), year = number(6, 4);
    const int hour = number(11, 2), minute = number(14, 2), second = number(17, 2);
    const std::chrono::year_month_day date = std::chrono::year(year) / month / day;
    if (year < 1 || !date.ok() || hour > 23 || minute > 59 || second > 59) return {};
    return Of(year, month, day, hour, minute, second, text.size() > 19 ? number(20, 3) : 0);
}

int DateTime::Year() const { return static_cast<int>(CalendarOf(ticks).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(CalendarOf(ticks).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(CalendarOf(ticks).day())); }
int DateTime::Hour() const { return static_cast<int>(ticks % TicksPerDay / (3600 * TimeSpan::TicksPerSecond)); }
int DateTime::Minute() const { return static_cast<int>(ticks / (60 * TimeSpan::TicksPerSecond) % 60); }
int DateTime::Second() const { return static_cast<int>(ticks / TimeSpan::TicksPerSecond % 60); }
int DateTime::Millisecond() const { return static_cast<int>(ticks / (TimeSpan::TicksPerSecond / 1000) % 1000); }
int DateTime::DayOfWeek() const { return static_cast<int>((ticks / TicksPerDay + 1) % 7); }
DateTime DateTime::Date() const { return {ticks - ticks % TicksPerDay}; }
double DateTime::UnixSeconds() const { return (*this - DateTime::Of(1970, 1, 1)).TotalSeconds(); }

std::string TimeSpan::ClockText() const {
    const auto seconds = ticks / TicksPerSecond;
    return format("{:02}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

std::string DateTime::Text(bool milliseconds) const {
    std::string text =
        format("{:02}/{:02}/{:04} {:02}:{:02}:{:02}", Month(), Day(), Year(), Hour(), Minute(), Second());
    if (milliseconds) text += format(".{:03}", Millisecond());
    return text;
}

}  // namespace engine
