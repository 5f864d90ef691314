#include "Engine/Services/SimulatedConsentService.h"

#include "Engine/Data/Fields.h"
#include "Engine/Device/Device.h"

#include <chrono>
#include <condition_variable>
#include <mutex>

void SimulatedConsentService::Settings::Describe(Fields& fields)
{
    fields("isFormAvailable", isFormAvailable)("updateError", updateError)("formError", formError);
    fields("answerSeconds", answerSeconds)("answerTimes", answerTimes);
}

namespace
{
// False when the thread was asked to stop before.
bool Sleep(const std::stop_token& stop, float seconds)
{
    std::mutex mutex;
    std::unique_lock lock(mutex);
    std::condition_variable_any stopped;
    stopped.wait_for(lock, stop, std::chrono::duration<float>(seconds), [] { return false; });
    return !stop.stop_requested();
}
}

std::jthread SimulatedConsentService::Tell(Answer answer, const std::string& error) const
{
    const auto tell = [=, times = settings.answerTimes]
    {
        for (int i = 0; i < times; ++i)
            answer(error);
    };
    if (settings.answerSeconds > 0.0f)
        return std::jthread(
            [=, seconds = settings.answerSeconds](std::stop_token stop)
            {
                if (Sleep(stop, seconds))
                    tell();
            });
    tell();
    return {};
}

void SimulatedConsentService::UpdateInformation(bool, Answer answer)
{
    updating = Tell(std::move(answer), settings.updateError);
}

void SimulatedConsentService::ShowFormIfRequired(Answer answer)
{
    if (settings.formError.empty())
    {
        constexpr int vendors = 1600;
        Device::SetSystemPreference("IABTCF_PurposeConsents", std::string(10, '1'));
        Device::SetSystemPreference("IABTCF_VendorConsents", std::string(vendors, '1'));
        Device::SetSystemPreference("IABTCF_AddtlConsent", "1~1033.1301");
    }
    showing = Tell(std::move(answer), settings.formError);
}
