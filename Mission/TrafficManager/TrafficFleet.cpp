#include "Mission/TrafficManager/TrafficFleet.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Pool/IPoolManager.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Maths/RunGenerator.h"
#include "Engine/Objects/SceneObject.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/RoadMap/RoadPoint.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/EngineSounds.h"
#include "Mission/Vehicle/VehicleUtils.h"

#include <algorithm>

constexpr std::string_view NoDamageEffect = "None";
constexpr float SpeedForNextOwner = 1.2f; // how much faster than here a car begins there

TrafficFleet::TrafficFleet() = default;

RandomGenerator& TrafficFleet::Random()
{
    static RunGenerator random{100502};
    return random;
}

void TrafficFleet::Describe(Fields& fields)
{
    Required(fields)("simpleCarPresenterPrefab", simpleCarPresenterPrefab);
    Required(fields)("physicsCarPresenterPrefab", physicsCarPresenterPrefab)("npcPresenterPrefab", npcPresenterPrefab);
}

TrafficCar& TrafficFleet::Add(std::shared_ptr<VehicleStatus> status, TrafficCar::State state)
{
    auto car = std::make_unique<TrafficCar>(std::move(status));
    car->state = state;
    car->ChangePresenter(TakeBody(*car->status, state));
    car->lastPosition = car->Presenter().GetPosition();
    car->lastRotation = car->Presenter().GetRotation();
    car->crew.Seat(*context, *npcPresenterPrefab, *car->status, car->Presenter());
    TrafficCar& added = cars.Add(std::move(car));
    ShowDamage(added);
    return added;
}

ICarPresenter& TrafficFleet::TakeBody(const VehicleStatus& status, TrafficCar::State state) const
{
    const Ref<SceneObject>& prefab =
        state == TrafficCar::State::Simple ? simpleCarPresenterPrefab : physicsCarPresenterPrefab;
    auto& body = poolManager->GetFromPool<ICarPresenter>(*prefab);
    status.SetUpView(*context, body, *status.info->model);
    return body;
}

std::shared_ptr<VehicleStatus> TrafficFleet::Remove(TrafficCar& car)
{
    cars.Remove(car);
    ICarPresenter& body = car.Presenter();
    VehicleStatus& status = *car.status;
    status.lastVelocity = body.ForwardDir() * car.velocity * SpeedForNextOwner;
    status.lastAngularVelocity = {};
    if (auto* carStatus = dynamic_cast<CarStatus*>(&status); carStatus && car.nextNode)
        carStatus->lastTrafficNodePosition = car.nextNode->point;
    status.SaveData(body);
    car.crew.ReturnToPool(*poolManager);
    soundManager->Stop(std::exchange(status.engineSoundID, -1));
    if (car.damageEffect.Type() != NoDamageEffect)
        vfxManager->StopEffect(car.damageEffect);
    poolManager->ReturnToPool(&body.GetRootGameObject());
    return car.status;
}

void TrafficFleet::ConvertTo(TrafficCar& car, TrafficCar::State state)
{
    ICarPresenter& oldBody = car.Presenter();
    car.status->lastVelocity = oldBody.ForwardDir() * car.velocity;
    car.status->lastAngularVelocity = {};
    car.status->SaveData(oldBody);
    car.state = state;
    car.ChangePresenter(TakeBody(*car.status, state));
    car.crew.MoveTo(car.Presenter());

    if (car.damageEffect.Type() != NoDamageEffect)
    {
        vfxManager->StopEffect(car.damageEffect);
        car.damageEffect.Set(NoDamageEffect);
        ShowDamage(car);
    }
    soundManager->Stop(std::exchange(car.status->engineSoundID, -1));
    if (!car.parking)
        StartEngine(car);
    poolManager->ReturnToPool(&oldBody.GetRootGameObject());
}

void TrafficFleet::ShowDamage(TrafficCar& car) const
{
    VehicleUtils::ProcessDamageEffect(*car.status, car.damageEffect, *vfxManager,
                                      car.Presenter().GetDamageParticlePoint());
}

bool TrafficFleet::Damage(TrafficCar& car, float damage) const
{
    return VehicleUtils::TakeDamage(*car.status, damage, car.damageEffect, *vfxManager,
                                    car.Presenter().GetDamageParticlePoint());
}

void TrafficFleet::StartEngine(TrafficCar& car) const
{
    car.status->engineSoundID = TrafficUtils::PlayEngineSound(*soundManager, car.Info().trafficEngineSound,
                                                              car.Presenter().GetRootGameObject(), car.heardSpeed);
}

TrafficCar* TrafficFleet::FindByCrew(int npcId) const
{
    for (TrafficCar& car : cars)
        if (car.crew.SeatOf(npcId) >= 0)
            return &car;
    return nullptr;
}

int TrafficFleet::CountParked() const
{
    return static_cast<int>(std::ranges::count_if(cars, &TrafficCar::parking));
}
