/*
 * Keeps the freely driven cars from arrival to departure. A status comes in through SpawnSmartCar
 * or AddVehicleControl, gets a pooled body, a crew and a driver, and is then run by PhysicsStep
 * and Frame. It leaves through RemoveVehicleControl, to the traffic when nobody needs it or to the
 * destroyed vehicles when its health is used up. The status is what survives such a move, while
 * the container around it does not, so code that removes a car copies its id first. Public calls
 * look the car up by id, and most of them quietly do nothing when it is not here.
 */
#include "Mission/SmartCars/SmartCarManager.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Log/Log.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/FakeShadow/IFakeShadowManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/NPC/TransportNPCPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/EngineSounds.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"
#include "Mission/Vehicle/NewVehicle.h"
#include "Mission/Vehicle/StatusEffectHelpers/VehicleStatusEffects.h"
#include "Mission/Vehicle/VehicleBalloon.h"
#include "Mission/Vehicle/VehicleUtils.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

static const ComponentClass<SmartCarManager> componentClass{"SmartCarManager", Singleton};

void SmartCarManager::Describe(Fields& fields)
{
    Required(fields)("complexCarPresenterPrefab", complexCarPresenterPrefab)("npcPresenterPrefab", npcPresenterPrefab);
    drivers.Describe(fields);
}

// Coming and going

int SmartCarManager::SpawnSmartCar(std::string_view carName, const std::vector<std::string>& npcNames,
                                   const Vector3& position, const Quaternion& rotation, float overrideSpeedLimit)
{
    // An empty name is a plain refusal without a warning, unlike an unknown car or crew below.
    if (carName.empty())
        return -1;
    const auto* info = databaseManager->FindInfo<CarInfo>(carName);
    const auto status = std::make_shared<CarStatus>();
    // The order matters: the crew is looked up only once the car is known, and Fill dereferences
    // info after this check.
    if (!info || !NewVehicle::AddCrew(*status, npcNames, *databaseManager, *runtimeGeneratorID))
    {
        Log::Warning("There is no car '{}' with such a crew.", carName);
        return -1;
    }
    NewVehicle::Fill(*status, *info, position, rotation, *databaseManager, *runtimeGeneratorID, random);
    // Must be set before AddVehicleControl, since TakeWheel and SetBehaviour read it while the car
    // is being set up.
    status->overrideSpeedLimit = overrideSpeedLimit;
    const int id = status->vehicleID;
    AddVehicleControl(status);
    return id;
}

void SmartCarManager::AddVehicleControl(std::shared_ptr<VehicleStatus> status)
{
    // A null status fails this cast as well and is refused in the same way.
    if (!dynamic_cast<CarStatus*>(status.get()))
        throw std::invalid_argument("Only what drives on the ground can have an AI driver.");
    // The container is a CarContainer because MakeCar built it, which makes the static cast valid.
    auto& car = static_cast<CarContainer&>(vehicles.Add(MakeCar(std::move(status))));
    // Seats are filled before ChooseBehaviour, which looks at seat 0 to tell whether somebody
    // drives.
    car.crew.Seat(*context, *npcPresenterPrefab, *car.status, *car.presenter);
    // A status that comes from another owner may bring its balloon along. The body is new, so the
    // balloon has to be tied to it again.
    if (car.status->aerostatController)
        VehicleBalloon::AttachAgain(*car.status, *car.presenter, *aerostatManager, *this);
    ShowDamage(car);
    drivers.ChooseBehaviour(car);
}

std::unique_ptr<CarContainer> SmartCarManager::MakeCar(std::shared_ptr<VehicleStatus> status)
{
    // Built in order of need: the body first, then the view and the engine sound that hang on it,
    // then the status, and the driver last, because TakeWheel reads both presenter and status.
    auto car = std::make_unique<CarContainer>();
    const auto& info = dynamic_cast<const CarInfo&>(*status->info);
    car->presenter = &poolManager->GetFromPool<IComplexCarPresenter>(*complexCarPresenterPrefab);
    // The same object twice: the base class works through view, the car code through presenter.
    car->view = car->presenter;
    status->SetUpView(*context, *car->presenter, *info.model);
    status->engineSoundID = TrafficUtils::PlayEngineSound(
        *soundManager, info.trafficEngineSound, car->presenter->GetRootGameObject(), status->lastVelocity.Length());
    // The parameter is empty from here on. The info reference stays valid, as the car now holds
    // the status.
    car->status = std::move(status);
    drivers.TakeWheel(*car);
    return car;
}

