#include "Engine/Services/ProfileService.h"

#include "Engine/Data/Fields.h"
#include "Engine/Device/Device.h"
#include "Engine/Services/ReportPost.h"

namespace
{
class WebProfileService final : public ProfileService
{
public:
    void Activate(const ProfileActivation& settings, std::function<void()> activated) override
    {
        post.SetSender(Device::UniqueId()); // else nobody could tell whose profile it is
        activated();                        // first, since it brings the consent
        post.Send("activation", "activation",
                  {{"exceptionsReporting", settings.exceptionsReporting},
                   {"sessionTimeoutSec", int64_t{settings.sessionTimeoutSec}},
                   {"locationTracking", settings.locationTracking},
                   {"logs", settings.logs},
                   {"handleFirstActivationAsUpdate", settings.handleFirstActivationAsUpdate},
                   {"statisticsSending", settings.statisticsSending}});
    }
    void SetDataSending(bool sends) override { post.SetConsent(sends); }
    void ReportAttribute(const std::string& name, const std::variant<std::string, double, bool>& value) override
    {
        std::visit([&](const auto& v) { post.Send("attribute", name, {{name, v}}); }, value);
    }
    void ReportRevenue(const RevenueReport& report) override
    {
        post.Send("revenue", "revenue",
                  {{"amount", report.amount},
                   {"currency", report.currency},
                   {"adUnitId", report.adUnitId},
                   {"adType", report.adType},
                   {"precision", report.precision},
                   {"adNetwork", report.adNetwork}});
    }

private:
    ReportPost post{ReadRecord<ReportAddress>("Config/ProfileService")};
};
}

ProfileService& ProfileService::Get()
{
    if (current)
        return *current;
    static WebProfileService web;
    return web;
}
