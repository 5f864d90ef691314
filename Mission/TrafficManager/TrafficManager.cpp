#include "Mission/TrafficManager/TrafficManager.h"

#include "Common/FactManager/IFactManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Engine/Physics/Collision.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Battlefield/IBattlefieldManager.h"
#include "Mission/FakeShadow/IFakeShadowManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/NPC/TransportNPCPresenter.h"
#include "Mission/PDOManager/PseudoDynamicObject.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestAction.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"
#include "Mission/Vehicle/StatusEffectHelpers/VehicleStatusEffects.h"
#include "Mission/Vehicle/VehicleBalloon.h"
#include "Mission/Vehicle/VehicleUtils.h"

#include <algorithm>

static const ComponentClass<TrafficManager> componentClass{"TrafficManager", Singleton};

constexpr float RopeForce = 0.5f; // of the rope's pull

void TrafficManager::Describe(Fields& fields)
{
    fleet.Describe(fields);
    driver.Describe(fields);
    spawner.Describe(fields);
}

void TrafficManager::PhysicsStep()
{
    const Vector3 player = playerManager->GetPlayerPosition();
    for (TrafficCar& car : fleet.Cars())
    {
        if (!driver.Drive(car, player))
            GetHelp(car);
        else if (!car.isRemoved)
            fakeShadowManager->DrawShadow(car.ID(), FakeShadowRuntimeData(car.Presenter().GetRootGameObject()),
                                          car.Presenter().GetFakeShadowSettings());
    }
    spawner.PhysicsStep();
}

// Cars change hands

std::shared_ptr<VehicleStatus> TrafficManager::RemoveVehicleControl(int id)
{
    TrafficCar* car = Find(id);
    return car ? fleet.Remove(*car) : nullptr;
}

void TrafficManager::AddVehicleControl(std::shared_ptr<VehicleStatus> status)
{
    const Vector3 position = status->lastWorldPosition;
    const Vector3 forward = status->lastWorldRotation.Forward();
    if (!sectorManager->IsInActiveSector(position) && !IsInSight(position, forward))
        return VehicleBalloon::Burst(*status, *aerostatManager);

    const RoadPoint* start = std::exchange(status->roadPointForReturnToTraffic, nullptr);
    const bool isDriven = status->HasLivingDriver();
    TrafficCar& car = fleet.Add(status, isDriven ? TrafficCar::State::Simple : TrafficCar::State::Physics);
    car.parking = !isDriven;
    if (!isDriven)
    {
        driver.SetOut(car, nullptr);
        if (status->aerostatController)
            VehicleBalloon::AttachAgain(*status, dynamic_cast<IPhysicsVehiclePresenter&>(car.Presenter()),
                                        *aerostatManager, *this);
        return;
    }
    const RoadPoint* lane =
        start ? roads.GetNextPoint(*start, TrafficFleet::Random()) : roads.FindLane(position, forward);
    const bool isAstray = !start && !lane;
    driver.SetOut(car, isAstray ? roads.FindWayBack(position, forward) : lane, isAstray);
    car.velocity = std::min(status->lastVelocity.Length(), car.velocityMax);
    car.heardSpeed = car.velocity;
    fleet.StartEngine(car);
    VehicleBalloon::Burst(*status, *aerostatManager);
}

void TrafficManager::SetCarRemovableInactiveSector(int id, bool removable)
{
    if (const TrafficCar* car = Find(id))
        car->status->removableInactiveSector = removable;
}

void TrafficManager::ClearAreaFromObject(int id, const Vector3& position, float radius)
{
    if (const TrafficCar* car = Find(id))
        VehicleUtils::ClearAreaFromVehicle(position, radius, *car->status, car->Presenter(), *this);
}

bool TrafficManager::ForcedRemoveObjectByID(int id)
{
    const std::shared_ptr<VehicleStatus> removed = RemoveVehicleControl(id);
    if (removed)
        VehicleBalloon::Burst(*removed, *aerostatManager);
    return removed != nullptr;
}

// To the AI drivers.
void TrafficManager::HandOver(int id)
{
    smartCarManager->AddVehicleControl(RemoveVehicleControl(id));
}

// Where the player pushed it aside it is afraid, or cross. Others just look for their way.
void TrafficManager::GetHelp(const TrafficCar& car)
{
    const int id = car.ID();
    const bool minds = car.wasBumpedByPlayer;
    HandOver(id);
    if (!minds)
        smartCarManager->SetCarBehaviour(id, CarBehaviourType::ReturnToTraffic);
}

void TrafficManager::PrepareForPhysics(TrafficCar& car)
{
    if (car.state == TrafficCar::State::Simple)
        fleet.ConvertTo(car, TrafficCar::State::Physics);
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

    const bool isEnd = fleet.Damage(*car, hitParams.damage);
    AbortPutInCar(*car);
    if (hitParams.damageType == DamageType::Bullet)
    {
        hitVFXParams.Set("Hit/Sparks");
        hitVFXParams.Set(hitParams.hitPos, -hitParams.hitDir);
        vfxManager->EmitEffect(hitVFXParams);
    }
    if (isEnd)
        Destroy(*car, hitParams.otherId);
    else
        deeds.VehicleWasHit(hitParams.otherId, hitParams.damage, hitParams.ownerId);
}

