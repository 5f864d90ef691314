#pragma once

#include <functional>
#include <string>

// Asks players for their consent to ads and analytics where the law wants it, and leaves their choices among the
// device's SystemPreferences. Its answers may come late, on any thread, more than once, or never.
class ConsentService
{
public:
    // Called with an error, or an empty text.
    using Answer = std::function<void(const std::string& error)>;

    // The one of this platform. Without one, a simulated service that is set up by Config/ConsentService.json.
    static ConsentService& Get();
    static void Set(ConsentService* service) { current = service; }

    virtual ~ConsentService() = default;

    // Finds out what the law of the player's place wants.
    virtual void UpdateInformation(bool isUnderAgeOfConsent, Answer answer) = 0;

    // Known after an update without error.
    virtual bool IsFormAvailable() const = 0;

    // Answers when the player has closed the form, or at once when there is no need to show it.
    virtual void ShowFormIfRequired(Answer answer) = 0;

    // Within the game's own window, which keeps the focus then.
    virtual bool IsFormOpen() const { return false; }

private:
    static inline ConsentService* current = nullptr;
};
