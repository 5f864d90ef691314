#include "Mission/Vehicle/VehicleUtils.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/PanelManager/IVehicleView.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Maths/RunGenerator.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/QueryShape.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Camera/CameraRayResult.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/Police/IPolicemanHolder.h"
#include "Mission/TrafficManager/CarForSpawn.h"
#include "Mission/Vehicle/IVehicleManager.h"
#include "Mission/Vehicle/IVehiclePresenter.h"
#include "Mission/Vehicle/VehicleDamageEffectParametrs.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/Vehicle/VehicleStatus.h"

#include <utility>

static constexpr float CameraRayLenght = 50.0f; // metres
static constexpr float LandingSoftness = 4.0f;  // so much more do riders bear who land on their wheels

void VehicleUtils::ProcessDamageEffect(const VehicleStatus& status, ParentedVFXParameters& parameters,
                                       IVFXManager& vfxManager, SceneObject* damageParticlePoint)
{
    constexpr std::string_view none = "None";
    const VehicleInfo& info = *status.info;
    if (!info.damageEffectParametrs)
        return;
    const std::string& effect = info.damageEffectParametrs->GetEffectForHP(status.currentHealth, info.defaultHealth);
    if (parameters.Type() == effect)
        return;
    if (parameters.Type() != none)
        vfxManager.StopEffect(parameters);
    parameters.Set(effect, damageParticlePoint, Vector3::Zero);
    if (effect != none)
        vfxManager.PlayEffect(parameters);
}

bool VehicleUtils::TakeDamage(VehicleStatus& status, float damage, ParentedVFXParameters& parameters,
                              IVFXManager& vfxManager, SceneObject* damageParticlePoint)
{
    const bool isEnd = status.TakeDamage(damage);
    ProcessDamageEffect(status, parameters, vfxManager, damageParticlePoint);
    return isEnd;
}

float VehicleUtils::DistanceTo(const IVehiclePresenter& vehicle, const VehicleInfo& info, const Vector3& position)
{
    const Vector3 halfSize = info.vehicleDimensions * 0.5f;
    const Quaternion rotation = vehicle.GetRotation();
    const Vector3 centre = vehicle.GetPosition() + rotation * Vector3{0.0f, halfSize.y, 0.0f};
    return Distance(position, QueryShape::Box(centre, halfSize, rotation).ClosestPoint(position));
}

bool VehicleUtils::PossibleGetInInteract(const IVehiclePresenter& vehicle, const IPlayerPresenter& player,
                                         const VehicleStatus& status)
{
    if (status.aerostatController || status.info->playerCantUseVehicle)
        return false;
    const float dot = Dot(vehicle.GetRootGameObject().Up(), player.GetTransform().Up());
    return status.info->interactDotRange.InRange(std::clamp(dot, -1.0f, 1.0f));
}

bool VehicleUtils::NeedDropToRagdoll(const Collision& collision, const VehicleInfo& info,
                                     const IVehiclePresenter& vehicle)
{
    Vector3 normal;
    for (const ContactPoint& contact : collision.contacts)
        normal += contact.normal;
    const bool landsOnWheels = Dot(normal.Normalised(), vehicle.GetRootGameObject().Up()) > 0.8f;
    const float impulse = collision.impulse.Length() / (landsOnWheels ? LandingSoftness : 1.0f);
    if (info.dropRagdollImpulseThreshold > 0.0f && impulse > info.dropRagdollImpulseThreshold)
        return true;
    return info.dropRagdollWithTagImpulseThreshold > 0.0f && impulse > info.dropRagdollWithTagImpulseThreshold &&
           !collision.contacts.empty() && vehicle.IsDropRagdollCollider(*collision.contacts.front().ownCollider);
}

// The crew

void VehicleUtils::FillPolicemansPositionsFromVehicle(std::vector<Policeman>& policemans,
                                                      const IVehiclePresenter& vehicle, const VehicleStatus& status)
{
    const Vector3 position = vehicle.GetPosition();
    const size_t countBefore = policemans.size();
    for (const auto& npcStatus : status.npcStatus)
        if (npcStatus && npcStatus->npcInfo->fraction == FractionType::Police && !npcStatus->isDead && !status.isDead)
            policemans.push_back({{npcStatus->npcID, position}, PolicemanType::NpcInVehicle});
    if (policemans.size() == countBefore)
        return;

    PolicemanType type = PolicemanType::Car;
    if (status.info->prototype == VehiclePrototype::Tank)
        type = PolicemanType::Tank;
    else if (status.info->prototype == VehiclePrototype::Heli)
        type = PolicemanType::Helicopter;
    else if (status.info->prototype == VehiclePrototype::Aircraft)
        type = PolicemanType::Aircraft;
    policemans.push_back({{status.vehicleID, position}, type});
}

