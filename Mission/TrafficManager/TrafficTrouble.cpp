// What players and others do to cars of TrafficManager, and who gets into them.
#include "Bindero/Core/BinderoContext.h"
#include "Common/FactManager/IFactManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/NPC/TransportNPCPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/TrafficManager/TrafficManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"
#include "Mission/Vehicle/StatusEffectHelpers/VehicleStatusEffects.h"
#include "Mission/Vehicle/VehicleBalloon.h"
#include "Mission/Vehicle/VehicleUtils.h"

#include <algorithm>

constexpr float RopeForce = 0.5f; // of the rope's pull

// To the AI drivers.
void TrafficManager::HandOver(int id)
{
    smartCarManager->AddVehicleControl(RemoveVehicleControl(id));
}

void TrafficManager::PrepareForPhysics(TrafficCar& car)
{
    if (car.state == TrafficCar::State::Simple)
        ConvertCarTo(car, TrafficCar::State::Physics);
    AbortPutInCar(car);
}

void TrafficManager::AbortPutInCar(TrafficCar& car)
{
    if (car.preparedForBoarding)
        npcManager->AbortPutInCar(car.ID());
    CancelBoarding(car.ID());
}

void TrafficManager::CancelBoarding(int carId)
{
    if (TrafficCar* car = Find(carId))
        car->preparedForBoarding = car->boarding = false;
}

// Damage

void TrafficManager::Hit(const HitParams& hitParams)
{
    TrafficCar* car = Find(hitParams.ownerId);
    if (!car)
        return;
    if (!car->parking)
        return SimpleEntityOwner::Hit(hitParams);

    Damage(*car, hitParams.damage);
    AbortPutInCar(*car);
    if (hitParams.damageType == DamageType::Bullet)
    {
        hitVFXParams.Set("Hit/Sparks");
        hitVFXParams.Set(hitParams.hitPos, -hitParams.hitDir);
        vfxManager->EmitEffect(hitVFXParams);
    }
    if (car->status->currentHealth <= 0.0f && !car->status->isDead)
        Destroy(*car, hitParams.otherId);
    else
        deeds.VehicleWasHit(hitParams.otherId, hitParams.damage, hitParams.ownerId);
}

void TrafficManager::Damage(TrafficCar& car, float damage)
{
    if (!car.Info().invulnerable)
        car.status->currentHealth -= damage;
    ShowDamage(car);
}

void TrafficManager::Destroy(TrafficCar& car, int attackerID)
{
    const int id = car.ID();
    TrafficManagerContainer fact(id);
    fact.isPlayerKill = deeds.IsHis(attackerID);
    fact.isCopVehicle = fact.isPlayerKill && car.Info().preferedBehaviourType == CarBehaviourType::PoliceCar;
    deeds.VehicleWasDestroyed(attackerID, id, car.Info());
    statusEffectManager->RemoveAllTargetStatusEffects(id); // while somebody still owns the car
    destroyedVehiclesManager->DestroyVehicle(RemoveVehicleControl(id));
    factManager->SendEvent(fact);
}

bool TrafficManager::IsHitTargetLivelyAndNotDead(int targetID, const Vector3&, const Vector3&) const
{
    const TrafficCar* car = Find(targetID);
    return car && !car->status->isDead;
}

void TrafficManager::Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection,
                             float damage, DamageType damageType, float force, ForceMode forceMode)
{
    TrafficCar* car = Find(id);
    if (!car)
        return;
    if (car->status->currentHealth <= damage && !car->Info().invulnerable)
    {
        car->status->currentHealth -= damage;
        return Destroy(*car, initiatorID);
    }
    if (!car->parking)
        return SimpleEntityOwner::Explode(id, initiatorID, closestPoint, explosionDirection, damage, damageType, force,
                                          forceMode);
    Damage(*car, damage);
    PrepareForPhysics(*car);
    car->Body().AddForce(explosionDirection * force, forceMode);
}

void TrafficManager::CollisionEnter(int ownerID, int otherID, const Collision& collision)
{
    TrafficCar* car = Find(ownerID);
    if (!car)
        return;
    if (VehicleUtils::NeedDropToRagdoll(collision, car->Info(), car->Presenter()))
        car->crew.AllFallOut(*car->status, *npcManager, *poolManager);
    Damage(*car, collision.impulse.Length() / car->Info().mass);
    if (car->status->currentHealth <= 0.0f && !car->status->isDead)
        return Destroy(*car, otherID);

    car->bumpWaitingTime = 0.0f;
    if (car->state == TrafficCar::State::Physics)
        return;
    // The first contact was as with a wall. From now on both are pushed, at the speeds that they had before.
    const Vector3 velocity = car->Body().Velocity();
    ConvertCarTo(*car, TrafficCar::State::Physics);
    if (collision.body)
        collision.body->SetVelocity(velocity + collision.relativeVelocity);
}

