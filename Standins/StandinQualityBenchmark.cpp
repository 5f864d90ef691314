/*
 * Hands control straight to consentManager when started. The reference is exposed through Describe
 * and must be set by then, because Started calls Init through it.
 */
#include "Common/PrivacyPolicy/IConsentManager.h"
#include "Engine/Objects/ComponentClass.h"

// Measures nothing and goes on to the consent.
class StandinQualityBenchmark final : public Component
{
public:
    void Started() override { consentManager->Init(); }
    void Describe(Fields& fields) override { fields("consentManager", consentManager); }

private:
    Ref<IConsentManager> consentManager;
};
static const ComponentClass<StandinQualityBenchmark> componentClass{"StandinQualityBenchmark"};
