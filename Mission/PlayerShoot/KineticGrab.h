#pragma once

#include "Engine/Maths/Vector.h"
#include "Engine/Objects/Ref.h"

class ICameraManager;
class IPlayerManager;
class ISoundManager;
class IStatusEffectManager;
class IUniversalDialer;
class SceneObject;
class ShotRays;
struct WeaponStuff;

// What a kinetic weapon does: pulls whoever is under the crosshair before the camera, holds and throws them.
class KineticGrab
{
public:
    KineticGrab(const ICameraManager& cameraManager, const IPlayerManager& playerManager, ISoundManager& soundManager,
                IStatusEffectManager& statusEffectManager, IUniversalDialer& universalDialer, const ShotRays& shotRays);

    // In each physics step while the input is held. inputChanged: it was pressed or released since the last step that
    // dealt with it, which this may do.
    void Shoot(const WeaponStuff& stuff, bool& inputChanged);

    // The input was released.
    void Throw(const WeaponStuff& stuff, bool& inputChanged);

    // Lets go of what is held.
    void Stop();

    bool IsHolding() const { return lastGrabId != -1; }

private:
    void Pull(const SceneObject& target);
    Vector3 PointAhead(float distance) const;

    const ICameraManager& cameraManager;
    const IPlayerManager& playerManager;
    ISoundManager& soundManager;
    IStatusEffectManager& statusEffectManager;
    IUniversalDialer& universalDialer;
    const ShotRays& shotRays;

    int lastGrabId = -1;
    bool grabbed = false;               // it has come to the point where it is held
    bool isLostControledObject = false; // it got away; nothing else is taken until the input changes
    int shootSoundID = -1;
};
