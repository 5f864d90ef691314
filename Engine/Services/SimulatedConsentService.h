#pragma once

#include "Engine/Services/ConsentService.h"
#include "Engine/Services/SimulatedAnswers.h"

// A consent service whose players agree to everything.
class SimulatedConsentService final : public ConsentService
{
public:
    struct Settings
    {
        bool isFormAvailable = false;
        std::string updateError;
        std::string formError;
        SimulatedAnswers answers;

        void Describe(Fields& fields);
    };

    explicit SimulatedConsentService(Settings settings) : settings(std::move(settings)) {}

    void UpdateInformation(bool isUnderAgeOfConsent, Answer answer) override;
    bool IsFormAvailable() const override { return settings.isFormAvailable; }
    void ShowFormIfRequired(Answer answer) override;

private:
    const Settings settings;
    std::jthread updating;
    std::jthread showing;
};
