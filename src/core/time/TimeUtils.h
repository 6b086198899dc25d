#pragma once
#include <span>
#include <string>
#include <string_view>

#include "core/time/DateTime.h"
#include "engine/streams/Subject.h"
#include "engine/tasks/Routine.h"

// Unix time and dates, and the texts of countdowns: "2d 5h".
class TimeUtils {
public:
    enum class TimeType { DAY, HOUR, MIN, SEC };
    enum class RoundingMode { CEIL, ROUND, FLOOR };

    // The words for the units, in the player's language once the main scene has started.
    static inline std::string DayLocalized = "d", DaysLocalized = "d";
    static inline std::string HourLocalized = "h", MinLocalized = "m", SecLocalized = "s";

    static constexpr TimeType kStandardTimeType[] = {TimeType::DAY, TimeType::HOUR, TimeType::MIN, TimeType::SEC};
    static constexpr DateTime Epoch{1970, 1, 1};
    static constexpr int SecondsInADay = 86400;

    // --- the device's clock, with a correction that is zero unless somebody sets it
    static DateTime Now() { return DateTime::UtcNow() + _offset; }
    static TimeSpan Offset() { return _offset; }
    static void SetOffset(TimeSpan offset);
    static std::int64_t SecondsOffset() { return _offset.WholeSeconds(); }
    static Subject<TimeSpan>& OffsetChanged();  // by how much

    static std::int64_t Timestamp() { return GetTimestamp(Now()); }
    static std::int64_t TimeStamp() { return Timestamp(); }
    static std::int64_t TimeStampD() { return Timestamp(); }
    static double TimestampDouble() { return GetTimestampDouble(Now()); }
    static std::int64_t TimestampMilliseconds() { return GetTimestampMilliseconds(Now()); }

    // --- conversions
    static std::int64_t GetTimestamp(const DateTime& time) { return (time - Epoch).WholeSeconds(); }
    static double GetTimestampDouble(const DateTime& time) { return (time - Epoch).TotalSeconds(); }
    static std::int64_t GetTimestampMilliseconds(const DateTime& time);
    static DateTime GetDateTime(std::int64_t timestamp) { return Epoch + TimeSpan::FromWholeSeconds(timestamp); }
    static DateTime ToUtcDateTime(std::int64_t timestamp) { return GetDateTime(timestamp); }
    static DateTime ToDateTime(std::int64_t timestamp) { return GetDateTime(timestamp).ToLocalTime(); }
    static DateTime GetTime(double timestamp) { return (Epoch + TimeSpan::FromSeconds(timestamp)).ToLocalTime(); }
    static std::int64_t GetSecondsUntilDay(const DateTime& currentDay, int amountOfDays);

    // --- texts
    static std::string FormatTime(float seconds, int maxTypesToShow = 2, bool showLocalizedStrings = true);
    // {0} to {3} are the days, hours, minutes and seconds; {1:00} writes at least two digits.
    static std::string FormatTime(TimeSpan time, std::string_view format);

    // The largest units that aren't zero, at most so many of them; 0 shows all. Only the last unit of the list is
    // rounded.
    static std::string GetLocalizedTimeWithTypes(TimeSpan time, std::span<const TimeType> typesTimeFormat,
                                                 int maxTypesToShow = 0, bool showLocalizedStrings = true,
                                                 RoundingMode roundingMode = RoundingMode::FLOOR);
    static TimeSpan GetRoundingCorrection(TimeSpan time, TimeType unit, RoundingMode mode);
    static double Round(double value, RoundingMode mode);  // halves go to the even neighbour

    // By the device's clock.
    static Routine WaitForRealSeconds(Component& owner, float time);

private:
    static inline TimeSpan _offset;
};
