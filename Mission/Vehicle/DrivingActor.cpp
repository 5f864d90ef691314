#include "Mission/Vehicle/DrivingActor.h"

#include "Common/Database/IDatabaseManager.h"
#include "Common/PanelManager/IVehicleView.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/Stats/IStatsManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Camera/CameraBehaviourNames.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/DontDie/IDontDieManager.h"
#include "Mission/Inventory/IInventoryManager.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Player/IPlayerPresenter.h"
#include "Mission/PlayerShoot/IPlayerShootManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/Police/IPolicemanHolder.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"
#include "Mission/Vehicle/IVehiclePresenter.h"
#include "Mission/Vehicle/VehicleAnimatorNames.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/Vehicle/VehicleStatus.h"
#include "Mission/Vehicle/VehicleUtils.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"
#include "Mission/Water/IWaterManager.h"

namespace
{
constexpr float DrivingMinSpeedForDamage = 2.0f; // metres a second
constexpr float DamagePerSpeed = 5.0f;
constexpr double CollisionCooldown = 2.0; // seconds between two reports to the police
constexpr float SpeedToFallOff = 2.0f;    // metres a second; over a motorbike that stands the dead would hang
constexpr int dieHash = AnimatorHash(VehicleAnimatorNames::PlayerDieAnimationStateName);

constexpr std::pair<VehiclePrototype, TrackingId> gotVehicle[] = {
    {VehiclePrototype::Car, TrackingId::GotCar},         {VehiclePrototype::Moto, TrackingId::GotMoto},
    {VehiclePrototype::Bicycle, TrackingId::GotBicycle}, {VehiclePrototype::Tank, TrackingId::GotTank},
    {VehiclePrototype::Heli, TrackingId::GotHeli},       {VehiclePrototype::Aircraft, TrackingId::GotAir},
};
}

DrivingActor::DrivingActor() = default;
DrivingActor::~DrivingActor() = default;

void DrivingActor::Describe(Fields& fields)
{
    fields("underWaterDPS", underWaterDPS);
}

// Beginning and end

void DrivingActor::BeginTrip(const PlayersVehicle& newVehicle)
{
    Begin();
    trip = {};
    TakeVehicle(newVehicle);
    trip.info = &Info();
    trip.root = &VehicleRoot();
    trip.lastPosition = trip.root->Position();
    UpdateStatsValues();
    Listen<StatsRecalculateEvent>(*statsManager, &DrivingActor::OnStatsRecalculated);
}

void DrivingActor::TakeControls(IVehicleView& view)
{
    VehicleUtils::SetupGuns(*shootManager, *inventoryManager, *databaseManager, view, *vehicle.body, Info());
    TogglePlayerModel(false);
    ReportHealth();
    for (const auto& [prototype, event] : gotVehicle)
        if (prototype == Info().prototype)
            gameplayTrackingManager->TrackEvent(event, 1);
    view.Open();
}

void DrivingActor::OnStop()
{
    playerManager->GetCurrentPlayerPresenter().ShowWeapon(true);
    TogglePlayerModel(true);
    crashEffects.Reset();
    StopSounds();
    inventoryManager->UnequipVehicleWeapon();
    HideDamage();
}

void DrivingActor::TogglePlayerModel(bool visible)
{
    const VehicleInfo& info = *trip.info;
    IPlayerPresenter& player = playerManager->GetCurrentPlayerPresenter();
    if (info.hidePlayerHat)
        player.ToggleHatAccessory(visible);
    if (info.hidePlayerBackpack)
        player.ToggleBackpackAccessory(visible);
    if (info.hidePlayerSkateboard)
        player.ToggleSkateboardAccessory(visible);
    if (info.hidePlayerModelInVehicle)
        player.ToggleActiveModel(visible);
}

// On the way

void DrivingActor::ProcessUpdate()
{
    DrawShadow();
    if (trip.isPlayerDead && ProcessDeath())
        return;
    if (HasVehicle())
        ProcessTrip();
}

float DrivingActor::CoveredDistance()
{
    const Vector3 position = trip.root->Position();
    return Distance(std::exchange(trip.lastPosition, position), position);
}

bool DrivingActor::ProcessWater(const Vector3& point, std::string_view cameraMode)
{
    if (Time::Scale() == 0.0f)
        return trip.isInWater; // the camera may be with somebody who talks
    trip.isInWater = waterManager->IsDeep(point);
    cameraManager->SetMode(trip.isInWater ? CameraBehaviourNames::CarInWaterCameraName : cameraMode, Info().GetName(),
                           false);
    if (trip.isInWater)
        playerManager->Hit({.ownerId = playerManager->GetPlayerID(),
                            .otherId = -1,
                            .damage = underWaterDPS * Time::Delta(),
                            .damageType = DamageType::Water});
    return trip.isInWater;
}

// Answers

Vector3 DrivingActor::GetPlayerPosition() const
{
    return trip.root ? trip.root->Position() : VehicleActor::GetPlayerPosition();
}

Quaternion DrivingActor::GetPlayerRotation() const
{
    return trip.root ? trip.root->Rotation() : VehicleActor::GetPlayerRotation();
}

Vector3 DrivingActor::GetNPCTargetOffset() const
{
    constexpr float hullHeight = 1.5f; // metres
    return GetPlayerPosition() + Vector3::Up * hullHeight - playerManager->GetPlayerTransform().Position();
}

bool DrivingActor::TeleportPlayer(const Vector3& pos, const Quaternion& rot, bool isForceTeleport)
{
    if (!isForceTeleport || !HasVehicle())
        return false;
    vehicle.body->SetPosition(pos);
    vehicle.body->SetRotation(rot);
    if (drive)
        drive->SetupVehicle(&vehicle.body->GetRigidBody()); // its wheels stood on the ground over there
    trip.lastPosition = pos;
    return true;
}

