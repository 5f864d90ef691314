#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Engine/Objects/Component.h"

// One head of a traffic light.
class StreetSignalLights final : public Component
{
public:
    NAMED_MEMBER_ENUM(Status, GREEN = 0, RED = 1)

    void SetStatus(Status status);

    void Describe(Fields& fields) override;

private:
    // What shows each lamp. Either may be missing.
    Ref<SceneObject> redLight;
    Ref<SceneObject> greenLight;
};
