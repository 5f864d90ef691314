#pragma once

#include "Engine/Objects/Component.h"
#include "Global/SharedPreferences/ISharedPreferencesManager.h"

class SharedPreferencesManager final : public Component, public ISharedPreferencesManager
{
public:
    void PostResolved() override {}
    std::vector<std::string> GetNonIabVendorConsents() const override;
    bool GetPurposeConsent(int purposeId) const override;
    bool GetVendorConsent(int vendorId) const override;
};