void SmartCarManager::BeforeRemoval(HeldVehicle& vehicle)
{
    // The status lives on with its next owner, so a pause from a recent pull must not go with it.
    vehicle.status->dragStopTime = 0.0;
    // Just the bodies of the crew go back. Their records stay in the status, so the same people
    // can be seated again elsewhere.
    static_cast<CarContainer&>(vehicle).crew.ReturnToPool(*poolManager);
}

void SmartCarManager::SetCarRemovableInactiveSector(int idCar, bool removableInactiveSector)
{
    if (CarContainer* car = Find(idCar))
        car->status->removableInactiveSector = removableInactiveSector;
}

// Behaviour

void SmartCarManager::SetCarBehaviour(int idCar, CarBehaviourType behaviourType)
{
    if (CarContainer* car = Find(idCar))
        drivers.SetBehaviour(*car, behaviourType);
}

void SmartCarManager::SetSpeedLimit(int idCar, float speedLimit)
{
    CarContainer* car = Find(idCar);
    if (!car)
        return;
    // Kept in the status too, so that a later SetBehaviour does not fall back to the limit of the
    // new behaviour. After a call with 15, switching behaviour still gives 15.
    car->status->overrideSpeedLimit = speedLimit;
    car->autopilot->SetSpeedLimit(speedLimit);
}

// Each physics step.
void SmartCarManager::PhysicsStep()
{
    for (CarContainer& car : Cars())
        drivers.Drive(car);
}

// Each frame. Drivers may give their own car away.
void SmartCarManager::Frame()
{
    // The flag starts false, so the first frame just flips it and the second one looks for a car
    // to give back.
    looksForUnneeded = !looksForUnneeded;
    if (!looksForUnneeded)
        GiveBackOneCar();
    // Starts after GiveBackOneCar has finished, so that removal does not disturb this loop.
    for (CarContainer& car : Cars())
        UpdateCar(car);
}

void SmartCarManager::UpdateCar(CarContainer& car)
{
    // Wrecked or not, the car keeps its shadow; what follows is for cars that are not dead.
    fakeShadowManager->DrawShadow(car.status->vehicleID, FakeShadowRuntimeData(car.presenter->GetRootGameObject()),
                                  car.presenter->GetFakeShadowSettings());
    if (car.status->isDead)
        return;
    car.behaviourController->ProcessActions();
    // An action may have removed the car from the manager. Its transitions would then work on a
    // car that has no place here.
    if (!car.isRemoved)
        car.behaviourController->ProcessTransitions();
}

// The traffic parks those that nobody drives any more, and forgets those that are far away.
void SmartCarManager::GiveBackOneCar()
{
    for (const CarContainer& car : Cars())
        if (IsUnneeded(car))
        {
            // Copied because the removal ends the life of the container that car refers to.
            const int id = car.ID();
            trafficManager->AddVehicleControl(RemoveVehicleControl(id));
            // Leaves at once: the loop must not go on after a removal. This also limits the work
            // to one car a call.
            return questManager->GetActionReceiver().VehicleRemoveFromInactiveSector(id);
        }
}

bool SmartCarManager::IsUnneeded(const CarContainer& car) const
{
    const VehicleStatus& status = *car.status;
    if (!status.removableInactiveSector)
        return false;
    // Out of the active sector the crew does not matter, just whether the car can be seen.
    if (!sectorManager->IsInActiveSector(car.presenter->GetPosition()))
        return !trafficManager->IsInSight(car.presenter->GetPosition(), car.presenter->ForwardDir());
    // Seat 0 counts by a living driver, the other seats by anybody sitting there. A car with just
    // a dead driver is unneeded, but one passenger in seat 1 keeps it.
    bool hasCrew = status.HasLivingDriver();
    for (int seat = 1; seat < car.crew.SeatCount(); ++seat)
        hasCrew |= car.crew.At(seat) != nullptr;
    return !hasCrew && !status.isDead;
}

// Questions

SmartCarManager::Passenger SmartCarManager::FindPassenger(int npcID) const
{
    // Searches the records and not the seated bodies, skipping seats without a person. The seat
    // number is the index in npcStatus, which callers also use for crew.At.
    for (CarContainer& car : Cars())
        for (size_t seat = 0; seat < car.status->npcStatus.size(); ++seat)
            if (const auto& person = car.status->npcStatus[seat]; person && person->npcID == npcID)
                return {&car, static_cast<int>(seat)};
    // The default result has a null car, and that is what callers test.
    return {};
}

bool SmartCarManager::IsContainsChildId(int id) const
{
    return FindPassenger(id).car;
}

bool SmartCarManager::GetChildrensIds(int id, std::vector<int>& ids) const
{
    ids.clear();
    // False covers two cases: the car is not here, or nobody is on record in it.
    if (const CarContainer* car = Find(id))
        for (const auto& person : car->status->npcStatus)
            if (person)
                ids.push_back(person->npcID);
    return !ids.empty();
}

