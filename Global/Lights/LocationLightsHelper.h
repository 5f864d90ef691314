#pragma once

#include "Engine/Objects/Component.h"
#include "Global/Lights/ILightManager.h"

#include <vector>

class Light;

// All lights of a location. There is one in each.
class LocationLightsHelper final : public Component, public ILight
{
public:
    void ToggleLight(bool status) override;
    LightType GetLightType() const override { return LightType::Location; }

    void Describe(Fields& fields) override;

private:
    std::vector<Ref<Light>> lights; // set by designers
};
