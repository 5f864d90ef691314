#include "Mission/Vehicle/VehicleActor.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Maths/Scalar.h"
#include "Engine/Navigation/NavAgent.h"
#include "Engine/Objects/ErrorBoundary.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Actor/DefaultActor/IDefaultPlayerActor.h"
#include "Mission/Actor/ICurrentActorProcessor.h"
#include "Mission/Actor/RagdollActor/IRagdollPlayerActor.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/FakeShadow/IFakeShadowManager.h"
#include "Mission/Player/ComplexPlayerPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/SpecialVehicle/ISpecialVehicleManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/Car/CarExitObstacleChecker.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"
#include "Mission/Vehicle/StatusEffectHelpers/VehicleStatusEffects.h"
#include "Mission/Vehicle/Tank/TankStatus.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/Vehicle/VehicleUtils.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

constexpr const char* VehicleActorNoEffect = "None";
constexpr float HipsBesideDoor = 1.0f; // metres above the ground

VehicleActor::VehicleActor() = default;
VehicleActor::~VehicleActor() = default;

// The vehicle changes hands

PlayersVehicle VehicleActor::MakeBody(std::shared_ptr<VehicleStatus> status, const SceneObject& presenter)
{
    const VehicleInfo& info = *status->info;
    auto& body = poolManager->GetFromPool<IPhysicsVehiclePresenter>(presenter);
    status->SetUpView(*context, body, *info.model);
    if (const auto* car = dynamic_cast<const ICarPresenter*>(&body))
        car->GetCarVehicle()->SetupVehicle(&body.GetRigidBody()); // its wheels stand here now
    return {std::move(status), &body};
}

void VehicleActor::TakeVehicle(const PlayersVehicle& newVehicle)
{
    vehicle = newVehicle;
    const auto* car = dynamic_cast<const ICarPresenter*>(vehicle.body);
    drive = car ? car->GetCarVehicle() : nullptr;
    ShowDamage();
}

PlayersVehicle VehicleActor::GiveVehicle()
{
    HideDamage();
    drive = nullptr;
    return std::exchange(vehicle, {});
}

std::shared_ptr<VehicleStatus> VehicleActor::TakeRecord()
{
    const PlayersVehicle given = GiveVehicle();
    given.status->SaveData(*given.body);
    given.status->playerLeftTime = Time::Now();
    poolManager->ReturnToPool(&given.body->GetRootGameObject());
    return given.status;
}

void VehicleActor::ReturnVehicle(IVehicleManager* owner)
{
    if (!HasVehicle())
        return;
    const std::shared_ptr<VehicleStatus> status = TakeRecord();
    const bool isCar = dynamic_cast<CarStatus*>(status.get()) && !dynamic_cast<TankStatus*>(status.get());
    if (!owner && !isCar)
        owner = context->FindBean<ISpecialVehicleManager>();
    // The player must get on without it, also when its owner can't take it, as for want of its driver's behaviour.
    Guarded(*this, "ReturnVehicle", [&] { (owner ? *owner : *trafficManager).AddVehicleControl(status); });
}

SceneObject& VehicleActor::VehicleRoot() const
{
    return vehicle.body->GetRootGameObject();
}

const VehicleInfo& VehicleActor::Info() const
{
    return *vehicle.status->info;
}

VehicleSit& VehicleActor::Seat(int index) const
{
    const std::span<VehicleSit> seats = vehicle.body->GetSeats();
    return seats[std::min<size_t>(index, seats.size() - 1)];
}

// What it shows and does

void VehicleActor::DrawShadow()
{
    if (HasVehicle())
        fakeShadowManager->DrawShadow(vehicle.status->vehicleID, FakeShadowRuntimeData(VehicleRoot()),
                                      vehicle.body->GetFakeShadowSettings());
}

void VehicleActor::ShowDamage()
{
    if (HasVehicle())
        VehicleUtils::ProcessDamageEffect(*vehicle.status, damageEffect, *vfxManager,
                                          vehicle.body->GetDamageParticlePoint());
}

void VehicleActor::HideDamage()
{
    if (damageEffect.Type() == VehicleActorNoEffect)
        return;
    vfxManager->StopEffect(damageEffect);
    damageEffect.Set(VehicleActorNoEffect);
}

void VehicleActor::StandOnBrake(bool holds)
{
    if (!drive)
        return;
    if (holds)
        drive->SetAccel(0.0f, true);
    drive->SetSteer(0.0f);
    drive->FixedUpdateProcess();
}

