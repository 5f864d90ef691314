#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

// A length of time in steps of 100 ns.
struct TimeSpan
{
    static constexpr int64_t TicksPerSecond = 10'000'000;

    int64_t ticks = 0;

    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60.0); }
    static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600.0); }

    double TotalSeconds() const { return static_cast<double>(ticks) / TicksPerSecond; }

    // The parts as on a clock: 26 hours are 1 day and 2 hours.
    int Days() const { return static_cast<int>(ticks / TicksPerSecond / 86400); }
    int Hours() const { return static_cast<int>(ticks / TicksPerSecond / 3600 % 24); }
    int Minutes() const { return static_cast<int>(ticks / TicksPerSecond / 60 % 60); }
    int Seconds() const { return static_cast<int>(ticks / TicksPerSecond % 60); }

    auto operator<=>(const TimeSpan&) const = default;
};

// A moment of the calendar, from the years 1 to 9999. Two moments compare by date and time alone, whatever their zone.
class DateTime
{
public:
    enum class Zone
    {
        Unknown,
        Utc,
        Local
    };

    // The start of year 1, used for "never".
    constexpr DateTime() = default;
    constexpr explicit DateTime(int64_t ticks, Zone zone = Zone::Unknown) : ticks(ticks), zone(zone) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Zone zone = Zone::Unknown);

    // The device's clock. May be called from any thread.
    static DateTime Now();
    static DateTime UtcNow();

    static DateTime FromUnixMilliseconds(int64_t milliseconds);
    int64_t ToUnixMilliseconds() const;

    DateTime ToLocal() const;
    DateTime ToUtc() const;

    int Year() const;
    int Month() const; // 1..12
    int Day() const;   // 1..31
    int Hour() const;
    int Minute() const;
    int Second() const;

    int64_t Ticks() const { return ticks; } // of 100 ns since the start of year 1

    // "2024-03-09T14:05:00.1234567" with "Z" for UTC or "+02:00" for local times.
    std::string ToText() const;

    // The same, with or without the fraction and the zone. False and unchanged when it isn't a moment.
    static bool Parse(std::string_view text, DateTime& moment);

    friend bool operator==(DateTime a, DateTime b) { return a.ticks == b.ticks; }
    friend auto operator<=>(DateTime a, DateTime b) { return a.ticks <=> b.ticks; }

    // End at the first and last moment of the calendar.
    friend DateTime operator+(DateTime moment, TimeSpan span);
    friend DateTime operator-(DateTime moment, TimeSpan span) { return moment + TimeSpan{-span.ticks}; }
    friend TimeSpan operator-(DateTime a, DateTime b) { return {a.ticks - b.ticks}; }

private:
    int64_t ticks = 0;
    Zone zone = Zone::Unknown;
};

// Replaces the device's clock by one that the game's frames move, so that runs are alike. Its zone is UTC.
namespace SimulatedClock
{
void Start(DateTime utc);
void Stop();
bool IsRunning();
void Advance(double seconds);
}
