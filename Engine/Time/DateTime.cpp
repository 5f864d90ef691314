#include "Engine/Time/DateTime.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>

namespace
{
using Days = std::chrono::days;

constexpr int64_t DaysToUnixEpoch = 719162; // from 1 January of year 1
constexpr int64_t UnixEpochTicks = DaysToUnixEpoch * DateTime::TicksPerDay;
constexpr int64_t LastTick = 3652059 * DateTime::TicksPerDay - 1; // of year 9999

std::chrono::year_month_day CalendarDay(int64_t ticks)
{
    return std::chrono::sys_days(Days(ticks / DateTime::TicksPerDay - DaysToUnixEpoch));
}

// How far local time is ahead of UTC at a moment given in UTC.
int64_t ZoneOffset(int64_t utcTicks)
{
    const std::time_t seconds = (utcTicks - UnixEpochTicks) / DateTime::TicksPerSecond;
    std::tm local{};
    if (!localtime_r(&seconds, &local))
        return 0;
    return local.tm_gmtoff * DateTime::TicksPerSecond;
}

int64_t Within(int64_t ticks)
{
    return std::clamp<int64_t>(ticks, 0, LastTick);
}
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, Zone zone) : zone(zone)
{
    const std::chrono::sys_days date = std::chrono::year(year) / month / day;
    ticks = (date.time_since_epoch().count() + DaysToUnixEpoch) * TicksPerDay +
            ((hour * 60 + minute) * 60 + second) * TicksPerSecond;
}

DateTime DateTime::Now()
{
    return UtcNow().ToLocal();
}

DateTime DateTime::UtcNow()
{
    using Tick = std::chrono::duration<int64_t, std::ratio<1, TicksPerSecond>>;
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return DateTime(UnixEpochTicks + std::chrono::duration_cast<Tick>(now).count(), Zone::Utc);
}

std::optional<DateTime> DateTime::FromUnixMilliseconds(int64_t milliseconds)
{
    constexpr int64_t ticksPerMillisecond = TicksPerSecond / 1000;
    if (milliseconds < -UnixEpochTicks / ticksPerMillisecond ||
        milliseconds > (LastTick - UnixEpochTicks) / ticksPerMillisecond)
        return std::nullopt;
    return DateTime(UnixEpochTicks + milliseconds * ticksPerMillisecond, Zone::Utc);
}

double DateTime::UnixMilliseconds() const
{
    return static_cast<double>(ticks - UnixEpochTicks) * 1000.0 / TicksPerSecond;
}

int DateTime::Year() const
{
    return static_cast<int>(CalendarDay(ticks).year());
}

int DateTime::Month() const
{
    return static_cast<int>(static_cast<unsigned>(CalendarDay(ticks).month()));
}

int DateTime::Day() const
{
    return static_cast<int>(static_cast<unsigned>(CalendarDay(ticks).day()));
}

DateTime DateTime::AddSeconds(double seconds) const
{
    const double longest = static_cast<double>(LastTick) / TicksPerSecond;
    return DateTime(Within(ticks + std::llround(std::clamp(seconds, -longest, longest) * TicksPerSecond)), zone);
}

DateTime DateTime::ToLocal() const
{
    return zone == Zone::Local ? *this : DateTime(Within(ticks + ZoneOffset(ticks)), Zone::Local);
}

DateTime DateTime::ToUtc() const
{
    if (zone == Zone::Utc)
        return *this;
    // The offset depends on the moment in UTC; the second look is right on the days when clocks change.
    const int64_t guess = ticks - ZoneOffset(ticks);
    return DateTime(Within(ticks - ZoneOffset(guess)), Zone::Utc);
}

std::string DateTime::ToText() const
{
    std::string text = fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}.{:07}", Year(), Month(), Day(), Hour(),
                                   Minute(), Second(), ticks % TicksPerSecond);
    if (zone == Zone::Utc)
        text += 'Z';
    if (zone == Zone::Local)
    {
        const int64_t minutes = (ticks - ToUtc().ticks) / (60 * TicksPerSecond);
        text += fmt::format("{}{:02}:{:02}", minutes < 0 ? '-' : '+', std::abs(minutes) / 60, std::abs(minutes) % 60);
    }
    return text;
}

std::optional<DateTime> DateTime::FromText(std::string_view text)
{
    int year, month, day, hour, minute, second, length = 0;
    const std::string terminated(text);
    const char* rest = terminated.c_str();
    if (std::sscanf(rest, "%4d-%2d-%2dT%2d:%2d:%2d%n", &year, &month, &day, &hour, &minute, &second, &length) != 6 ||
        !(std::chrono::year(year) / month / day).ok() || year < 1 || hour > 23 || minute > 59 || second > 59 ||
        std::min({hour, minute, second}) < 0)
        return std::nullopt;
    rest += length;

    int64_t fraction = 0;
    if (*rest == '.')
        for (int64_t unit = TicksPerSecond / 10; *++rest >= '0' && *rest <= '9'; unit /= 10)
            fraction += unit * (*rest - '0');

    DateTime result(year, month, day, hour, minute, second);
    result.ticks += fraction;
    if (*rest == '\0')
        return result;
    if (std::string_view(rest) == "Z")
        return DateTime(result.ticks, Zone::Utc);

    char sign;
    int hours, minutes;
    if (std::sscanf(rest, "%c%2d:%2d", &sign, &hours, &minutes) != 3 || (sign != '+' && sign != '-'))
        return std::nullopt;
    const int64_t offset = (hours * 60 + minutes) * 60 * TicksPerSecond * (sign == '-' ? -1 : 1);
    return DateTime(Within(result.ticks - offset), Zone::Utc).ToLocal();
}
