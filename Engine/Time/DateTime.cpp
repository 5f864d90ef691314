#include "Engine/Time/DateTime.h"

#include "Engine/Maths/Scalar.h"

#include <fmt/format.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <ctime>
#include <stdexcept>

namespace
{
using namespace std::chrono;

constexpr int64_t TicksPerDay = 86400 * TimeSpan::TicksPerSecond;
constexpr sys_days FirstDay = year(1) / 1 / 1;
constexpr int64_t LastTick = (sys_days(year(9999) / 12 / 31) - FirstDay).count() * TicksPerDay + TicksPerDay - 1;
constexpr int64_t UnixStart = (sys_days{} - FirstDay).count() * TicksPerDay;

// Below 0 while the device's clock is used.
std::atomic<int64_t> simulatedTicks = -1;

year_month_day CalendarDay(int64_t ticks)
{
    return FirstDay + days(ticks / TicksPerDay);
}

// How far local clocks are ahead of UTC at a moment of UTC.
int64_t LocalOffset(int64_t utcTicks)
{
    if (simulatedTicks >= 0)
        return 0;
    const std::time_t seconds = (utcTicks - UnixStart) / TimeSpan::TicksPerSecond;
    std::tm local{};
    localtime_r(&seconds, &local);
    return local.tm_gmtoff * TimeSpan::TicksPerSecond;
}
}

TimeSpan TimeSpan::FromSeconds(double seconds)
{
    constexpr double longest = 9e18;
    return {static_cast<int64_t>(std::clamp(RoundHalfToEven(seconds * TicksPerSecond), -longest, longest))};
}

DateTime::DateTime(int yearNumber, int month, int day, int hour, int minute, int second, Zone zone) : zone(zone)
{
    const year_month_day date = year(yearNumber) / month / day;
    const auto isWithin = [](int value, int end) { return value >= 0 && value < end; };
    if (!date.ok() || yearNumber < 1 || yearNumber > 9999 || !isWithin(hour, 24) || !isWithin(minute, 60) ||
        !isWithin(second, 60))
        throw std::invalid_argument("There is no such date and time");
    ticks = (sys_days(date) - FirstDay).count() * TicksPerDay +
            ((hour * 60 + minute) * 60 + second) * TimeSpan::TicksPerSecond;
}

DateTime DateTime::UtcNow()
{
    if (const int64_t simulated = simulatedTicks; simulated >= 0)
        return DateTime(simulated, Zone::Utc);
    const auto sinceUnixStart = duration_cast<nanoseconds>(system_clock::now().time_since_epoch());
    return DateTime(UnixStart + sinceUnixStart.count() / 100, Zone::Utc);
}

DateTime DateTime::Now()
{
    return UtcNow().ToLocal();
}

DateTime DateTime::FromUnixMilliseconds(int64_t milliseconds)
{
    constexpr int64_t ticksPerMillisecond = TimeSpan::TicksPerSecond / 1000;
    const int64_t earliest = -UnixStart / ticksPerMillisecond, latest = (LastTick - UnixStart) / ticksPerMillisecond;
    return DateTime(UnixStart + std::clamp(milliseconds, earliest, latest) * ticksPerMillisecond, Zone::Utc);
}

int64_t DateTime::ToUnixMilliseconds() const
{
    return (ToUtc().ticks - UnixStart) / (TimeSpan::TicksPerSecond / 1000);
}

DateTime DateTime::ToLocal() const
{
    if (zone == Zone::Local)
        return *this;
    return DateTime((*this + TimeSpan{LocalOffset(ticks)}).ticks, Zone::Local);
}

