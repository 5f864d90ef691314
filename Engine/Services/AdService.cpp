/*
 * Lists the settings of advertisements by name for Fields, and makes the service that the chosen
 * form stands for.
 */
#include "Engine/Services/AdService.h"

#include "Engine/Data/Fields.h"
#include "Engine/Services/TestAdService.h"

void AdServiceSettings::TestForm::Describe(Fields& fields)
{
    fields("startSeconds", startSeconds)("loadSeconds", loadSeconds)("failedLoads", failedLoads);
    fields("failsToShow", failsToShow)("openSeconds", openSeconds)("watchSeconds", watchSeconds);
    fields("rewardSeconds", rewardSeconds)("times", times)("onThread", onThread);
}

void AdServiceSettings::Describe(Fields& fields)
{
    fields("form", form)("appId", appId)("bannerId", bannerId)("interstitialId", interstitialId);
    fields("rewardedId", rewardedId)("secondNetworkAppId", secondNetworkAppId)("test", test);
}

std::unique_ptr<AdService> AdService::Create(const AdServiceSettings& settings)
{
    // The test service gets only its own part of the settings. Any other form ends in null here,
    // so callers must manage without a service.
    if (settings.form == AdServiceSettings::Form::Test)
        return std::make_unique<TestAdService>(settings.test);
    return nullptr;
}
