#include "Engine/Services/SimulatedConsentService.h"

#include "Engine/Data/Fields.h"
#include "Engine/Device/Device.h"

void SimulatedConsentService::Settings::Describe(Fields& fields)
{
    fields("isFormAvailable", isFormAvailable)("updateError", updateError)("formError", formError);
    fields("answers", answers);
}

void SimulatedConsentService::UpdateInformation(bool, Answer answer)
{
    updating = settings.answers.Give([=, error = settings.updateError] { answer(error); });
}

void SimulatedConsentService::ShowFormIfRequired(Answer answer)
{
    if (settings.formError.empty())
    {
        constexpr int purposes = 10;
        constexpr int vendors = 1600;
        Device::SetSystemPreference("IABTCF_PurposeConsents", std::string(purposes, '1'));
        Device::SetSystemPreference("IABTCF_VendorConsents", std::string(vendors, '1'));
        Device::SetSystemPreference("IABTCF_AddtlConsent", "1~1033.1301");
    }
    showing = settings.answers.Give([=, error = settings.formError] { answer(error); });
}
