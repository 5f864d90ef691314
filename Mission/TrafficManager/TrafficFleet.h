#pragma once

#include "Bindero/Core/Inject.h"
#include "Engine/Maths/Random.h"
#include "Mission/RuntimeID/EntityList.h"
#include "Mission/TrafficManager/TrafficCar.h"

class BinderoContext;
class IPoolManager;
class ISoundManager;
class IVFXManager;

// The cars of the traffic, and the bodies, crews, sounds and smoke that go with them.
class TrafficFleet
{
public:
    TrafficFleet();
    void Describe(Fields& fields);

    // Everybody whom the record knows gets a seat. It stands parked until it is given somewhere to go.
    TrafficCar& Add(std::shared_ptr<VehicleStatus> status, TrafficCar::State state);

    // The record, to which the pose is saved.
    std::shared_ptr<VehicleStatus> Remove(TrafficCar& car);

    // Another body, in the same place and with the same people.
    void ConvertTo(TrafficCar& car, TrafficCar::State state);
    void ShowDamage(TrafficCar& car) const;
    bool Damage(TrafficCar& car, float damage) const; // whether that was too much for it
    void StartEngine(TrafficCar& car) const;

    const EntityList<TrafficCar>& Cars() const { return cars; }
    TrafficCar* Find(int id) const { return cars.Find(id); }
    TrafficCar* FindByCrew(int npcId) const;
    int CountParked() const;
    int CountMoving() const { return cars.Size() - CountParked(); }

    // All choices of the traffic of a run are drawn from one generator.
    static RandomGenerator& Random();

private:
    ICarPresenter& TakeBody(const VehicleStatus& status, TrafficCar::State state) const;

    // Set by designers
    Ref<SceneObject> simpleCarPresenterPrefab;
    Ref<SceneObject> physicsCarPresenterPrefab;
    Ref<SceneObject> npcPresenterPrefab;

    Inject<BinderoContext> context;
    Inject<IPoolManager> poolManager;
    Inject<ISoundManager> soundManager;
    Inject<IVFXManager> vfxManager;

    EntityList<TrafficCar> cars;
};
