#pragma once

#include "Engine/Maths/Vector.h"

#include <string>
#include <vector>

class CarForSpawn;
class ICameraManager;
class IDatabaseManager;
class IInventoryManager;
class IPlayerPresenter;
class IPlayerShootManager;
class ISoundManager;
class IVFXManager;
class IVehicleManager;
class IVehiclePresenter;
class IVehicleView;
class ParentedVFXParameters;
class Rigidbody;
class SceneObject;
class VehicleInfo;
class VehicleStatus;
struct Collision;
struct Policeman;

// What all who hold vehicles do with them in the same way.
namespace VehicleUtils
{
// Smoke and fire as the health asks for. To be called whenever it may have changed, with the same parameters.
void ProcessDamageEffect(const VehicleStatus& status, ParentedVFXParameters& parameters, IVFXManager& vfxManager,
                         SceneObject* damageParticlePoint);

// Returns whether that was too much for the vehicle.
bool TakeDamage(VehicleStatus& status, float damage, ParentedVFXParameters& parameters, IVFXManager& vfxManager,
                SceneObject* damageParticlePoint);

// From its body, so that a long vehicle isn't farther away than a short one that stands as near.
float DistanceTo(const IVehiclePresenter& vehicle, const VehicleInfo& info, const Vector3& position);

// Whether it stands so that the player can get in, and is free to be taken.
bool PossibleGetInInteract(const IVehiclePresenter& vehicle, const IPlayerPresenter& player,
                           const VehicleStatus& status);

// Whether a crash throws the crew out.
bool NeedDropToRagdoll(const Collision& collision, const VehicleInfo& info, const IVehiclePresenter& vehicle);

// Out of a circle. Vehicles that nobody needs go altogether.
void ClearAreaFromVehicle(const Vector3& center, float radius, const VehicleStatus& status, IVehiclePresenter& vehicle,
                          IVehicleManager& owner);

// Ends the sounds that somebody has started for it.
void Silence(VehicleStatus& status, ISoundManager& soundManager);

void KickVehicle(Rigidbody& body, float force, const Vector3& point, const Vector3& direction);

// Adds the living policemen in it, and the vehicle itself when there are any.
void FillPolicemansPositionsFromVehicle(std::vector<Policeman>& policemans, const IVehiclePresenter& vehicle,
                                        const VehicleStatus& status);

// Who sits in a new vehicle, the driver first.
std::vector<std::string> RandomNpcNamesFromVehicleSpawn(const CarForSpawn& spawn);

// Arms the player's guns on a vehicle, with their buttons.
void SetupGuns(IPlayerShootManager& playerShootManager, IInventoryManager& inventoryManager,
               const IDatabaseManager& databaseManager, IVehicleView& view, const IVehiclePresenter& vehicle,
               const VehicleInfo& info);
// Turns them to where the camera aims. Once a physics step.
void SetAimGuns(const ICameraManager& cameraManager, IVehiclePresenter& vehicle, float deltaTime);
}
