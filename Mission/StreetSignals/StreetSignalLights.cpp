#include "Mission/StreetSignals/StreetSignalLights.h"

#include "Engine/Data/Fields.h"
#include "Engine/Objects/SceneObject.h"

static const ComponentClass<StreetSignalLights> componentClass{"StreetSignalLights"};

void StreetSignalLights::Describe(Fields& fields)
{
    fields("redLight", redLight)("greenLight", greenLight);
}

void StreetSignalLights::SetStatus(Status status)
{
    if (redLight)
        redLight->SetActive(status == Status::RED);
    if (greenLight)
        greenLight->SetActive(status == Status::GREEN);
}
