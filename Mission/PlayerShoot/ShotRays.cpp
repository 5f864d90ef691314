#include "Mission/PlayerShoot/ShotRays.h"

#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Common/ModelHelper.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/PlayerShoot/Hittable.h"
#include "Mission/PlayerShoot/ShootUtils.h"
#include "Mission/PlayerShoot/WeaponStuff.h"
#include "Mission/RuntimeID/IWithID.h"

#include <algorithm>

namespace
{
constexpr float MaxShotRayLength = 100.0f; // metres, as the next ones
constexpr float RayCastOffsetZ = -1.0f;
constexpr float ReachBesideVehicle = 1.5f;
constexpr float CoverReach = 3.0f;
constexpr float DepthInBounds = 0.5f; // so that rays also find who leans on the vehicle

// People have one collider, and parts within it.
Hittable* FindPart(const RaycastHit& hit, const Vector3& direction)
{
    if (auto* model = hit.collider->Object().Get<ModelHelper>())
        for (Hittable* part : model->Hittables())
            if (part->IsOnWay({hit.point, direction}))
                return part;
    return hit.collider->Object().Get<Hittable>();
}
}

ShotRays::ShotRays(const ICameraManager& cameraManager, const IPlayerManager& playerManager, LayerMask layers)
    : cameraManager(cameraManager), playerManager(playerManager), layers(layers)
{
}

ShotResult ShotRays::MakePreshot(Vector3 from, const Vector3& toDirection, bool useRaycastOffset) const
{
    const float length = toDirection.Length();
    ShotResult result{.hitPosition = from + toDirection,
                      .shootDirection = toDirection,
                      .surfaceNormal = toDirection,
                      .rayLength = length,
                      .missed = true};
    from = CalculateBoundsExitPoint(from, toDirection, length);
    if (useRaycastOffset)
        from += toDirection.Normalised() * RayCastOffsetZ;

    RaycastHit hit;
    if (!Raycast({from, toDirection.Normalised()}, length, hit))
        return result;
    const auto* entity = hit.collider->OnRoot<IWithID>();
    result.shootedHittable = FindPart(hit, toDirection.Normalised());
    result.shootedHittableID = entity ? entity->ID() : -1;
    result.hitPosition = hit.point;
    result.surfaceNormal = hit.normal;
    result.rayLength = hit.distance;
    result.missed = false;
    return result;
}

ShotResult ShotRays::MakePreshot(const WeaponStuff& stuff, const Vector3& from, const Vector3& direction,
                                 float distance, bool useRaycastOffset) const
{
    const Vector3 unit = direction.Normalised();
    const float scatter = ShootUtils::GetScatterValue(*stuff.rangeWeaponConfig, stuff.TimeSinceLastShot());
    return MakePreshot(from, (unit + ShootUtils::GetScatterVector(scatter, unit)) * distance, useRaycastOffset);
}

Vector3 ShotRays::GetCameraShotDirection(const SceneObject& muzzle) const
{
    const Ray ray = cameraManager.GetShootRay();

    // Whatever stands between the camera and the muzzle is no target, but who leans on the shooter's vehicle is.
    const float muzzleDistance = Distance(ray.origin, muzzle.Position()) - (bounds ? ReachBesideVehicle : 0.0f);
    const float start = std::clamp(muzzleDistance, 0.0f, MaxShotRayLength);
    Vector3 aim = ray.At(MaxShotRayLength);
    RaycastHit hit;
    if (Raycast({ray.At(start), ray.direction}, MaxShotRayLength - start, hit))
        aim = hit.point;

    // He may stand in the muzzle.
    const Vector3 way = aim - muzzle.Position();
    const Vector3 direction = Dot(way, ray.direction) > 0.0f ? way.Normalised() : ray.direction;
    return maxAngles ? ShootUtils::GetClampDirection(muzzle, direction, maxAngles->x, maxAngles->y) : direction;
}

Ray ShotRays::PassCover(const Ray& shot) const
{
    const Ray sight = cameraManager.GetShootRay();
    const float distance = Distance(sight.origin, shot.origin);
    RaycastHit hit;
    // From the camera on: a ray that starts in a wall doesn't meet it.
    const bool isCovered = !bounds && Raycast(shot, CoverReach, hit) && !Raycast(sight, distance + CoverReach, hit);
    return isCovered ? Ray{sight.At(distance), sight.direction} : shot;
}

// Nobody shoots at the own vehicle.
bool ShotRays::Raycast(Ray ray, float length, RaycastHit& hit) const
{
    while (Physics::Raycast(ray.origin, ray.direction, length, hit, layers, Triggers::Ignored))
    {
        const auto* entity = hit.collider->OnRoot<IWithID>();
        if (!entity || !playerManager.IsPlayerOrHisCar(entity->ID()))
            return true;
        const float way = hit.distance + 0.01f; // into the part, which a ray leaves unseen
        ray.origin = ray.At(way);
        length -= way;
        if (length <= 0.0f)
            return false;
    }
    return false;
}

// Looks back from far away, so that the far side of the box is met first.
Vector3 ShotRays::CalculateBoundsExitPoint(const Vector3& start, const Vector3& direction, float distance) const
{
    if (!bounds)
        return start;
    const SceneObject& body = playerManager.GetCurrentPlayerPresenter().GetTransform();
    const Vector3 localDirection = body.ToLocalDirection(direction.Normalised());
    const Vector3 far = body.ToLocalPoint(start) + localDirection * distance;
    float way;
    if (!bounds->Raycast({far, -localDirection}, way))
        return start;
    return body.ToWorldPoint(far - localDirection * (way + DepthInBounds));
}