int SmartCarManager::GetNpcCount() const
{
    int count = 0;
    for (const CarContainer& car : Cars())
        for (int seat = 0; seat < car.crew.SeatCount(); ++seat)
            if (car.crew.At(seat) && car.status->info->prototype != VehiclePrototype::Tank)
                ++count;
    return count;
}

// Not while the crew is getting out.
bool SmartCarManager::IsPlayerCanGetInVehicle(int id) const
{
    constexpr float crewIsOut = 2.0f; // seconds
    const CarContainer* car = Find(id);
    // A negative progress means that nobody is getting out. So -1 and 2.0 let the player in, as
    // far as the base class agrees, while 0.5 does not.
    return car && (car->ejectProgress < 0.0f || car->ejectProgress >= crewIsOut) &&
           BalloonVehicleHolder::IsPlayerCanGetInVehicle(id);
}

void SmartCarManager::GetAlivePolicemansPositions(std::vector<Policeman>& positions) const
{
    positions.clear();
    for (const CarContainer& car : Cars())
        VehicleUtils::FillPolicemansPositionsFromVehicle(positions, *car.presenter, *car.status);
}

bool SmartCarManager::IsIDPoliceman(int id) const
{
    // Takes the id of a car, not of a person. One policeman on record is enough.
    const CarContainer* car = Find(id);
    return car && std::ranges::any_of(car->status->npcStatus, [](const auto& person)
                                      { return person && person->npcInfo->fraction == FractionType::Police; });
}

// Hits

void SmartCarManager::Hit(const HitParams& hitParams)
{
    CarContainer* found = Find(hitParams.ownerId);
    if (!found)
        return;
    CarContainer& car = *found;
    // A collision strikes the car as a whole; other damage is first tried against the people in
    // it.
    const int struckSeat =
        hitParams.damageType != DamageType::Collision ? crews.StruckSeat(car, hitParams) : SmartCarCrews::Nobody;
    const bool isBullet = hitParams.damageType == DamageType::Bullet;
    if (isBullet)
        EmitEffect(struckSeat == SmartCarCrews::Nobody ? "Hit/Sparks" : "Hit/Blood", hitParams);
    // Everybody on record learns who attacked, whether or not the blow struck them.
    for (const auto& person : car.status->npcStatus)
        if (person)
            person->AttackedByID(hitParams.otherId);
    const bool isPersonHit = struckSeat != SmartCarCrews::Nobody;
    if (isPersonHit)
        crews.Damage(car, struckSeat, hitParams);

    // Whoever is struck shields the car. A bullet of 50 into the driver costs the car 0, yet the
    // hit is still reported with 50 below. True means that the car has to be destroyed.
    if (Damage(car, isPersonHit ? 0.0f : hitParams.damage))
        DestroyCar(car, hitParams.otherId);
    else
        deeds.VehicleWasHit(hitParams.otherId, hitParams.damage, hitParams.ownerId);
}

bool SmartCarManager::IsHitTargetLivelyAndNotDead(int targetID, const Vector3&, const Vector3&) const
{
    const CarContainer* car = Find(targetID);
    // Goes by the car alone; where the shot lands makes no difference.
    return car && !car->status->isDead;
}

void SmartCarManager::EmitEffect(std::string_view type, const HitParams& hitParams)
{
    hitEffect.Set(type);
    // The direction is turned round so that the sparks or the blood fly back towards where the
    // blow came from.
    hitEffect.Set(hitParams.hitPos, -hitParams.hitDir);
    vfxManager->EmitEffect(hitEffect);
}

// Crashes and explosions

// Only the player can destroy a car by driving into it. Others leave that to the next hit.
void SmartCarManager::CollisionEnter(int ownerID, int otherID, const Collision& collision)
{
    CarContainer* car = Find(ownerID);
    if (!car)
        return;
    // Comes before the damage, while the car is sure to be here still.
    if (VehicleUtils::NeedDropToRagdoll(collision, *car->status->info, *car->presenter))
        crews.ThrowOut(*car);
    // Impulse over mass is the change of speed, so a heavy car suffers less from the same crash.
    // An impulse of 6000 on a mass of 1200 makes 5 damage.
    const float damage = collision.impulse.Length() / car->presenter->GetRigidBody().Mass();
    // Damage stands first so that it is applied whoever the other side is.
    if (Damage(*car, damage) && playerManager->IsCarIDPlayer(otherID))
        DestroyCar(*car, otherID);
}

