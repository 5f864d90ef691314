/*
 * Starts the profile service and passes attributes and revenue on to it. PostResolved activates
 * the service with the designers' settings and finds out whether the player has consented; when
 * the service answers, the start is marked as ended and data sending is set to that consent.
 * Reports go through the same ServiceStart, which joins them to the start, so callers needn't ask
 * IsInit first.
 */
#include "Bindero/Core/Inject.h"
#include "Common/PrivacyPolicy/PrivacyPolicyPrefs.h"
#include "Engine/Log/Log.h"
#include "Engine/Services/ProfileService.h"
#include "Global/Analytics/IDravonProfileAnalyticsManager.h"
#include "Global/Analytics/ServiceStart.h"
#include "Global/SharedPreferences/ISharedPreferencesManager.h"

#include <algorithm>
#include <memory>

class DravonProfileAnalyticsManager final : public Component,
                                            public IDravonProfileAnalyticsManager,
                                            public IPostResolved
{
public:
    using PostResolveDependency = Types<ISharedPreferencesManager>;

    void PostResolved() override
    {
        // The consent is read once, before the activation, and not again when the service answers.
        // The answer holds its own share of start and doesn't touch the manager.
        ProfileService::Get().Activate(activation,
                                       [start = start, consent = HasConsent()]
                                       {
                                           start->End(true,
                                                      [consent]
                                                      {
                                                          Log::Info("Analytics collects profiles: {}", consent);
                                                          ProfileService::Get().SetDataSending(consent);
                                                      });
                                       });
    }

    bool IsInit() const override { return start->IsReady(); }

    void ReportUserProfileAttribute(const std::string& name, const AttributeValue& value) override
    {
        // An empty text is dropped; numbers, even 0, are passed on.
        if (const auto* text = std::get_if<std::string>(&value); text && text->empty())
            return;
        // Captures copies, because the action may run after the caller's arguments are gone.
        start->Join([=] { ProfileService::Get().ReportAttribute(name, value); });
    }

    void ReportRevenue(const RevenueReport& report) override
    {
        start->Join([=] { ProfileService::Get().ReportRevenue(report); });
    }

    void Describe(Fields& fields) override
    {
        fields("exceptionsReporting", activation.exceptionsReporting);
        fields("sessionTimeoutSec", activation.sessionTimeoutSec)("locationTracking", activation.locationTracking);
        fields("logs", activation.logs)("handleFirstActivationAsUpdate", activation.handleFirstActivationAsUpdate);
        fields("statisticsSending", activation.statisticsSending);
    }

private:
    // True where no consent may be needed, or else if the vendor is among those the player has
    // agreed to. An empty list therefore means no.
    bool HasConsent() const
    {
        constexpr const char* consentVendorId = "1033";
        return !PrivacyPolicyPrefs::MayNeedConsent() ||
               std::ranges::count(sharedPreferencesManager->GetNonIabVendorConsents(), consentVendorId) > 0;
    }

    // Handed over in PostResolved, so later changes to it have no effect on the running service.
    ProfileActivation activation; // set by designers

    Inject<ISharedPreferencesManager> sharedPreferencesManager;

    // Shared with the answer to the activation, which may come later.
    const std::shared_ptr<ServiceStart> start = std::make_shared<ServiceStart>();
};
static const ComponentClass<DravonProfileAnalyticsManager> componentClass{"DravonProfileAnalyticsManager", Singleton};
