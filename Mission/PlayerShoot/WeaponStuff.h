#pragma once

#include "Global/VFX/VFXParameters.h"
#include "Mission/PlayerShoot/ShotCoolDown.h"

#include <vector>

class IRangeWeapon;

// A weapon that the player fires, and what it is doing.
struct WeaponStuff
{
    // Takes over another weapon, which must live as long as it is here.
    void FillFields(const IRangeWeapon& weapon, const std::vector<SceneObject*>& newMuzzles);

    // In seconds; 0 before the game has a past.
    float TimeSinceLastShot() const;

    const IRangeWeapon* rangeWeaponConfig = nullptr; // without one nothing is fired
    ShotTracerVFXParameters tracerParameter;
    ParentedVFXParameters muzzleFireVFXParameter;
    std::vector<Ref<SceneObject>> muzzles; // each shot leaves from all of them
    float throwUpDelayTimer = 0.0f;        // seconds since the input began
    bool isUp = false;                     // a picture has shown it thrown up since then
    double lastShootTime = -1.0;           // game time, -1 before the first shot
    double tapEnd = 0.0;                   // unscaled time; until then a tap counts as held, or until its shot
    ShotCoolDown coolDown;
    bool needShoot = false; // in this step
    int recoilForce = 0;
    bool isInHand = false; // not one of a vehicle or an ability
};