// Pushes and pulls

void TrafficManager::Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir)
{
    TrafficCar* car = Find(id);
    if (!car)
        return;
    if (!car->parking)
        return SimpleEntityOwner::Kick(id, damage, force, kickPos, kickDir);
    Hit(KickHit(id, playerManager->GetPlayerID(), damage, kickPos, kickDir));
    if (!Find(id))
        return;
    PrepareForPhysics(*car);
    VehicleUtils::KickVehicle(car->Body(), force, kickPos, kickDir);
}

void TrafficManager::Grab(int id, const Vector3& velocity)
{
    TrafficCar* car = Find(id);
    if (!car)
        return;
    car->status->isTelekinesisActive = true;
    if (!car->parking)
        return SimpleEntityOwner::Grab(id, velocity);
    PrepareForPhysics(*car);
    car->Body().SetDetection(CollisionDetection::ContinuousDynamic);
    car->Body().SetVelocity(velocity);
}

void TrafficManager::GrabEnd(int id)
{
    const TrafficCar* car = Find(id);
    if (!car)
        return;
    car->status->isTelekinesisActive = false;
    if (car->state == TrafficCar::State::Physics)
        car->Body().SetDetection(CollisionDetection::Discrete);
}

SceneObject* TrafficManager::GetTransformForGrab(int id)
{
    const TrafficCar* car = Find(id);
    return car ? &car->Presenter().GetRootGameObject() : nullptr;
}

SceneObject* TrafficManager::Drag(int id, const Vector3& direction, float force)
{
    TrafficCar* car = Find(id);
    if (!car)
        return nullptr;
    if (!car->parking)
        return SimpleEntityOwner::Drag(id, direction, force);
    PrepareForPhysics(*car);
    car->Body().AddForce(direction * (force * RopeForce), ForceMode::VelocityChange);
    return &car->Presenter().GetRootGameObject();
}

void TrafficManager::ApplyJumperForce(int id, const Vector3& force)
{
    TrafficCar* car = Find(id);
    if (!car)
        return;
    if (!car->parking)
        return SimpleEntityOwner::ApplyJumperForce(id, force);
    PrepareForPhysics(*car);
    car->Body().AddForce(force, ForceMode::VelocityChange);
}

void TrafficManager::IDInBattlefield(int objID, int, bool, const Vector3&, float)
{
    if (const TrafficCar* car = Find(objID); car && !car->parking)
        HandOver(car->ID());
}

// Status effects

void TrafficManager::UpdateStatusEffect(const StatusEffectStuff& stuff)
{
    if (TrafficCar* car = Find(stuff.targetID))
    {
        if (stuff.Type() == StatusEffectType::Dance && car->state == TrafficCar::State::Simple)
            ConvertCarTo(*car, TrafficCar::State::Physics);
        VehicleStatusEffects::Update(stuff, car->Presenter(), *car->status, *vfxManager);
    }
    else if (const TrafficCar* around = FindByCrew(stuff.targetID))
    {
        const int seat = around->crew.SeatOf(stuff.targetID);
        VehicleStatusEffects::UpdateNpc(stuff, *around->crew.At(seat), *around->status->npcStatus[seat]);
    }
}

void TrafficManager::RemoveStatusEffect(const StatusEffectStuff& stuff)
{
    if (const TrafficCar* car = Find(stuff.targetID))
        VehicleStatusEffects::Remove(stuff, car->Presenter(), *car->status, *vfxManager);
    else if (const TrafficCar* around = FindByCrew(stuff.targetID))
    {
        const int seat = around->crew.SeatOf(stuff.targetID);
        VehicleStatusEffects::RemoveNpc(stuff, *around->crew.At(seat), *around->status->npcStatus[seat]);
    }
}

bool TrafficManager::IsIgnoreStatusEffect(int id, std::string_view effectType) const
{
    const TrafficCar* car = Find(id);
    return !car || car->Info().IgnoreStatusEffect(effectType);
}

// Balloons