// Health

void DrivingActor::UpdateStatsValues()
{
    if (!HasVehicle())
        return;
    const auto defaultHealth = static_cast<float>(Info().defaultHealth);
    if (defaultHealth > 0.0f)
        trip.strength = 1.0f + statsManager->GetStatValue(StatTypes::CarHealth) / defaultHealth;
}

void DrivingActor::ReportHealth()
{
    const VehicleStatus& status = *vehicle.status;
    ShowDamage();
    questManager->GetActionReceiver().VehicleChangeHPAction(status.vehicleID, status.vehicleID, status.currentHealth,
                                                            VehicleActor::GetVehicleMaxHP());
}

void DrivingActor::RepairVehicle(float amount)
{
    if (!HasVehicle())
        return;
    VehicleActor::RepairVehicle(amount / trip.strength);
    ReportHealth();
}

// Damage

void DrivingActor::Hit(const HitParams& hitParams)
{
    if (!IsContainsParentId(hitParams.ownerId) || hitParams.otherId == playerManager->GetPlayerID())
        return;
    ShowSparks(hitParams);
    DamageVehicle(hitParams.damage, true);
}

void DrivingActor::ShowSparks(const HitParams& hit)
{
    if (hit.damageType != DamageType::Bullet)
        return;
    sparks.Set(hit.hitPos, -hit.hitDir);
    vfxManager->EmitEffect(sparks);
}

void DrivingActor::HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType,
                                 const Vector3& closestPoint)
{
    Hit(VoidZoneHit(targetID, zoneOwnerID, damage, damageType, closestPoint));
}

void DrivingActor::ApplyJumperForce(int id, const Vector3& force)
{
    if (IsContainsParentId(id))
        vehicle.body->GetRigidBody().AddForce(force, ForceMode::VelocityChange);
}

void DrivingActor::DamageVehicle(float damage, bool dontDie)
{
    if (!HasVehicle() || dontDieManager->IsGodMode())
        return;
    const auto decline = [this, damage, id = vehicle.status->vehicleID]
    {
        if (IsContainsParentId(id))
            DamageVehicle(damage, false);
    };
    const float loss = damage / trip.strength;
    if (dontDie && !trip.isPlayerDead && !vehicle.status->CanBear(loss) && dontDieManager->TrySaveVehicle(decline))
        return;
    const bool isEnd = vehicle.status->TakeDamage(loss);
    ReportHealth();
    if (isEnd)
        DestroyVehicle();
}

// The player burns with it.
void DrivingActor::DestroyVehicle()
{
    DetachPlayer();
    StopSounds();
    trip.isDestroyed = true;
    SceneObject& wreck = destroyedVehiclesManager->DestroyVehicle(TakeRecord());
    trip.root = &wreck;
    cameraManager->SetFollowTarget(&wreck, false);
    playerManager->GetPlayerTransform().SetParent(&wreck);
    playerManager->CallDie();
    if (playerManager->IsAlive()) // a quest protects him
        Leave(*ragdollPlayerActor);
}

// Crashes

float DrivingActor::ImpactSpeed(const Collision& collision)
{
    Vector3 normal;
    for (const ContactPoint& contact : collision.contacts)
        normal += contact.normal;
    return Dot(normal.Normalised(), collision.relativeVelocity);
}

void DrivingActor::CollisionEnter(int ownerID, int otherID, const Collision& collision)
{
    if (!IsContainsParentId(ownerID) || collision.contacts.empty())
        return;
    crashEffects.Show(otherID, collision, *vfxManager, *soundManager);
    ReportRamming(otherID);
    const float speed = crashEffects.CountSpeed(otherID, ImpactSpeed(collision));
    if (speed > DrivingMinSpeedForDamage)
        DamageVehicle(speed * DamagePerSpeed, true);
}

void DrivingActor::ReportRamming(int otherID)
{
    const auto* policemen = dynamic_cast<const IPolicemanHolder*>(static_cast<const ITrafficManager*>(trafficManager));
    if (Time::Now() - trip.lastRammingTime <= CollisionCooldown || !policemen || !policemen->IsIDPoliceman(otherID))
        return;
    policeManager->PlayerCreateCriminal(Criminal::KnockCarOnCar, otherID, GetPlayerPosition());
    trip.lastRammingTime = Time::Now();
}

void DrivingActor::ReportGettingOut()
{
    const Vector3 place = playerManager->GetPlayerTransform().Position();
    questManager->GetActionReceiver().PlayerGetOutVehicleQuestAction(place);
}

// Death

void DrivingActor::PlayerHit(float, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir)
{
    if (damageType != DamageType::Blunt && damageType != DamageType::Bullet)
        return;
    soundManager->Play(damageType == DamageType::Blunt ? "Hit/Melee/Body" : "Hit/Bullet/Body", hitPos, 1.0f);
    Bleed(hitPos, hitDir);
}

void DrivingActor::PlayerDie()
{
    trip.isPlayerDead = true;
    trip.deadTime = 0.0f;
    playerManager->GetCurrentPlayerPresenter().GetAnimator().SetTrigger(dieHash);
}

bool DrivingActor::ProcessDeath()
{
    trip.deadTime += Time::Delta();
    const float delay = trip.info->ragdollDelayAfterDeathInVehicle;
    const bool stands = HasVehicle() && GetPlayerVelocity().Length() < SpeedToFallOff;
    if (delay <= 0.0f || trip.deadTime <= delay || stands) // stays in the seat
        return false;
    Leave(*ragdollPlayerActor);
    return true;
}

void DrivingActor::PlayerResurrect()
{
    Leave(*defaultPlayerActor);
}
