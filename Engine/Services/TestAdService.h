#pragma once

#include "Engine/Objects/Ref.h"
#include "Engine/Services/AdService.h"

class TestAdScreen;

// Shows a picture of our own, which the player can watch to its end or close before.
class TestAdService final : public AdService
{
public:
    explicit TestAdService(const AdServiceSettings::TestForm& settings) : settings(settings) {}
    ~TestAdService() override;

    void SetConsent(bool firstNetwork, bool secondNetwork) override;
    void Start(std::function<void()> ready) override;
    void Load(AdFormat format, const std::string& unitId, Answer answer) override;

private:
    const AdServiceSettings::TestForm settings;
    Ref<TestAdScreen> screen;
    int loads = 0;
};
