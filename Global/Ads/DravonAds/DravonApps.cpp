#include "Global/Ads/DravonAds/DravonApps.h"

#include "Engine/Picture/Sprite.h"

static const AssetClass<AppInfo> appClass{"AppInfo"};
static const AssetClass<DravonApps> appsClass{"DravonApps"};

void AppInfo::Describe(Fields& fields)
{
    fields("name", name)("feedbackCount", feedbackCount)("rate", rate);
    fields("icon", icon)("fullScreenSplash", fullScreenSplash)("bannerSplash", bannerSplash);
    fields("packageName", packageName);
}

void DravonApps::Describe(Fields& fields)
{
    fields.Entries("apps", apps);
}