DateTime DateTime::ToUtc() const
{
    if (zone == Zone::Utc)
        return *this;
    // The offset belongs to the moment of UTC, which is known only nearly: the second try hits it.
    const int64_t nearly = ticks - LocalOffset(ticks);
    return DateTime((*this - TimeSpan{LocalOffset(nearly)}).ticks, Zone::Utc);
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
int DateTime::Hour() const
{
    return TimeSpan{ticks}.Hours();
}
int DateTime::Minute() const
{
    return TimeSpan{ticks}.Minutes();
}
int DateTime::Second() const
{
    return TimeSpan{ticks}.Seconds();
}

std::string DateTime::ToText() const
{
    std::string text = fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}.{:07}", Year(), Month(), Day(), Hour(),
                                   Minute(), Second(), ticks % TimeSpan::TicksPerSecond);
    if (zone == Zone::Utc)
        text += 'Z';
    if (zone == Zone::Local)
    {
        const int64_t minutes = (ticks - ToUtc().ticks) / TimeSpan::TicksPerSecond / 60;
        text += fmt::format("{}{:02}:{:02}", minutes < 0 ? '-' : '+', std::abs(minutes) / 60, std::abs(minutes) % 60);
    }
    return text;
}

namespace
{
// Takes a number of exactly so many digits, and the mark before it, from the front of a text.
bool Take(std::string_view& text, std::string_view mark, int digits, int& number)
{
    if (!text.starts_with(mark) || text.size() < mark.size() + digits)
        return false;
    number = 0;
    for (const char digit : text.substr(mark.size(), digits))
    {
        if (digit < '0' || digit > '9')
            return false;
        number = number * 10 + (digit - '0');
    }
    text.remove_prefix(mark.size() + digits);
    return true;
}
}

bool DateTime::Parse(std::string_view text, DateTime& moment)
{
    int year, month, day, hour = 0, minute = 0, second = 0;
    if (!Take(text, "", 4, year) || !Take(text, "-", 2, month) || !Take(text, "-", 2, day))
        return false;
    if (!text.empty() && (!Take(text, "T", 2, hour) || !Take(text, ":", 2, minute) || !Take(text, ":", 2, second)))
        return false;

    int64_t fraction = 0;
    if (text.starts_with('.'))
    {
        text.remove_prefix(1);
        int digit;
        for (int64_t unit = TimeSpan::TicksPerSecond / 10; Take(text, "", 1, digit); unit /= 10)
            fraction += digit * unit;
    }

    Zone zone = Zone::Unknown;
    int hoursAhead = 0, minutesAhead = 0;
    const bool isBehind = text.starts_with('-');
    if (text == "Z")
        zone = Zone::Utc;
    else if (!text.empty())
    {
        zone = Zone::Local;
        if (!Take(text, isBehind ? "-" : "+", 2, hoursAhead) || !Take(text, ":", 2, minutesAhead) || !text.empty())
            return false;
    }

    try
    {
        const DateTime local(year, month, day, hour, minute, second);
        moment = DateTime(local.ticks + fraction, zone);
        if (zone == Zone::Local)
        {
            const TimeSpan ahead = TimeSpan::FromMinutes((isBehind ? -1 : 1) * (hoursAhead * 60 + minutesAhead));
            moment = DateTime((moment - ahead).ticks, Zone::Utc).ToLocal();
        }
        return true;
    }
    catch (const std::invalid_argument&)
    {
        return false;
    }
}

DateTime operator+(DateTime moment, TimeSpan span)
{
    const int64_t room = span.ticks < 0 ? -moment.ticks : LastTick - moment.ticks;
    const int64_t step = span.ticks < 0 ? std::max(span.ticks, room) : std::min(span.ticks, room);
    return DateTime(moment.ticks + step, moment.zone);
}

void SimulatedClock::Start(DateTime utc)
{
    simulatedTicks = utc.Ticks();
}

void SimulatedClock::Stop()
{
    simulatedTicks = -1;
}

bool SimulatedClock::IsRunning()
{
    return simulatedTicks >= 0;
}

void SimulatedClock::Advance(double seconds)
{
    if (simulatedTicks >= 0)
        simulatedTicks += TimeSpan::FromSeconds(seconds).ticks;
}
