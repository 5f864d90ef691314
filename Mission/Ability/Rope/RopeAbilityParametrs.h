#pragma once

#include "Common/Ability/BaseAbilityParametrs.h"
#include "Engine/Objects/SceneObject.h"
#include "Mission/UniversalDialing/IEntityProcessor.h"

// What the rope does to one kind of targets.
struct RopeParameters
{
    EntityType targetType = EntityType::NPC;
    float maxRopeDistance = 0.0f; // metres; the camera must see as far
    float force = 0.0f;           // of the pull

    void Describe(Fields& fields)
    {
        fields("targetType", targetType)("maxRopeDistance", maxRopeDistance)("force", force);
    }
};

class RopeAbilityParametrs final : public BaseAbilityParametrs
{
public:
    bool NeedCrosshair() const override { return true; }

    void Describe(Fields& fields) override;

    std::vector<RopeParameters> ropeParameters;
    Ref<SceneObject> ropeVisualControllerPrefab; // has RopeVisualController
    std::string ropeShootSound;                  // a sound's key
};
