#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A moment on the calendar, to a tenth of a microsecond. Two are compared by their figures, whatever their zones.
class DateTime
{
public:
    enum class Zone
    {
        None,
        Utc,
        Local
    };

    static constexpr int64_t TicksPerSecond = 10'000'000;
    static constexpr int64_t TicksPerDay = 24 * 3600 * TicksPerSecond;

    // The first moment of year 1, the smallest one.
    constexpr DateTime() = default;
    constexpr explicit DateTime(int64_t ticks, Zone zone = Zone::None) : ticks(ticks), zone(zone) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Zone zone = Zone::None);

    // The device's clock.
    static DateTime Now();
    static DateTime UtcNow();

    // None when the moment lies outside the years 1 to 9999.
    static std::optional<DateTime> FromUnixMilliseconds(int64_t milliseconds);
    double UnixMilliseconds() const;

    int64_t Ticks() const { return ticks; }
    Zone GetZone() const { return zone; }

    int Year() const;
    int Month() const; // 1..12
    int Day() const;   // 1..31
    int Hour() const { return static_cast<int>(ticks % TicksPerDay / (3600 * TicksPerSecond)); }
    int Minute() const { return static_cast<int>(ticks / (60 * TicksPerSecond) % 60); }
    int Second() const { return static_cast<int>(ticks / TicksPerSecond % 60); }

    // Midnight of the same day.
    DateTime Date() const { return DateTime(ticks - ticks % TicksPerDay, zone); }

    // Stays within the years 1 to 9999.
    DateTime AddSeconds(double seconds) const;
    DateTime AddDays(double days) const { return AddSeconds(days * 86400.0); }

    // Seconds from another moment to this one.
    double operator-(const DateTime& earlier) const
    {
        return static_cast<double>(ticks - earlier.ticks) / TicksPerSecond;
    }

    DateTime ToLocal() const;
    DateTime ToUtc() const;

    // "2024-05-17T08:30:00.0000000Z", with the zone's designator when there is a zone.
    std::string ToText() const;
    static std::optional<DateTime> FromText(std::string_view text);

    friend bool operator==(const DateTime& a, const DateTime& b) { return a.ticks == b.ticks; }
    friend auto operator<=>(const DateTime& a, const DateTime& b) { return a.ticks <=> b.ticks; }

private:
    int64_t ticks = 0;
    Zone zone = Zone::None;
};
