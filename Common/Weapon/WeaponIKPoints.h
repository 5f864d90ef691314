#pragma once

#include "Engine/Objects/ComponentClass.h"
#include "Engine/Objects/SceneObject.h"

// Where the arms go that hold a weapon.
class WeaponIKPoints final : public Component
{
public:
    void Describe(Fields& fields) override;

    // Set by designers
    Ref<SceneObject> rightHandPoint;
    Ref<SceneObject> rightElbowPoint;
    Ref<SceneObject> leftHandPoint;
    Ref<SceneObject> weaponPivot;
};
