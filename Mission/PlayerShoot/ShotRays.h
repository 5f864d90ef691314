#pragma once

#include "Engine/Data/FieldTypes.h"
#include "Engine/Maths/Shapes.h"
#include "Mission/PlayerShoot/ShotResult.h"

#include <optional>

class ICameraManager;
class IPlayerManager;
class SceneObject;
struct RaycastHit;
struct WeaponStuff;

// Where the player's shots go.
class ShotRays
{
public:
    ShotRays(const ICameraManager& cameraManager, const IPlayerManager& playerManager, LayerMask layers);

    // One ray, as long as its direction. With the offset it starts a metre before, so that it also finds what the
    // muzzle is in.
    ShotResult MakePreshot(Vector3 from, const Vector3& toDirection, bool useRaycastOffset) const;

    // The same with the scatter of a weapon.
    ShotResult MakePreshot(const WeaponStuff& stuff, const Vector3& from, const Vector3& direction, float distance,
                           bool useRaycastOffset) const;

    // From the muzzle to what the camera's crosshair is on.
    Vector3 GetCameraShotDirection(const SceneObject& muzzle) const;

    // Who sees past what he stands behind also shoots past it.
    Ray PassCover(const Ray& shot) const;

    // A box around the shooter, as the player's body is turned. Shots start where they leave it, a little inside:
    // somebody may lean on it.
    std::optional<Bounds> bounds;

    // The widest angles from the muzzle's direction, in radians.
    std::optional<Vector2> maxAngles;

private:
    bool Raycast(Ray ray, float length, RaycastHit& hit) const;
    Vector3 CalculateBoundsExitPoint(const Vector3& start, const Vector3& direction, float distance) const;

    const ICameraManager& cameraManager;
    const IPlayerManager& playerManager;
    LayerMask layers;
};
