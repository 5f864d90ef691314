#pragma once

#include "Engine/Physics/Collider.h"
#include "Mission/StreetSignals/StreetSignalLights.h"

#include <vector>

// The ways over an intersection that are free at the same time: either cars drive along it, or people cross it.
// Barriers stand where one waits. Nothing bumps into them; only those who keep to the lights look for them.
class StreetSignalLine final : public Component
{
public:
    void SetState(bool freeForCar);

    void Describe(Fields& fields) override;

private:
    std::vector<Ref<Collider>> carsColliders;
    std::vector<Ref<Collider>> pedestriansColliders;
    std::vector<Ref<StreetSignalLights>> carLights;
    std::vector<Ref<StreetSignalLights>> pedestriansLights;
};
