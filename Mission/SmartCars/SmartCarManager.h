/*
 * Declares the one owner of the cars that are not part of the ordinary traffic, answering to
 * several ability and police interfaces at once. The base class holds the containers and the
 * common vehicle work, and calls back through the private overrides. Steering and behaviour are
 * handed to drivers, whatever concerns people in the seats to crews, so that what stays here is
 * lookup by id, hand-over between owners and the order in which others are told.
 */
#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Maths/Random.h"
#include "Mission/Ability/Telekinesis/ITelekinesisReactable.h"
#include "Mission/Jumper/IJumperReactableManager.h"
#include "Mission/Police/IPolicemanHolder.h"
#include "Mission/SmartCars/CarContainer.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/SmartCars/SmartCarCrews.h"
#include "Mission/SmartCars/SmartCarDrivers.h"
#include "Mission/Vehicle/BalloonVehicleHolder.h"

class IDatabaseManager;
class IFakeShadowManager;
class IQuestManager;
class IRuntimeGeneratorID;
class ISectorManager;
class IStatusEffectManager;
class ITrafficManager;

// Owns the cars that are driven freely, by AI drivers or by nobody: those that flee, hunt or serve a quest. Whoever is
// no longer needed goes back to the traffic.
class SmartCarManager final : public BalloonVehicleHolder,
                              public ISmartCarManager,
                              public IPolicemanHolder,
                              public IJumperReactableManager,
                              public ITelekinesisReactable
{
public:
    void PhysicsStep() override;
    void Frame() override;

    // Coming and going
    int SpawnSmartCar(std::string_view carName, const std::vector<std::string>& npcNames, const Vector3& position,
                      const Quaternion& rotation, float overrideSpeedLimit) override;
    // Takes over a car from another owner. Throws when the status is null or not that of a car.
    void AddVehicleControl(std::shared_ptr<VehicleStatus> status) override;
    // With false the car stays even when it is empty or far from the player.
    void SetCarRemovableInactiveSector(int idCar, bool removableInactiveSector) override;

    // Fails when designers made no such behaviour.
    void SetCarBehaviour(int idCar, CarBehaviourType behaviourType) override;
    // Stays with the car through later changes of behaviour.
    void SetSpeedLimit(int idCar, float speedLimit) override;

    // Who is there, and where
    bool GetChildrensIds(int id, std::vector<int>& ids) const override;
    bool IsContainsChildId(int id) const override;
    int GetNpcCount() const override;
    bool IsPlayerCanGetInVehicle(int id) const override;
    void GetAlivePolicemansPositions(std::vector<Policeman>& positions) const override;
    // Refuses for whatever id it is given.
    bool MakePolicemanActive(int) override { return false; }
    bool IsIDPoliceman(int id) const override;

    // Damage
    void Hit(const HitParams& hitParams) override;
    // False for a car that is not here.
    bool IsHitTargetLivelyAndNotDead(int targetID, const Vector3& hitPos, const Vector3& hitDir) const override;
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    void Explode(int id, int initiatorID, const Vector3& closestPoint, const Vector3& explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode applyForceMode) override;

    // What else happens to them
    void Kick(int id, float damage, float force, const Vector3& kickPos, const Vector3& kickDir) override;
    void ApplyJumperForce(int id, const Vector3& force) override;
    // Gives back the object to pull on, or null when the car is not here.
    SceneObject* Drag(int id, const Vector3& direction, float force) override;
    void Grab(int id, const Vector3& velocity) override;
    void GrabEnd(int id) override;
    SceneObject* GetTransformForGrab(int id) override;
    void AttachAerostat(int targetID, const Vector3& worldAttachPoint) override;
    void BlowBallon(int attachedObjectId) override;
    void UpdateStatusEffect(const StatusEffectStuff& stuff) override;
    void RemoveStatusEffect(const StatusEffectStuff& stuff) override;
    bool IsIgnoreStatusEffect(int id, std::string_view effectType) const override;

    void Describe(Fields& fields) override;

private:
    // Somebody in one of the cars.
    struct Passenger
    {
        // Null when nobody was found; the seat then means nothing.
        CarContainer* car = nullptr;
        int seat = 0;
    };

    // Null when the car is not here. The cast holds as long as AddVehicleControl puts in nothing
    // but what MakeCar builds. It gives a changeable car even to const methods.
    CarContainer* Find(int id) const { return static_cast<CarContainer*>(FindVehicle(id)); }
    auto Cars() const { return VehiclesAs<CarContainer>(); }
    Passenger FindPassenger(int npcID) const;

    // Gives a car with body and driver, but with empty seats and not yet among the vehicles.
    std::unique_ptr<CarContainer> MakeCar(std::shared_ptr<VehicleStatus> status);

    const char* KindName() const override { return "traffic car"; }
    void Push(Rigidbody& body, float force, const Vector3& point, const Vector3& direction) override;
    // The last chance to clean up while the car still has its body, its crew and its status.
    void BeforeRemoval(HeldVehicle& vehicle) override;

    void UpdateCar(CarContainer& car);
    // Changes nothing, so it may be asked at will.
    bool IsUnneeded(const CarContainer& car) const;
    // Removes at most one car a call, which spreads the cost of hand-overs over several frames.
    void GiveBackOneCar();

    void EmitEffect(std::string_view type, const HitParams& hitParams);
    // The car is gone when this returns.
    void DestroyCar(CarContainer& car, int attackerID);

    // Set by designers
    Ref<SceneObject> complexCarPresenterPrefab;
    // The body of whoever sits in a seat, taken when a crew is seated.
    Ref<SceneObject> npcPresenterPrefab;

    Inject<BinderoContext> context;
    Inject<IDatabaseManager> databaseManager;
    Inject<ISectorManager> sectorManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<ITrafficManager> trafficManager;
    Inject<IQuestManager> questManager;
    Inject<IStatusEffectManager> statusEffectManager;
    Inject<IFakeShadowManager> fakeShadowManager;

    // Answers which seat was struck, hurts that person and throws people out.
    SmartCarCrews crews;
    // Holds the designers' behaviours too, and so takes part in Describe.
    SmartCarDrivers drivers;
    bool looksForUnneeded = false; // in every second frame
    RandomGenerator random{56};    // paints them
    // Kept between hits and filled anew for each, so EmitEffect has to set type and place before
    // it emits.
    SimpleDirectedVFXParameters hitEffect;
};
