#include "Engine/Services/SimulatedConsentService.h"

#include "Engine/Data/Fields.h"
#include "Engine/Device/Device.h"
#include "Engine/Services/ConsentForm.h"
#include "Engine/Storage/KeyValueStore.h"

namespace
{
constexpr const char* ChoiceKey = "ConsentChoice"; // 1 for everything, 0 for nothing

// As the forms of phones leave it there.
void TellDevice(bool agrees)
{
    constexpr int purposes = 10;
    constexpr int vendors = 1600;
    const char mark = agrees ? '1' : '0';
    Device::SetSystemPreference("IABTCF_PurposeConsents", std::string(purposes, mark));
    Device::SetSystemPreference("IABTCF_VendorConsents", std::string(vendors, mark));
    Device::SetSystemPreference("IABTCF_AddtlConsent", agrees ? "1~1033.1301" : "1~");
}
}

void SimulatedConsentService::Settings::Describe(Fields& fields)
{
    fields("isFormAvailable", isFormAvailable)("updateError", updateError)("formError", formError);
    fields("asksPlayer", asksPlayer)("answers", answers);
}

void SimulatedConsentService::UpdateInformation(bool, Answer answer)
{
    if (settings.asksPlayer)
    {
        isChoiceKnown = KeyValueStore::Main().Has(ChoiceKey);
        if (isChoiceKnown)
            TellDevice(KeyValueStore::Main().GetInt(ChoiceKey) == 1);
        else
            ConsentForm::Make(isFormOpen, [this](bool agrees) { Choose(agrees); });
    }
    updating = settings.answers.Give([=, error = settings.updateError] { answer(error); });
}

void SimulatedConsentService::ShowFormIfRequired(Answer answer)
{
    if (settings.asksPlayer && !isChoiceKnown)
    {
        closed = std::move(answer);
        isFormOpen = true;
        return;
    }
    if (!settings.asksPlayer && settings.formError.empty())
        TellDevice(true);
    showing = settings.answers.Give([=, error = settings.formError] { answer(error); });
}

void SimulatedConsentService::Choose(bool agrees)
{
    KeyValueStore::Main().SetInt(ChoiceKey, agrees);
    KeyValueStore::Main().Save();
    TellDevice(agrees);
    isFormOpen = false;
    closed("");
}
