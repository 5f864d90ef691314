#pragma once

#include <functional>

// Collects what players do and how the game fails. Its answers may come late, on any thread, more than once, or never.
class AnalyticsService
{
public:
    // The one of this platform; without one, a simulated service that is there at once and collects nothing.
    static AnalyticsService& Get();
    static void Set(AnalyticsService* service) { current = service; }

    virtual ~AnalyticsService() = default;

    // Whether the device has everything that the service needs.
    virtual void CheckDependencies(std::function<void(bool isAvailable)> answer) = 0;

    virtual void SetCollection(bool ofEvents, bool ofCrashReports) = 0;

private:
    static inline AnalyticsService* current = nullptr;
};