void TrafficManager::Destroy(TrafficCar& car, int attackerID)
{
    const int id = car.ID();
    TrafficManagerContainer fact;
    fact.isPlayerKill = playerManager->IsPlayerOrHisCar(attackerID);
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
    if (!car->parking && car->status->CanBear(damage))
        return SimpleEntityOwner::Explode(id, initiatorID, closestPoint, explosionDirection, damage, damageType, force,
                                          forceMode);
    if (fleet.Damage(*car, damage))
        return Destroy(*car, initiatorID);
    PrepareForPhysics(*car);
    car->Body().AddForce(explosionDirection * force, forceMode);
}

// What only lies there, or is already pushed along, doesn't come at the car. Where it was tells that, not the contact:
// what is fast lies deep in the car by then.
static bool IsThrown(const Rigidbody& thing, const Vector3& velocity, const Rigidbody& car)
{
    constexpr float leastSpeed = 3.0f; // metres a second
    const Vector3 before = thing.WorldCentreOfMass() - velocity * (2.0f * Time::Step());
    return Dot(velocity, (car.WorldCentreOfMass() - before).Normalised()) > leastSpeed;
}

// Otherwise the car would carry it along, round the next corner too. It brakes, and the thing slides off ahead.
static void PushAside(Rigidbody& thing, TrafficCar& car)
{
    constexpr float partOfSpeed = 0.4f;
    constexpr float speedAfterwards = 5.0f; // metres a second, at most
    const Vector3 right = car.Presenter().GetRotation().Right();
    const float side = Dot(thing.WorldCentreOfMass() - car.Presenter().GetPosition(), right);
    const float speed = car.Body().Velocity().Length() * partOfSpeed;
    thing.AddForce(right * std::copysign(speed, side), ForceMode::VelocityChange);
    car.velocity = std::min(car.velocity, speedAfterwards);
}