void VehicleActor::LookAtVehicle(std::string_view cameraMode, bool interpolate)
{
    const Vector3& size = Info().vehicleDimensions;
    cameraManager->SetFollowTarget(&VehicleRoot(), false);
    cameraManager->SetMode(cameraMode, Info().GetName(), interpolate);
    cameraManager->SetFollowTargetBounds(Vector3::Up * (size.y * 0.5f), size);
}

void VehicleActor::HoldPlayer(std::span<Collider* const> colliders)
{
    auto& player = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
    player.GetAnimator().SetRootMotion(false);
    player.GetRigidbody()->SetKinematic(true);
    player.GetNavMeshAgent()->SetEnabled(false);
    for (Collider* collider : colliders)
        collider->SetEnabled(false);
}

Vector3 VehicleActor::OnTheWayToWheel(int door, const Vector3& beside, float way) const
{
    const Vector3 fromSeatToSeat = Seat(0).sitPosition->Position() - Seat(door).sitPosition->Position();
    return Seat(door).OnTheWay(beside, VehicleRoot().Up(), legLenght, way) +
           fromSeatToSeat * SmoothStep(0.0f, 1.0f, way * 2.0f - 1.0f);
}

void VehicleActor::SeatPlayer()
{
    IPlayerPresenter& player = playerManager->GetCurrentPlayerPresenter();
    const SceneObject& seat = *vehicle.body->GetSeats().front().sitPosition;
    player.GetTransform().SetParent(&VehicleRoot(), false);
    player.GetTransform().SetPose(seat.Position(), seat.Rotation());
    if (Info().inVehiclePlayerAnimator)
        player.SetAnimatorController(*Info().inVehiclePlayerAnimator);
}

void VehicleActor::DetachPlayer()
{
    playerManager->GetPlayerTransform().SetParent(nullptr);
}

Vector3 VehicleActor::GetHips() const
{
    Vector3 position;
    Quaternion rotation;
    playerManager->GetCurrentPlayerPresenter().GetBodyPartPosRot(HumanBone::Hips, position, rotation);
    return position;
}

void VehicleActor::PutHips(const Vector3& place)
{
    SceneObject& player = playerManager->GetPlayerTransform();
    player.SetPosition(player.Position() + place - GetHips());
}

void VehicleActor::PutHipsOutside(const CarExitObstacleChecker& doors, int door)
{
    if (!Info().HasTwoWheels())
        PutHips(doors.GetPlaceBeforeObstacle(doors.GetDoor(door).position + VehicleRoot().Up() * HipsBesideDoor));
}

void VehicleActor::PlayerHit(float, DamageType damageType, const Vector3& hitPos, const Vector3& hitDir)
{
    if (damageType == DamageType::Bullet)
        Bleed(hitPos, hitDir);
}

// Answers

Vector3 VehicleActor::GetPlayerVelocity() const
{
    return HasVehicle() ? vehicle.body->GetRigidBody().Velocity() : Vector3::Zero;
}

bool VehicleActor::IsContainsParentId(int id) const
{
    return HasVehicle() && vehicle.status->vehicleID == id;
}

bool VehicleActor::IsVehicleAlive() const
{
    return vehicle.status && !vehicle.status->isDead;
}

float VehicleActor::GetVehicleHP() const
{
    return vehicle.status ? vehicle.status->currentHealth : 0.0f;
}

float VehicleActor::GetVehicleMaxHP() const
{
    return vehicle.status ? static_cast<float>(vehicle.status->info->defaultHealth) : 0.0f;
}

void VehicleActor::RepairVehicle(float amount)
{
    if (!vehicle.status)
        return;
    const float full = VehicleActor::GetVehicleMaxHP(); // as the record counts, without the driver's skill
    vehicle.status->currentHealth = std::clamp(vehicle.status->currentHealth + amount, 0.0f, full);
    ShowDamage();
}

void VehicleActor::SetCarRemovableInactiveSector(int idCar, bool removableInactiveSector)
{
    if (vehicle.status && vehicle.status->vehicleID == idCar)
        vehicle.status->removableInactiveSector = removableInactiveSector;
}

void VehicleActor::UpdateStatusEffect(const StatusEffectStuff& stuff)
{
    if (IsContainsParentId(stuff.targetID))
        VehicleStatusEffects::Update(stuff, *vehicle.body, *vehicle.status, *vfxManager);
}

void VehicleActor::RemoveStatusEffect(const StatusEffectStuff& stuff)
{
    if (IsContainsParentId(stuff.targetID))
        VehicleStatusEffects::Remove(stuff, *vehicle.body, *vehicle.status, *vfxManager);
}

bool VehicleActor::IsIgnoreStatusEffect(int id, std::string_view effectType) const
{
    return !IsContainsParentId(id) || vehicle.status->info->IgnoreStatusEffect(effectType);
}
