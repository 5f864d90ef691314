#pragma once

#include <functional>
#include <string>
#include <variant>

// What a player who saw an advertisement has earned the game.
struct RevenueReport
{
    double amount = 0.0;
    std::string currency;
    std::string adUnitId;
    std::string adType;
    std::string precision;
    std::string adNetwork;
};

// How the service shall work. The game's key there is in Config/ProfileService.json.
struct ProfileActivation
{
    bool exceptionsReporting = false;
    int sessionTimeoutSec = 10; // in the background, after which a new session begins
    bool locationTracking = false;
    bool logs = false;                          // of the service itself
    bool handleFirstActivationAsUpdate = false; // the player doesn't count as a new one
    bool statisticsSending = true;
};

// Collects what is known of each player as a whole. Its answer may come late, on any thread, more than once, or never.
// May be called from any thread.
class ProfileService
{
public:
    // The one of this platform. Without one, reports go to the address in Config/ProfileService.json.
    static ProfileService& Get();
    static void Set(ProfileService* service) { current = service; }

    virtual ~ProfileService() = default;

    virtual void Activate(const ProfileActivation& settings, std::function<void()> activated) = 0;

    // Nothing is sent before.
    virtual void SetDataSending(bool sends) = 0;

    virtual void ReportAttribute(const std::string& name, const std::variant<std::string, double, bool>& value) = 0;
    virtual void ReportRevenue(const RevenueReport& report) = 0;

private:
    static inline ProfileService* current = nullptr;
};
