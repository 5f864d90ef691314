#include "Mission/StreetSignals/StreetSignalLine.h"

#include "Engine/Data/Fields.h"

static const ComponentClass<StreetSignalLine> componentClass{"StreetSignalLine"};

void StreetSignalLine::Describe(Fields& fields)
{
    fields("carsColliders", carsColliders)("pedestriansColliders", pedestriansColliders);
    fields("carLights", carLights)("pedestriansLights", pedestriansLights);
}

static void Enable(const std::vector<Ref<Collider>>& barriers, bool enabled)
{
    for (const Ref<Collider>& barrier : barriers)
        if (barrier)
            barrier->SetEnabled(enabled);
}

static void Show(const std::vector<Ref<StreetSignalLights>>& lights, bool isFree)
{
    for (const Ref<StreetSignalLights>& light : lights)
        if (light)
            light->SetStatus(isFree ? StreetSignalLights::Status::GREEN : StreetSignalLights::Status::RED);
}

void StreetSignalLine::SetState(bool freeForCar)
{
    Enable(carsColliders, !freeForCar);
    Enable(pedestriansColliders, freeForCar);
    Show(carLights, freeForCar);
    Show(pedestriansLights, !freeForCar);
}
