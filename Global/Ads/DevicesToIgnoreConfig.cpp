#include "Global/Ads/DevicesToIgnoreConfig.h"

#include <algorithm>

static const AssetClass<DevicesToIgnoreConfig> assetClass{"DevicesToIgnoreConfig"};

bool DevicesToIgnoreConfig::Contains(std::string_view model) const
{
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; };
    return std::ranges::any_of(devicesToIgnore, [&](const std::string& device)
                               { return std::ranges::equal(device, model, {}, lower, lower); });
}
