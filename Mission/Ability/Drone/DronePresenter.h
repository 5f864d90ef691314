#pragma once

#include "Engine/Objects/Component.h"
#include "Engine/Objects/SceneObject.h"

class Animator;

// The body of the player's drone.
class DronePresenter final : public Component
{
public:
    // A shot's clip is played faster when shots follow one another before it ends.
    void SetShootAnimationSpeed(float fireRate, float shootAnimationLength);
    void ShootAnim();
    void Flip();
    SceneObject& GetMuzzle() const { return *muzzle; }

    void Describe(Fields& fields) override;

private:
    // Set by designers
    Ref<SceneObject> muzzle;
    Ref<Animator> animator;
};
