// What else happens to the cars of SmartCarManager: they are kicked, pulled, thrown, lifted, set on fire or frozen.
#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/NPC/TransportNPCPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/SmartCars/SmartCarManager.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/StatusEffectHelpers/VehicleStatusEffects.h"
#include "Mission/Vehicle/VehicleInfo.h"
#include "Mission/Vehicle/VehicleUtils.h"

// Pushes and grabs

void SmartCarManager::Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir)
{
    // The base class deals with the damage and the shove, which can cost the car its place here.
    BalloonVehicleHolder::Kick(id, damage, force, kickPos, kickDir);
    // Looked up after the kick, since a car wrecked by it is no longer found. Riders are thrown
    // off motorbikes alone; other prototypes keep their crew.
    if (CarContainer* car = Find(id); car && car->status->info->prototype == VehiclePrototype::Moto)
        ThrowOutCrew(*car);
}

void SmartCarManager::Push(Rigidbody& body, float force, const Vector3& point, const Vector3& direction)
{
    VehicleUtils::KickVehicle(body, force, point, direction);
}

void SmartCarManager::ApplyJumperForce(int id, const Vector3& force)
{
    // VelocityChange ignores the mass, so a heavy car jumps as high as a light one.
    if (CarContainer* car = Find(id))
        car->presenter->GetRigidBody().AddForce(force, ForceMode::VelocityChange);
}

SceneObject* SmartCarManager::Drag(int id, const Vector3& direction, float force)
{
    constexpr double DragTime = 2.0; // seconds without driving
    CarContainer* car = Find(id);
    // Null tells the caller that there is nothing here to pull.
    if (!car)
        return nullptr;
    car->presenter->GetRigidBody().AddForce(direction * force, ForceMode::VelocityChange);
    // A pull at second 10 keeps the AI from driving until second 12. Another pull at 11 moves that
    // to 13, because the time is overwritten and not added up.
    car->status->dragStopTime = Time::Now() + DragTime;
    return &car->presenter->GetRootGameObject();
}

void SmartCarManager::Grab(int id, const Vector3& velocity)
{
    CarContainer* car = Find(id);
    if (!car)
        return;
    // Set even when the behaviour stays as it is, for the flag records the grab itself and GrabEnd
    // clears it.
    car->status->isTelekinesisActive = true;
    if (!car->status->info->invulnerableNPC)
        SetBehaviour(*car, CarBehaviourType::Aerostat);
    Rigidbody& body = car->presenter->GetRigidBody();
    // Continuous detection keeps a fast body from passing through thin obstacles between two
    // steps.
    body.SetDetection(CollisionDetection::ContinuousDynamic);
    // The velocity replaces the one the car had, so its earlier motion does not add to the throw.
    body.SetVelocity(velocity);
}

void SmartCarManager::GrabEnd(int id)
{
    CarContainer* car = Find(id);
    if (!car)
        return;
    // The behaviour is left alone here; just the flag and the collision detection go back.
    car->status->isTelekinesisActive = false;
    car->presenter->GetRigidBody().SetDetection(CollisionDetection::Discrete);
}

SceneObject* SmartCarManager::GetTransformForGrab(int id)
{
    const CarContainer* car = Find(id);
    return car ? &car->presenter->GetRootGameObject() : nullptr;
}

// Balloons

void SmartCarManager::AttachAerostat(int targetID, const Vector3& worldAttachPoint)
{
    constexpr float maxDepenetrationVelocity = 0.2f; // metres a second
    CarContainer* car = Find(targetID);
    // A second balloon, or one on a car that ignores them, ends here, before the quests hear of
    // it.
    if (!car || car->status->aerostatController || car->status->info->ignoreAerostat)
        return;
    BalloonVehicleHolder::AttachAerostat(targetID, worldAttachPoint);
    // Caps how fast the physics pushes overlapping bodies apart, so that a hanging car is not
    // flung away by a touch.
    car->presenter->SetMaxDepenetrationVelocity(maxDepenetrationVelocity);
    SetBehaviour(*car, CarBehaviourType::Aerostat);
    questManager->GetActionReceiver().VehicleWasAttachAerostat(targetID);
}

void SmartCarManager::BlowBallon(int attachedObjectId)
{
    // The line below dereferences what Find returns, so this check must let through nothing but
    // ids of cars held here.
    if (!BalloonOf(attachedObjectId))
        return;
    Find(attachedObjectId)->presenter->ResetMaxDepenetrationVelocity();
    BalloonVehicleHolder::BlowBallon(attachedObjectId);
    questManager->GetActionReceiver().VehicleWasDetachAerostat(attachedObjectId);
}

// Status effects

void SmartCarManager::UpdateStatusEffect(const StatusEffectStuff& stuff)
{
    // The target may be a car or a person in one. Cars are asked first, and a match ends the call.
    if (CarContainer* car = Find(stuff.targetID))
        return VehicleStatusEffects::Update(stuff, *car->presenter, *car->status, *vfxManager);
    // A person can be on record while nobody sits in the seat, hence the second check. The record
    // itself exists, since FindPassenger matched its ID.
    if (const auto [car, seat] = FindPassenger(stuff.targetID); car && car->crew.At(seat))
        VehicleStatusEffects::UpdateNpc(stuff, *car->crew.At(seat), *car->status->npcStatus[seat]);
}

void SmartCarManager::RemoveStatusEffect(const StatusEffectStuff& stuff)
{
    if (CarContainer* car = Find(stuff.targetID))
        return VehicleStatusEffects::Remove(stuff, *car->presenter, *car->status, *vfxManager);
    if (const auto [car, seat] = FindPassenger(stuff.targetID); car && car->crew.At(seat))
        VehicleStatusEffects::RemoveNpc(stuff, *car->crew.At(seat), *car->status->npcStatus[seat]);
}

bool SmartCarManager::IsIgnoreStatusEffect(int id, std::string_view effectType) const
{
    const CarContainer* car = Find(id);
    // An unknown id counts as ignoring the effect.
    return !car || car->status->info->IgnoreStatusEffect(effectType);
}
