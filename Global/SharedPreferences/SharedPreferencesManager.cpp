#include "Global/SharedPreferences/SharedPreferencesManager.h"

#include "Engine/Device/Device.h"
#include "Engine/Objects/ComponentClass.h"

#include <ranges>

static const ComponentClass<SharedPreferencesManager> componentClass{"SharedPreferencesManager", Singleton};

namespace
{
// The text has a "1" or "0" for each number.
bool HasConsent(const std::string& key, int number)
{
    const std::string text = Device::SystemPreference(key);
    return number >= 1 && number <= static_cast<int>(text.size()) && text[number - 1] == '1';
}

std::vector<std::string> Split(std::string_view text, char separator)
{
    std::vector<std::string> pieces;
    for (const auto piece : text | std::views::split(separator))
        pieces.emplace_back(piece.begin(), piece.end());
    return pieces;
}
}

bool SharedPreferencesManager::GetPurposeConsent(int purposeId) const
{
    return HasConsent("IABTCF_PurposeConsents", purposeId);
}

bool SharedPreferencesManager::GetVendorConsent(int vendorId) const
{
    return HasConsent("IABTCF_VendorConsents", vendorId);
}

// "2~1033.1301~dv.", of which the second part counts.
std::vector<std::string> SharedPreferencesManager::GetNonIabVendorConsents() const
{
    const std::vector<std::string> parts = Split(Device::SystemPreference("IABTCF_AddtlConsent"), '~');
    return parts.size() < 2 ? std::vector<std::string>() : Split(parts[1], '.');
}
