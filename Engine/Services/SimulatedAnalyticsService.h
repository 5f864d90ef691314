#pragma once

#include "Engine/Services/AnalyticsService.h"
#include "Engine/Services/SimulatedAnswers.h"

#include <mutex>
#include <optional>

class SimulatedAnalyticsService final : public AnalyticsService
{
public:
    explicit SimulatedAnalyticsService(SimulatedAnswers answers = {}, bool isAvailable = true)
        : answers(answers), isAvailable(isAvailable)
    {
    }

    void CheckDependencies(std::function<void(bool isAvailable)> answer) override
    {
        checking = answers.Give(
            [this, answer]
            {
                const std::scoped_lock lock(silence);
                answer(isAvailable);
            });
    }
    void SetCollection(bool ofEvents, bool) override { collects = ofEvents; }
    void LogEvent(const std::string& name, const Parameters&) override { told.push_back(name); }
    void SetUserProperty(const std::string& name, const std::string&) override { told.push_back(name); }
    void SetUserId(const std::string&) override {}
    void AddToCrashReports(const std::string& line) override { told.push_back(line); }
    void ReportError(const std::string& message) override { told.push_back(message); }

    // A late service doesn't answer before this is let go.
    [[nodiscard]] std::unique_lock<std::mutex> Silence() { return std::unique_lock(silence); }
    void WaitForLateAnswers() { checking.join(); }

    // None while it was not told.
    std::optional<bool> Collects() const { return collects; }

    // Names of events and properties. Only while the service is not telling anybody that it is ready.
    const std::vector<std::string>& Told() const { return told; }

private:
    const SimulatedAnswers answers;
    const bool isAvailable;
    std::optional<bool> collects;
    std::vector<std::string> told;
    std::mutex silence;
    std::jthread checking;
};
