#pragma once

#include "Engine/Services/ConsentService.h"

#include <thread>
#include <vector>

class Fields;

// A consent service whose players agree to everything. It can answer as badly as real ones do.
class SimulatedConsentService final : public ConsentService
{
public:
    struct Settings
    {
        bool isFormAvailable = false;
        std::string updateError;
        std::string formError;

        float answerSeconds = 0.0f; // 0 answers at once, within the request; more on another thread
        int answerTimes = 1;

        void Describe(Fields& fields);
    };

    explicit SimulatedConsentService(Settings settings) : settings(std::move(settings)) {}

    void UpdateInformation(bool isUnderAgeOfConsent, Answer answer) override;
    bool IsFormAvailable() const override { return settings.isFormAvailable; }
    void ShowFormIfRequired(Answer answer) override;

private:
    std::jthread Tell(Answer answer, const std::string& error) const;

    Settings settings;
    std::jthread updating;
    std::jthread showing;
};
