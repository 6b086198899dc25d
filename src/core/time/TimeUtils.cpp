#include "core/time/TimeUtils.h"

#include <cmath>

namespace {
using TimeType = TimeUtils::TimeType;

int ValueOf(TimeSpan time, TimeType unit) {
    switch (unit) {
        case TimeType::DAY: return time.Days();
        case TimeType::HOUR: return time.Hours();
        case TimeType::MIN: return time.Minutes();
        case TimeType::SEC: return time.Seconds();
    }
    return 0;
}

const std::string& WordFor(TimeType unit, int value) {
    switch (unit) {
        case TimeType::DAY: return value == 1 ? TimeUtils::DayLocalized : TimeUtils::DaysLocalized;
        case TimeType::HOUR: return TimeUtils::HourLocalized;
        case TimeType::MIN: return TimeUtils::MinLocalized;
        case TimeType::SEC: return TimeUtils::SecLocalized;
    }
    return TimeUtils::SecLocalized;
}

bool IsSkipped(TimeType unit, int value, int shown, bool isLast) {
    if (value != 0) return false;
    return unit == TimeType::SEC ? shown > 0 : shown == 0 && !isLast;
}

// Some units take their place in the count without a text: hours and minutes of zero, and whatever is negative.
bool HasText(TimeType unit, int value) {
    if (unit == TimeType::DAY) return true;
    return unit == TimeType::SEC ? value >= 0 : value >= 1;
}

std::int64_t SecondsIn(TimeType unit) {
    switch (unit) {
        case TimeType::DAY: return 86400;
        case TimeType::HOUR: return 3600;
        case TimeType::MIN: return 60;
        case TimeType::SEC: return 1;
    }
    return 0;
}

// ":00" and ":D2" both ask for two digits.
std::size_t DigitsAskedBy(std::string_view numberFormat) {
    const bool isCounted = numberFormat.starts_with(":D") || numberFormat.starts_with(":d");
    if (isCounted && numberFormat.size() > 2) return std::size_t(numberFormat[2] - '0') % 10;
    return std::size_t(std::ranges::count(numberFormat, '0'));
}
}  // namespace

void TimeUtils::SetOffset(TimeSpan offset) {
    if (offset == _offset) return;
    OffsetChanged().Emit(offset - std::exchange(_offset, offset));
}

Subject<TimeSpan>& TimeUtils::OffsetChanged() {
    static Subject<TimeSpan> subject;
    return subject;
}

std::int64_t TimeUtils::GetTimestampMilliseconds(const DateTime& time) {
    return (time - Epoch).Ticks() / (TimeSpan::kTicksPerSecond / 1000);
}

std::int64_t TimeUtils::GetSecondsUntilDay(const DateTime& currentDay, int amountOfDays) {
    return (TimeSpan::FromDays(amountOfDays) - currentDay.TimeOfDay()).WholeSeconds();
}

std::string TimeUtils::FormatTime(float seconds, int maxTypesToShow, bool showLocalizedStrings) {
    return GetLocalizedTimeWithTypes(TimeSpan::FromSeconds(seconds), kStandardTimeType, maxTypesToShow,
                                     showLocalizedStrings);
}

std::string TimeUtils::FormatTime(TimeSpan time, std::string_view format) {
    std::string text;
    for (std::size_t at = 0; at < format.size(); ++at) {
        const std::size_t end = format[at] == '{' ? format.find('}', at) : std::string_view::npos;
        if (end == std::string_view::npos || end < at + 2 || format[at + 1] < '0' || format[at + 1] > '3') {
            text += format[at];
            continue;
        }
        const int value = ValueOf(time, TimeType(format[at + 1] - '0'));
        const std::string_view numberFormat = format.substr(at + 2, end - at - 2);
        text += fmt::format("{}{:0{}}", value < 0 ? "-" : "", std::abs(value), DigitsAskedBy(numberFormat));
        at = end;
    }
    return text;
}

std::string TimeUtils::GetLocalizedTimeWithTypes(TimeSpan time, std::span<const TimeType> typesTimeFormat,
                                                 int maxTypesToShow, bool showLocalizedStrings,
                                                 RoundingMode roundingMode) {
    std::string text;
    int shown = 0;
    for (const TimeType& unit : typesTimeFormat) {
        const bool isLast = &unit == &typesTimeFormat.back();
        const int value = ValueOf(isLast ? GetRoundingCorrection(time, unit, roundingMode) : time, unit);
        if (IsSkipped(unit, value, shown, isLast)) continue;
        if (HasText(unit, value)) {
            text += std::to_string(value);
            if (showLocalizedStrings)
                text += WordFor(unit, value);
            else if (!isLast)
                text += ':';
        }
        if (++shown == maxTypesToShow) break;
        if (!isLast && showLocalizedStrings) text += ' ';
    }
    return text;
}

TimeSpan TimeUtils::GetRoundingCorrection(TimeSpan time, TimeType unit, RoundingMode mode) {
    const std::int64_t seconds = SecondsIn(unit);
    if (seconds == 0) return {};
    return TimeSpan::FromWholeSeconds(std::int64_t(Round(time.TotalSeconds() / double(seconds), mode)) * seconds);
}

double TimeUtils::Round(double value, RoundingMode mode) {
    switch (mode) {
        case RoundingMode::CEIL: return std::ceil(value);
        case RoundingMode::FLOOR: return std::floor(value);
        case RoundingMode::ROUND: return std::nearbyint(value);
    }
    return value;
}

Routine TimeUtils::WaitForRealSeconds(Component& owner, float time) {
    const double end = TimestampDouble() + time;
    while (TimestampDouble() < end) co_await NextFrame();
}
