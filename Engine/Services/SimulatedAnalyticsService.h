#pragma once

#include "Engine/Services/AnalyticsService.h"
#include "Engine/Services/SimulatedAnswers.h"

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
        checking = answers.Give([=, isAvailable = isAvailable] { answer(isAvailable); });
    }
    void SetCollection(bool ofEvents, bool) override { collects = ofEvents; }

    // None while it was not told.
    std::optional<bool> Collects() const { return collects; }

private:
    const SimulatedAnswers answers;
    const bool isAvailable;
    std::optional<bool> collects;
    std::jthread checking;
};
