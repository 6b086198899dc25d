#pragma once
#include <chrono>
#include <compare>
#include <cstdint>

// A length of time, exact to a ten-millionth of a second. Its parts are those of a clock's face: 90 minutes are 1 hour
// and 30 minutes; all are negative for a negative length.
class TimeSpan {
public:
    static constexpr std::int64_t kTicksPerSecond = 10'000'000;

    constexpr TimeSpan() = default;
    static constexpr TimeSpan FromTicks(std::int64_t ticks) { return TimeSpan(ticks); }
    static constexpr TimeSpan FromWholeSeconds(std::int64_t seconds) { return TimeSpan(seconds * kTicksPerSecond); }
    static constexpr TimeSpan FromDays(std::int64_t days) { return FromWholeSeconds(days * 86400); }
    static TimeSpan FromSeconds(double seconds);  // rounded to the millisecond

    constexpr std::int64_t Ticks() const { return _ticks; }
    constexpr int Days() const { return int(_ticks / kTicksPerSecond / 86400); }
    constexpr int Hours() const { return int(_ticks / kTicksPerSecond / 3600 % 24); }
    constexpr int Minutes() const { return int(_ticks / kTicksPerSecond / 60 % 60); }
    constexpr int Seconds() const { return int(_ticks / kTicksPerSecond % 60); }
    constexpr std::int64_t WholeSeconds() const { return _ticks / kTicksPerSecond; }  // truncated
    constexpr double TotalSeconds() const { return double(_ticks) / kTicksPerSecond; }

    friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) { return TimeSpan(a._ticks + b._ticks); }
    friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) { return TimeSpan(a._ticks - b._ticks); }
    constexpr auto operator<=>(const TimeSpan&) const = default;

private:
    explicit constexpr TimeSpan(std::int64_t ticks) : _ticks(ticks) {}
    std::int64_t _ticks = 0;
};

// What a calendar and a clock on the wall show, from the year 1 on. It doesn't know its time zone: two of them are
// compared by what they show.
class DateTime {
public:
    constexpr DateTime() = default;  // the first midnight of the year 1
    constexpr DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0)
        : _sinceYear1(
              TimeSpan::FromDays((std::chrono::sys_days(std::chrono::year(year) / month / day) - kFirstDay).count()) +
              TimeSpan::FromWholeSeconds(hour * 3600 + minute * 60 + second)) {}

    static DateTime UtcNow();      // the device's clock
    DateTime ToLocalTime() const;  // read as UTC

    int Year() const { return int(CalendarDay().year()); }
    int Month() const { return int(unsigned(CalendarDay().month())); }
    int Day() const { return int(unsigned(CalendarDay().day())); }
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    constexpr DateTime Date() const { return *this - TimeOfDay(); }
    constexpr TimeSpan TimeOfDay() const {
        return TimeSpan::FromTicks(_sinceYear1.Ticks() % TimeSpan::FromDays(1).Ticks());
    }

    friend constexpr DateTime operator+(DateTime time, TimeSpan span) { return DateTime(time._sinceYear1 + span); }
    friend constexpr DateTime operator-(DateTime time, TimeSpan span) { return DateTime(time._sinceYear1 - span); }
    friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return a._sinceYear1 - b._sinceYear1; }
    constexpr auto operator<=>(const DateTime&) const = default;

private:
    static constexpr std::chrono::sys_days kFirstDay = std::chrono::year(1) / 1 / 1;

    explicit constexpr DateTime(TimeSpan sinceYear1) : _sinceYear1(sinceYear1) {}
    std::chrono::year_month_day CalendarDay() const { return kFirstDay + std::chrono::days(_sinceYear1.Days()); }

    TimeSpan _sinceYear1;
};
