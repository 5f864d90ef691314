/*
 * Takes live vehicles from the first scratch to their removal. Hits, explosions and collisions all
 * come to Damage; when it says that the vehicle has had too much, Destroy credits the attacker and
 * hands the record to the keeper of wrecks. RemoveVehicleControl is the common way out: it unlists
 * the vehicle, saves its record, silences it and gives the body back to the pool. Since a hit may
 * end that way, a vehicle found before it must be looked up again afterwards.
 */
#include "Mission/Vehicle/VehicleHolder.h"

#include "Common/Pool/IPoolManager.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/Vehicle/VehicleUtils.h"

#include <fmt/format.h>

VehicleHolder::VehicleHolder() = default;
VehicleHolder::~VehicleHolder() = default;

bool VehicleHolder::GetDistance(int id, const Vector3& position, float& distance) const
{
    const HeldVehicle* vehicle = FindVehicle(id);
    // An unknown vehicle is farther away than anything, so a search for the nearest passes it over
    // even without looking at the result.
    distance = vehicle ? VehicleUtils::DistanceTo(*vehicle->view, *vehicle->status->info, position)
                       : std::numeric_limits<float>::max();
    return vehicle;
}

bool VehicleHolder::GetVehiclePositionAndRotation(int id, Vector3& position, Quaternion& rotation) const
{
    const HeldVehicle* vehicle = FindVehicle(id);
    position = vehicle ? vehicle->view->GetPosition() : Vector3::Zero;
    rotation = vehicle ? vehicle->view->GetRotation() : Quaternion::Identity;
    return vehicle;
}

bool VehicleHolder::IsPlayerCanGetInVehicle(int id) const
{
    const HeldVehicle* vehicle = FindVehicle(id);
    return vehicle && VehicleUtils::PossibleGetInInteract(*vehicle->view, playerManager->GetCurrentPlayerPresenter(),
                                                          *vehicle->status);
}

// Damage

void VehicleHolder::Hit(const HitParams& hitParams)
{
    HeldVehicle* vehicle = FindVehicle(hitParams.ownerId);
    if (!vehicle)
        return;
    if (hitParams.damageType == DamageType::Bullet)
    {
        // The sparks fly back against the direction of the shot.
        sparks.Set(hitParams.hitPos, -hitParams.hitDir);
        vfxManager->EmitEffect(sparks);
    }
    // Each hit is credited once: the fatal one as a destruction, inside Destroy, and any other as
    // a mere hit.
    if (Damage(*vehicle, hitParams.damage))
        Destroy(*vehicle, hitParams.otherId);
    else
        deeds.VehicleWasHit(hitParams.otherId, hitParams.damage, hitParams.ownerId);
}

void VehicleHolder::HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType,
                                  const Vector3& closestPoint)
{
    // A zone's harm goes the same way as a shot's, so it can destroy the vehicle too.
    Hit(VoidZoneHit(targetID, zoneOwnerID, damage, damageType, closestPoint));
}

void VehicleHolder::Explode(int id, int initiatorID, const Vector3&, const Vector3& explosionDirection, float damage,
                            DamageType, float force, ForceMode applyForceMode)
{
    HeldVehicle* vehicle = FindVehicle(id);
    if (!vehicle)
        throw std::invalid_argument(fmt::format("Can not find {} for id '{}!", KindName(), id));
    // Only a survivor is pushed, for the body of a destroyed one has gone back to the pool. A
    // force of 10 with a multiplier of 0.5 pushes with 5.
    if (!Damage(*vehicle, damage))
        return vehicle->view->GetRigidBody().AddForce(
            explosionDirection * force * vehicle->status->info->explosionForceMultiplier, applyForceMode);
    Destroy(*vehicle, initiatorID);
}

void VehicleHolder::CollisionEnter(int ownerID, int otherID, const Collision& collision)
{
    HeldVehicle* vehicle = FindVehicle(ownerID);
    // Impulse divided by mass is the change in speed, and that number is the damage: 6000 newton
    // seconds on 1500 kilograms do 4. The same bump thus hurts a light vehicle more than a heavy
    // one.
    if (vehicle && Damage(*vehicle, collision.impulse.Length() / vehicle->view->GetRigidBody().Mass()))
        Destroy(*vehicle, otherID);
}

bool VehicleHolder::Damage(HeldVehicle& vehicle, float damage)
{
    return VehicleUtils::TakeDamage(*vehicle.status, damage, vehicle.damageEffect, *vfxManager,
                                    vehicle.view->GetDamageParticlePoint());
}

void VehicleHolder::ShowDamage(HeldVehicle& vehicle)
{
    VehicleUtils::ProcessDamageEffect(*vehicle.status, vehicle.damageEffect, *vfxManager,
                                      vehicle.view->GetDamageParticlePoint());
}

void VehicleHolder::Destroy(HeldVehicle& vehicle, int attackerID)
{
    // The credit and BeforeWreck come while the vehicle is still listed and has its body;
    // RemoveVehicleControl ends both.
    deeds.VehicleWasDestroyed(attackerID, vehicle.status->vehicleID, *vehicle.status->info);
    // The attacker may be a car, as CollisionEnter passes on the id of whatever ran into the
    // vehicle.
    if (playerManager->IsPlayerOrHisCar(attackerID))
        Reward();
    BeforeWreck(vehicle);
    destroyedVehiclesManager->DestroyVehicle(RemoveVehicleControl(vehicle.status->vehicleID));
}

// Pushes

void VehicleHolder::Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir)
{
    Hit(KickHit(id, playerManager->GetPlayerID(), damage, kickPos, kickDir));
    // The kick may have destroyed the vehicle, so it is looked up anew and pushed only if it is
    // still held.
    if (const HeldVehicle* vehicle = FindVehicle(id))
        Push(vehicle->view->GetRigidBody(), force, kickPos, kickDir);
}

SceneObject* VehicleHolder::Drag(int id, const Vector3& direction, float force)
{
    const HeldVehicle* vehicle = FindVehicle(id);
    if (!vehicle)
        return nullptr;
    // As a change of velocity the pull leaves mass out of account: a tank gains as much speed as a
    // bicycle.
    vehicle->view->GetRigidBody().AddForceAt(direction * force, vehicle->view->GetPosition(),
                                             ForceMode::VelocityChange);
    return &vehicle->view->GetRootGameObject();
}

// Giving away

void VehicleHolder::ClearAreaFromObject(int id, const Vector3& position, float radius)
{
    if (const HeldVehicle* vehicle = FindVehicle(id))
        VehicleUtils::ClearAreaFromVehicle(position, radius, *vehicle->status, *vehicle->view, *this);
}

std::shared_ptr<VehicleStatus> VehicleHolder::RemoveVehicleControl(int id)
{
    HeldVehicle* vehicle = FindVehicle(id);
    if (!vehicle)
        return nullptr;
    // Unlisted first, so that nothing called from here on finds it by its id and removes it a
    // second time. The entry is still used below and has to outlive its place in the list.
    vehicles.Remove(*vehicle);

    VehicleStatus& status = *vehicle->status;
    BeforeRemoval(*vehicle);
    // Reads from the body, and so has to come before the body returns to the pool.
    status.SaveData(*vehicle->view);
    VehicleUtils::Silence(status, *soundManager);
    if (vehicle->damageEffect.Type() != "None")
        vfxManager->StopEffect(vehicle->damageEffect);
    poolManager->ReturnToPool(&vehicle->view->GetRootGameObject());
    return vehicle->status;
}