void TrafficManager::AttachAerostat(int targetID, const Vector3& worldAttachPoint)
{
    TrafficCar* car = Find(targetID);
    if (!car || car->status->aerostatController || car->Info().ignoreAerostat)
        return;
    if (!car->parking && !car->status->npcStatus.empty())
        return SimpleEntityOwner::AttachAerostat(targetID, worldAttachPoint);
    PrepareForPhysics(*car);
    VehicleBalloon::Attach(*car->status, dynamic_cast<IPhysicsVehiclePresenter&>(car->Presenter()), worldAttachPoint,
                           *aerostatManager, *this);
    questManager->GetActionReceiver().VehicleWasAttachAerostat(targetID);
}

void TrafficManager::BlowBallon(int attachedObjectId)
{
    const TrafficCar* car = Find(attachedObjectId);
    if (!car || !car->status->aerostatController)
        return;
    VehicleBalloon::Burst(*car->status, *aerostatManager);
    questManager->GetActionReceiver().VehicleWasDetachAerostat(attachedObjectId);
}

AerostatController* TrafficManager::BalloonOf(int id) const
{
    const TrafficCar* car = Find(id);
    return car ? car->status->aerostatController.get() : nullptr;
}

// Police

void TrafficManager::GetAlivePolicemansPositions(std::vector<Policeman>& positions) const
{
    positions.clear();
    for (const auto& car : managedCars)
        VehicleUtils::FillPolicemansPositionsFromVehicle(positions, car->Presenter(), *car->status);
}

// Both a policeman and his car count as one.
bool TrafficManager::IsIDPoliceman(int id) const
{
    const TrafficCar* car = Find(id);
    if (!car)
        car = FindByCrew(id);
    return car && std::ranges::any_of(car->status->npcStatus, [](const auto& person)
                                      { return person && person->npcInfo->fraction == FractionType::Police; });
}

bool TrafficManager::MakePolicemanActive(int id)
{
    const TrafficCar* car = IsIDPoliceman(id) ? FindByCrew(id) : nullptr;
    if (!car || car->status->isDead || car->status->npcStatus[car->crew.SeatOf(id)]->isDead)
        return false;
    HandOver(car->ID());
    return true;
}

// People who take a parked car

std::vector<int> TrafficManager::GetParkedCarsForBoarding() const
{
    std::vector<int> ids;
    for (const auto& car : managedCars)
        if (car->parking && !car->preparedForBoarding && car->Info().allowedToEnterForPedestrians &&
            car->status->npcStatus.empty() && !questManager->IsIDQuestVehicle(car->ID()))
            ids.push_back(car->ID());
    return ids;
}

AnimatorController* TrafficManager::PrepareCarForBoarding(int carId, std::string_view npcName)
{
    TrafficCar& car = *Find(carId);
    car.preparedForBoarding = true;
    return car.Info().GetInCarNPCAnimator(npcName);
}

void TrafficManager::BoardingInCar(int carId)
{
    Find(carId)->boarding = true;
}

VehicleSit* TrafficManager::SeatOf(int carId, int seat) const
{
    const TrafficCar* car = Find(carId);
    const std::span<VehicleSit> seats = car ? car->Presenter().GetSeats() : std::span<VehicleSit>();
    return seat >= 0 && seat < std::ssize(seats) ? &seats[seat] : nullptr;
}

bool TrafficManager::GetCarDoorState(int carId, int seat) const
{
    const VehicleSit* sit = SeatOf(carId, seat);
    return sit && sit->IsOpen();
}

void TrafficManager::SetCarDoorState(int carId, int seat, bool open)
{
    VehicleSit* sit = SeatOf(carId, seat);
    if (!sit)
        return;
    if (open)
        sit->Open(true);
    else
        sit->Close(true);
}

bool TrafficManager::GetCarDoorOpenParameters(int carId, int seat, Vector3& position, Quaternion& rotation) const
{
    const VehicleSit* sit = SeatOf(carId, seat);
    const SceneObject* door = sit ? sit->openPosition.Get() : nullptr;
    position = door ? door->Position() : Vector3::Zero;
    rotation = door ? door->Rotation() : Quaternion::Identity;
    return door;
}

void TrafficManager::SetNpcAsDriver(int carId, std::shared_ptr<NPCStatus> npcStatus, SceneObject& npcModel)
{
    poolManager->ReturnToPool(&npcModel);
    TrafficCar& car = *Find(carId);
    car.status->npcStatus = {std::move(npcStatus)};
    HandOver(carId);
    smartCarManager->SetCarBehaviour(carId, CarBehaviourType::ReturnToTraffic);
}
