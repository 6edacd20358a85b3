#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// A span of time in 100-nanosecond ticks.
struct TimeSpan {
    std::int64_t ticks = 0;
    static constexpr std::int64_t TicksPerSecond = 10'000'000;
    static TimeSpan Seconds(double seconds) { return {static_cast<std::int64_t>(seconds * TicksPerSecond)}; }
    static TimeSpan Minutes(double minutes) { return Seconds(minutes * 60); }
    static TimeSpan Hours(double hours) { return Seconds(hours * 3600); }
    static TimeSpan Days(double days) { return Seconds(days * 86400); }
    double TotalSeconds() const { return static_cast<double>(ticks) / TicksPerSecond; }
    double TotalMinutes() const { return TotalSeconds() / 60; }
    double TotalHours() const { return TotalSeconds() / 3600; }
    std::string ClockText() const;  // "02:05:09", also beyond a day
    auto operator<=>(const TimeSpan&) const = default;
};

// A date and time of day: 100-nanosecond ticks from the start of year 1, without a time zone.
struct DateTime {
    std::int64_t ticks = 0;

    static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0);
    static DateTime FromUnixSeconds(double seconds);
    // "MM/dd/yyyy HH:mm:ss" with optional milliseconds ".fff"; none for anything else.
    static std::optional<DateTime> Parse(std::string_view text);

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const;
    int Minute() const;
    int Second() const;
    int Millisecond() const;
    int DayOfWeek() const;  // 0 is Sunday
    DateTime Date() const;  // midnight of the same day
    double UnixSeconds() const;

    // "MM/dd/yyyy HH:mm:ss", with ".fff" when asked for; the same in every language.
    std::string Text(bool milliseconds = false) const;

    DateTime operator+(TimeSpan span) const { return {ticks + span.ticks}; }
    DateTime operator-(TimeSpan span) const { return {ticks - span.ticks}; }
    TimeSpan operator-(DateTime other) const { return {ticks - other.ticks}; }
    auto operator<=>(const DateTime&) const = default;
};

}  // namespace engine
