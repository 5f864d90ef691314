#pragma once

#include "Engine/Services/ConsentService.h"
#include "Engine/Services/SimulatedAnswers.h"

#include <atomic>

// A consent service for computers. It asks the player once and keeps his choice, or plays one who agrees to everything.
class SimulatedConsentService final : public ConsentService
{
public:
    struct Settings
    {
        bool isFormAvailable = false;
        bool asksPlayer = false;
        std::string updateError;
        std::string formError;
        SimulatedAnswers answers;

        void Describe(Fields& fields);
    };

    explicit SimulatedConsentService(Settings settings) : settings(std::move(settings)) {}

    void UpdateInformation(bool isUnderAgeOfConsent, Answer answer) override;
    bool IsFormAvailable() const override { return settings.isFormAvailable; }
    void ShowFormIfRequired(Answer answer) override;
    bool IsFormOpen() const override { return isFormOpen; }

private:
    void Choose(bool agrees);

    const Settings settings;
    std::jthread updating;
    std::jthread showing;
    std::atomic<bool> isChoiceKnown = false;
    std::atomic<bool> isFormOpen = false;
    Answer closed; // set before the form opens
};