void SmartCarManager::Explode(int id, int initiatorID, const Vector3&, const Vector3& explosionDirection, float damage,
                              DamageType, float force, ForceMode applyForceMode)
{
    CarContainer* car = Find(id);
    // Unlike the other calls, an explosion at an unknown id is an error and throws.
    if (!car)
        throw std::runtime_error(fmt::format("Can not find traffic car for id '{}!", id));
    if (Damage(*car, damage))
        DestroyCar(*car, initiatorID);
    else
        car->presenter->GetRigidBody().AddForce(
            explosionDirection * force * car->status->info->explosionForceMultiplier, applyForceMode);
}

void SmartCarManager::DestroyCar(CarContainer& car, int attackerID)
{
    // Those who are told of the wreck still need the car, so the removal comes last. After it, car
    // must not be used, here or by the caller.
    const int id = car.status->vehicleID;
    deeds.VehicleWasDestroyed(attackerID, id, *car.status->info);
    crews.TellOfWreck(car, attackerID);
    VehicleBalloon::Burst(*car.status, *aerostatManager);
    statusEffectManager->RemoveAllTargetStatusEffects(id); // while the car can still be told
    destroyedVehiclesManager->DestroyVehicle(RemoveVehicleControl(id));
}

// Pushes and grabs

void SmartCarManager::Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir)
{
    BalloonVehicleHolder::Kick(id, damage, force, kickPos, kickDir);
    // Has to be asked anew, because a hard kick turns the car into a wreck and Find then gives
    // null.
    if (CarContainer* car = Find(id); car && car->status->info->prototype == VehiclePrototype::Moto)
        crews.ThrowOut(*car);
}

void SmartCarManager::Push(Rigidbody& body, float force, const Vector3& point, const Vector3& direction)
{
    VehicleUtils::KickVehicle(body, force, point, direction);
}

void SmartCarManager::ApplyJumperForce(int id, const Vector3& force)
{
    if (CarContainer* car = Find(id))
        car->presenter->GetRigidBody().AddForce(force, ForceMode::VelocityChange);
}

SceneObject* SmartCarManager::Drag(int id, const Vector3& direction, float force)
{
    constexpr double DragTime = 2.0; // seconds without driving
    CarContainer* car = Find(id);
    if (!car)
        return nullptr;
    car->presenter->GetRigidBody().AddForce(direction * force, ForceMode::VelocityChange);
    // Read by SmartCarDrivers::Drive, which gives the autopilot leave to drive again once this
    // time is reached.
    car->status->dragStopTime = Time::Now() + DragTime;
    return &car->presenter->GetRootGameObject();
}

void SmartCarManager::Grab(int id, const Vector3& velocity)
{
    CarContainer* car = Find(id);
    if (!car)
        return;
    car->status->isTelekinesisActive = true;
    // Cars with invulnerable NPCs are moved all the same, but their drivers keep to their
    // behaviour.
    if (!car->status->info->invulnerableNPC)
        drivers.SetBehaviour(*car, CarBehaviourType::Aerostat);
    Rigidbody& body = car->presenter->GetRigidBody();
    body.SetDetection(CollisionDetection::ContinuousDynamic);
    body.SetVelocity(velocity);
}

void SmartCarManager::GrabEnd(int id)
{
    CarContainer* car = Find(id);
    if (!car)
        return;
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
    // Nothing is changed or reported unless there is a car that can be lifted.
    if (!car || !VehicleBalloon::CanLift(*car->status))
        return;
    BalloonVehicleHolder::AttachAerostat(targetID, worldAttachPoint);
    car->presenter->SetMaxDepenetrationVelocity(maxDepenetrationVelocity);
    drivers.SetBehaviour(*car, CarBehaviourType::Aerostat);
    questManager->GetActionReceiver().VehicleWasAttachAerostat(targetID);
}

void SmartCarManager::BlowBallon(int attachedObjectId)
{
    if (!BalloonOf(attachedObjectId))
        return;
    // Undoes the cap that AttachAerostat set, while the balloon is still known to be there.
    Find(attachedObjectId)->presenter->ResetMaxDepenetrationVelocity();
    BalloonVehicleHolder::BlowBallon(attachedObjectId);
    questManager->GetActionReceiver().VehicleWasDetachAerostat(attachedObjectId);
}

// Status effects

void SmartCarManager::UpdateStatusEffect(const StatusEffectStuff& stuff)
{
    if (CarContainer* car = Find(stuff.targetID))
        return VehicleStatusEffects::Update(stuff, *car->presenter, *car->status, *vfxManager);
    // When the person has no body in the seat, the effect is not shown or recorded.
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
    return !car || car->status->info->IgnoreStatusEffect(effectType);
}
