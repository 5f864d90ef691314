#pragma once

#include "Bindero/Core/IBean.h"

#include <string>
#include <vector>

// What the player has consented to, as the consent form has stored it. Counts only where the law wants consent.
class ISharedPreferencesManager : public virtual IPostResolved
{
public:
    // IDs of providers outside the common list.
    virtual std::vector<std::string> GetNonIabVendorConsents() const = 0;

    // Purposes and vendors are counted from 1.
    virtual bool GetPurposeConsent(int purposeId) const = 0;
    virtual bool GetVendorConsent(int vendorId) const = 0;
};