void TrafficManager::CollisionEnter(int ownerID, int otherID, const Collision& collision)
{
    TrafficCar* car = Find(ownerID);
    if (!car)
        return;
    if (VehicleUtils::NeedDropToRagdoll(collision, car->Info(), car->Presenter()))
        car->crew.AllFallOut(*car->status, *npcManager, *poolManager);
    if (fleet.Damage(*car, collision.impulse.Length() / car->Info().mass))
        return Destroy(*car, otherID);

    // Neither a passer-by who walks into a car pushes it out of its lane, nor what lies there.
    const Vector3 velocity = car->Body().Velocity();
    const bool isPlayers = playerManager->IsPlayerOrHisCar(otherID);
    if (!isPlayers && collision.body && collision.body->Yields())
        return;
    const bool drives = !car->parking && car->velocity > 0.0f; // who stands at a light is pushed like a parked car
    if (drives && collision.body && collision.body->Object().Get<PseudoDynamicObject>() &&
        !IsThrown(*collision.body, velocity + collision.relativeVelocity, car->Body()))
        return PushAside(*collision.body, *car);
    car->bumpWaitingTime = 0.0f;
    if (car->state == TrafficCar::State::Physics)
    {
        car->wasBumpedByPlayer |= isPlayers;
        return;
    }
    car->wasBumpedByPlayer = isPlayers;
    // The first contact was as with a wall. From now on both are pushed, at the speeds that they had before.
    fleet.ConvertTo(*car, TrafficCar::State::Physics);
    if (collision.body)
        collision.body->ForgetHits();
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

// No driver minds who walks on a gang's ground.
void TrafficManager::IDInBattlefield(int objID, int bfID, bool, const Vector3&, float)
{
    if (const TrafficCar* car = Find(objID); car && !car->parking && !battlefieldManager->IsOnlyTrespass(bfID))
        HandOver(objID);
}

// Status effects

void TrafficManager::UpdateStatusEffect(const StatusEffectStuff& stuff)
{
    if (TrafficCar* car = Find(stuff.targetID))
    {
        if (stuff.Type() == StatusEffectType::Dance && car->state == TrafficCar::State::Simple)
            fleet.ConvertTo(*car, TrafficCar::State::Physics);
        VehicleStatusEffects::Update(stuff, car->Presenter(), *car->status, *vfxManager);
    }
    else if (const TrafficCar* around = fleet.FindByCrew(stuff.targetID))
    {
        const int seat = around->crew.SeatOf(stuff.targetID);
        VehicleStatusEffects::UpdateNpc(stuff, *around->crew.At(seat), *around->status->npcStatus[seat]);
    }
}

void TrafficManager::RemoveStatusEffect(const StatusEffectStuff& stuff)
{
    if (const TrafficCar* car = Find(stuff.targetID))
        VehicleStatusEffects::Remove(stuff, car->Presenter(), *car->status, *vfxManager);
    else if (const TrafficCar* around = fleet.FindByCrew(stuff.targetID))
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
    if (!car || !VehicleBalloon::CanLift(*car->status))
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
    for (const TrafficCar& car : fleet.Cars())
        VehicleUtils::FillPolicemansPositionsFromVehicle(positions, car.Presenter(), *car.status);
}

// Both a policeman and his car count as one.
bool TrafficManager::IsIDPoliceman(int id) const
{
    const TrafficCar* car = Find(id);
    if (!car)
        car = fleet.FindByCrew(id);
    return car && std::ranges::any_of(car->status->npcStatus, [](const auto& person)
                                      { return person && person->npcInfo->fraction == FractionType::Police; });
}

bool TrafficManager::MakePolicemanActive(int id)
{
    const TrafficCar* car = IsIDPoliceman(id) ? fleet.FindByCrew(id) : nullptr;
    if (!car || car->status->isDead || car->status->npcStatus[car->crew.SeatOf(id)]->isDead)
        return false;
    HandOver(car->ID());
    return true;
}

// People who take a parked car

std::vector<int> TrafficManager::GetParkedCarsForBoarding() const
{
    std::vector<int> ids;
    const auto isNobody = [](const std::shared_ptr<NPCStatus>& person) { return !person; };
    for (const TrafficCar& car : fleet.Cars())
        if (car.parking && !car.preparedForBoarding && car.Info().allowedToEnterForPedestrians &&
            std::ranges::all_of(car.status->npcStatus, isNobody) && !questManager->IsIDQuestVehicle(car.ID()) &&
            !spawner.IsPlayersCar(car))
            ids.push_back(car.ID());
    return ids;
}

int TrafficManager::FindCarInTheWay() const
{
    constexpr double leastTime = 8.0; // seconds
    const std::vector<int> cars = GetParkedCarsForBoarding();
    const auto found = std::ranges::find_if(cars, [&](int id) { return spawner.IsAbandoned(*Find(id), leastTime); });
    return found != cars.end() ? *found : -1;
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
    AddVehicleControl(RemoveVehicleControl(carId));
}

// Answers

bool TrafficManager::GetChildrensIds(int id, std::vector<int>& ids) const
{
    ids.clear();
    if (const TrafficCar* car = Find(id))
        for (int seat = 0; seat < car->crew.SeatCount(); ++seat)
            if (const TransportNPCPresenter* person = car->crew.At(seat))
                ids.push_back(person->ID());
    return !ids.empty();
}

int TrafficManager::GetNpcCount() const
{
    int count = 0;
    for (const TrafficCar& car : fleet.Cars())
        for (int seat = 0; seat < car.crew.SeatCount(); ++seat)
            count += car.crew.At(seat) != nullptr;
    return count;
}

bool TrafficManager::GetDistance(int id, const Vector3& position, float& distance) const
{
    const TrafficCar* car = Find(id);
    distance =
        car ? VehicleUtils::DistanceTo(car->Presenter(), car->Info(), position) : std::numeric_limits<float>::max();
    return car;
}

bool TrafficManager::GetVehiclePositionAndRotation(int id, Vector3& position, Quaternion& rotation) const
{
    const TrafficCar* car = Find(id);
    position = car ? car->Presenter().GetPosition() : Vector3::Zero;
    rotation = car ? car->Presenter().GetRotation() : Quaternion::Identity;
    return car;
}

bool TrafficManager::IsPlayerCanGetInVehicle(int id) const
{
    const TrafficCar* car = Find(id);
    return car && !car->boarding &&
           VehicleUtils::PossibleGetInInteract(car->Presenter(), playerManager->GetCurrentPlayerPresenter(),
                                               *car->status);
}

const RoadPoint* TrafficManager::GetRandomRoadPointInactiveSector()
{
    return roads.GetRandomPointOutside(spawner.ActiveSectors(), TrafficFleet::Random());
}

const RoadPoint* TrafficManager::GetNearestRoadPoint(const Vector3& position) const
{
    return roads.GetNearest(spawner.ActiveSectors(), position);
}

void TrafficManager::GetActiveParkingRoadPoints(std::vector<const RoadPoint*>& roadPoints) const
{
    std::vector<int> sectors; // as they are now: the spawner reads them once in a pass, which may take seconds
    sectorManager->GetAllActiveSectors(sectors);
    for (const RoadPoint* point : roads.ParkingPlaces().In(sectors))
        roadPoints.push_back(point);
}

const RoadPoint* TrafficManager::FindWayBack(const Vector3& position, const Vector3& forward) const
{
    return roads.FindWayBack(position, forward);
}

bool TrafficManager::IsOnLane(const Vector3& position, const Vector3& forward) const
{
    return roads.FindLane(position, forward);
}

Vector3 TrafficManager::KeepRight(const Vector3& position, const Vector3& forward) const
{
    return roads.KeepRight(position, forward);
}

bool TrafficManager::IsInSight(const Vector3& position, const Vector3& forward) const
{
    return spawner.IsInSight(position, forward);
}