std::vector<std::string> VehicleUtils::RandomNpcNamesFromVehicleSpawn(const CarForSpawn& spawn)
{
    constexpr int maxAttempts = 10; // to avoid the same name twice in a row
    static RunGenerator random{100501};

    const int nameCount = static_cast<int>(spawn.npcName.size());
    if (nameCount == 0)
        return {};
    std::vector<std::string> names(spawn.isAbleToSpawnPassenger ? random.Range(1, 3) : 1);
    int previous = -1;
    for (std::string& name : names)
    {
        int index = random.Range(0, nameCount);
        for (int attempt = 0; attempt < maxAttempts && index == previous && nameCount > 1; ++attempt)
            index = random.Range(0, nameCount);
        name = spawn.npcName[index];
        previous = index;
    }
    return names;
}

// Pushes

void VehicleUtils::ClearAreaFromVehicle(const Vector3& center, float radius, const VehicleStatus& status,
                                        IVehiclePresenter& vehicle, IVehicleManager& owner)
{
    if (status.removableInactiveSector)
    {
        owner.ForcedRemoveObjectByID(status.vehicleID);
        return;
    }
    const Vector3& size = status.info->vehicleDimensions;
    vehicle.SetPosition(center + Random::PointOnCircleEdge(std::max({size.x, size.y, size.z}) * 0.5f + radius));
}

void VehicleUtils::Silence(VehicleStatus& status, ISoundManager& soundManager)
{
    for (int* sound : {&status.engineSoundID, &status.specificProcessSoundID})
        soundManager.Stop(std::exchange(*sound, -1));
}

void VehicleUtils::KickVehicle(Rigidbody& body, float force, const Vector3& point, const Vector3& direction)
{
    const float speed = std::clamp(force / body.Mass(), 1.0f, 5.0f); // metres a second
    body.AddForceAt(direction * speed, point, ForceMode::VelocityChange);
}

// Guns

void VehicleUtils::SetupGuns(IPlayerShootManager& playerShootManager, IInventoryManager& inventoryManager,
                             const IDatabaseManager& databaseManager, IVehicleView& view,
                             const IVehiclePresenter& vehicle, const VehicleInfo& info)
{
    const auto find = [&](bool isAvailable, const std::string& weapon)
    { return isAvailable ? databaseManager.FindInfo<WeaponInfo>(weapon) : nullptr; };
    const WeaponInfo* mainGun = find(info.mainGunAvailable, info.mainGunWeaponName);
    const WeaponInfo* secondGun = find(info.secondGunAvailable, info.secondGunWeaponName);
    view.MainShootButtonToggle(mainGun);
    view.SetMainShootButtonIcon(mainGun ? mainGun->vehicleShootButtonIcon : nullptr);
    if (mainGun)
        inventoryManager.EquipVehicleWeapon(info.mainGunWeaponName, vehicle.GetMainGunsFireTransforms(), 0);
    view.SecondShootButtonToggle(secondGun);
    if (secondGun)
    {
        view.SetSecondShootButtonIcon(secondGun->vehicleShootButtonIcon);
        inventoryManager.EquipVehicleWeapon(info.secondGunWeaponName, vehicle.GetSecondGunsFireTransforms(), 1);
    }
    view.CrossHairToggle(mainGun || secondGun);
    playerShootManager.SetAimShoot(false);
}

// At what the crosshair is on beyond the vehicle: a gun lies lower than the camera and would hit the ground before it.
void VehicleUtils::SetAimGuns(const ICameraManager& cameraManager, IVehiclePresenter& vehicle, float deltaTime)
{
    const Ray ray = cameraManager.GetShootRay();
    const CameraRayResult focus = cameraManager.GetCameraFocus(-1.0f);
    const bool isTarget = focus.gotObject && focus.hittedId != vehicle.ID() &&
                          focus.raycastHit.distance > Distance(ray.origin, vehicle.GetPosition());
    const Vector3 aim = ray.At(isTarget ? focus.raycastHit.distance : CameraRayLenght);
    vehicle.MainGunsAimProcess(aim, deltaTime);
    vehicle.SecondGunsAimProcess(aim, deltaTime);
}
