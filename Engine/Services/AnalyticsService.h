#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

// Collects what players do and how the game fails. Its answers may come late, on any thread, more than once, or never.
// May be called from any thread.
class AnalyticsService
{
public:
    using Parameters = std::vector<std::pair<std::string, std::variant<std::string, int64_t, double>>>;

    // The one of this platform. Without one, events go to the address in Config/AnalyticsService.json.
    static AnalyticsService& Get();
    static void Set(AnalyticsService* service) { current = service; }

    virtual ~AnalyticsService() = default;

    // Whether the device has everything that the service needs.
    virtual void CheckDependencies(std::function<void(bool isAvailable)> answer) = 0;

    // Nothing is collected before.
    virtual void SetCollection(bool ofEvents, bool ofCrashReports) = 0;

    virtual void LogEvent(const std::string& name, const Parameters& parameters) = 0;
    virtual void SetUserProperty(const std::string& name, const std::string& value) = 0;
    virtual void SetUserId(const std::string& id) = 0;

    virtual void AddToCrashReports(const std::string& line) = 0;

    // Something went wrong, and the game goes on.
    virtual void ReportError(const std::string& message) = 0;

private:
    static inline AnalyticsService* current = nullptr;
};
