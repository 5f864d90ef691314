#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"

// Stands on the root of every model of a weapon.
class WeaponModelHelper final : public Component
{
public:
    void Describe(Fields& fields) override;

    // Set by designers
    Ref<SceneObject> weaponMuzzle;
    Ref<SceneObject> sleevesThrowPoint; // of the extra effect of each shot
    Ref<SceneObject> ikLeftHandTarget;  // what the left hand holds
};
