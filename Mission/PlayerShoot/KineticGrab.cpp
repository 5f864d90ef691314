#include "Mission/PlayerShoot/KineticGrab.h"

#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/StatusEffects/StatusEffectType.h"
#include "Common/Weapon/IWeapon.h"
#include "Engine/Objects/SceneObject.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/Ability/Telekinesis/ITelekinesisReactable.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/PlayerShoot/ShotRays.h"
#include "Mission/PlayerShoot/WeaponStuff.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"

#include <utility>

namespace
{
constexpr float KineticGrabMaxRayLength = 100.0f;         // metres, as the next ones
constexpr float DistanceToTarget = 10.0f;                 // where things are held
constexpr float DistanceToThrow = 60.0f;                  // where they are thrown to
constexpr float KineticGrabMinDistanceToCrosshair = 0.5f; // near enough to be held
constexpr float KineticGrabDistanceVelocityCoef = 5.0f;   // metres a second for each metre to go
constexpr float KineticGrabMaxVelocity = 20.0f;           // what is held and needs more gets away
constexpr float PushDistanceCoef = 50.0f;                 // metres a second of a throw
}

KineticGrab::KineticGrab(const ICameraManager& cameraManager, const IPlayerManager& playerManager,
                         ISoundManager& soundManager, IStatusEffectManager& statusEffectManager,
                         IUniversalDialer& universalDialer, const ShotRays& shotRays)
    : cameraManager(cameraManager), playerManager(playerManager), soundManager(soundManager),
      statusEffectManager(statusEffectManager), universalDialer(universalDialer), shotRays(shotRays)
{
}

Vector3 KineticGrab::PointAhead(float distance) const
{
    return cameraManager.GetGameCameraPosition() + cameraManager.GetGameCameraForward() * distance;
}

void KineticGrab::Shoot(const WeaponStuff& stuff, bool& inputChanged)
{
    SceneObject* muzzle = stuff.muzzles.empty() ? nullptr : stuff.muzzles.front().Get();
    if (!muzzle)
        return;
    if (std::exchange(inputChanged, false))
    {
        Stop();
        isLostControledObject = false;
    }
    if (isLostControledObject)
        return;

    Vector3 statusPoint;
    if (lastGrabId == -1)
    {
        const Vector3 direction = shotRays.GetCameraShotDirection(*muzzle);
        const ShotResult shot = shotRays.MakePreshot(muzzle->Position(), direction * KineticGrabMaxRayLength, false);
        lastGrabId = shot.shootedHittableID;
        statusPoint = shot.hitPosition;
    }
    if (lastGrabId == -1)
        return;
    const SceneObject* target = universalDialer.Dial<ITelekinesisReactable>(lastGrabId).GetTransformForGrab(lastGrabId);
    if (!target)
        return Stop();
    Pull(*target);
    if (lastGrabId == -1)
        return;
    if (shootSoundID == -1)
        if (const auto* weapon = dynamic_cast<const IKineticWeapon*>(stuff.rangeWeaponConfig))
            shootSoundID = soundManager.Play(weapon->holdSound, *muzzle, 1.0f);
    statusEffectManager.AddStatus(StatusEffectType::Telekinetic, lastGrabId, playerManager.GetPlayerID(), statusPoint);
}

void KineticGrab::Pull(const SceneObject& target)
{
    const Vector3 way = PointAhead(DistanceToTarget) - target.Position();
    const float speed = way.Length() * KineticGrabDistanceVelocityCoef;
    if (grabbed && speed > KineticGrabMaxVelocity)
    {
        isLostControledObject = true;
        return Stop();
    }
    const bool isThere = way.Length() <= KineticGrabMinDistanceToCrosshair;
    grabbed = grabbed || isThere;
    universalDialer.Dial<ITelekinesisReactable>(lastGrabId)
        .Grab(lastGrabId, isThere ? Vector3::Zero : way.Normalised() * speed);
}

void KineticGrab::Throw(const WeaponStuff& stuff, bool& inputChanged)
{
    if (!inputChanged || lastGrabId == -1)
        return;
    inputChanged = false;
    const int id = lastGrabId;
    auto& owner = universalDialer.Dial<ITelekinesisReactable>(id);
    if (const SceneObject* target = owner.GetTransformForGrab(id))
    {
        owner.Grab(id, (PointAhead(DistanceToThrow) - target->Position()).Normalised() * PushDistanceCoef);
        for (const Ref<SceneObject>& muzzle : stuff.muzzles)
            if (muzzle)
                soundManager.Play(stuff.rangeWeaponConfig->shootSound, *muzzle, 1.0f);
    }
    Stop();
}

void KineticGrab::Stop()
{
    soundManager.Stop(std::exchange(shootSoundID, -1));
    grabbed = false;
    if (const int id = std::exchange(lastGrabId, -1); id != -1)
        universalDialer.Dial<ITelekinesisReactable>(id).GrabEnd(id);
}
