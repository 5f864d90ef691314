#include "Mission/TrafficManager/TrafficManager.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/FactManager/IFactManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Engine/Physics/Rigidbody.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Global/Performance/IQualityManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/Camera/ICameraManager.h"
#include "Mission/District/IDistrictManager.h"
#include "Mission/FakeShadow/IFakeShadowManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/NPC/TransportNPCPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/SpawnSystem/INpcGeneratorManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/Vehicle/Car/CarStatus.h"
#include "Mission/Vehicle/Car/ICarPresenter.h"
#include "Mission/Vehicle/IDestroyedVehiclesManager.h"
#include "Mission/Vehicle/VehicleBalloon.h"
#include "Mission/Vehicle/VehicleUtils.h"

#include <algorithm>

static const ComponentClass<TrafficManager> componentClass{"TrafficManager", Singleton};

constexpr std::string_view TrafficNoEffect = "None";
constexpr float OnChangeVelocityModifier = 1.2f; // how much faster than here a car begins with its next owner

RandomGenerator& TrafficManager::Generator()
{
    static RandomGenerator random{100502};
    return random;
}

void TrafficManager::Describe(Fields& fields)
{
    fields("simpleCarPresenterPrefab", settings.simpleCarPresenterPrefab);
    fields("physicsCarPresenterPrefab", settings.physicsCarPresenterPrefab);
    fields("npcPresenterPrefab", settings.npcPresenterPrefab);
    fields("checkSpawnLayer", settings.checkSpawnLayer)("sightLayer", settings.sightLayer);
    fields("checkSpawnCollisionRadius", settings.checkSpawnCollisionRadius);
    fields("spawnCarRange", settings.spawnCarRange);
    fields("minDistanceBetweenCarSpawn", settings.minDistanceBetweenCarSpawn);
    fields("maxTrySpawnCount", settings.maxTrySpawnCount)("maxMovedCarCount", settings.maxMovedCarCount);
    fields("excessCarDps", settings.excessCarDps)("checkCollisionLayer", settings.checkCollisionLayer);
    fields("barrierLayer", settings.barrierLayer);
    fields("afterStopWaitingTime", settings.afterStopWaitingTime);
    fields("distanceUpdateCarFakePhysics", settings.distanceUpdateCarFakePhysics);
    fields("thresholdDistanceRestoreMove", settings.thresholdDistanceRestoreMove);
    fields("thresholdAngleRestoreMove", settings.thresholdAngleRestoreMove);
}

void TrafficManager::PostResolved()
{
    if (loadSceneManager->IsAnyLocationSceneLoaded())
        currentState = CycleState::Prepare;
    else
        loadSceneManager->AddListener<LoadSceneEvent>(this, &TrafficManager::OnSceneLoad, EventContextType::Global);
    maxParkingCarCount = qualityManager->GetMaxParkingCarCount();
    qualityManager->AddListener<QualityChangeEvent>(this, &TrafficManager::OnQualityChange);
}

void TrafficManager::OnSceneLoad(const SceneEventParametrs& parametrs)
{
    if (parametrs.sceneContainer->sceneType != SceneType::Location)
        return;
    currentState = CycleState::Prepare;
    loadSceneManager->RemoveListener<LoadSceneEvent>(this, &TrafficManager::OnSceneLoad, EventContextType::Global);
}

void TrafficManager::OnQualityChange(const QualityChangeEventParametrs&)
{
    maxParkingCarCount = qualityManager->GetMaxParkingCarCount();
}

// Bodies

TrafficCar& TrafficManager::CreateCar(std::shared_ptr<VehicleStatus> status, TrafficCar::State state)
{
    auto car = std::make_unique<TrafficCar>(std::move(status));
    car->state = state;
    car->maxStopWaitingTime = settings.afterStopWaitingTime.Random(Generator());
    car->maxBumpWaitingTime = car->Info().afterBumpWaitingTime.Random(Generator());
    car->ChangePresenter(TakeBody(*car->status, state));
    car->lastPosition = car->Presenter().GetPosition();
    car->lastRotation = car->Presenter().GetRotation();
    carsById[car->ID()] = car.get();
    return *managedCars.emplace_back(std::move(car));
}

ICarPresenter& TrafficManager::TakeBody(const VehicleStatus& status, TrafficCar::State state) const
{
    const Ref<SceneObject>& prefab =
        state == TrafficCar::State::Simple ? settings.simpleCarPresenterPrefab : settings.physicsCarPresenterPrefab;
    auto& body = *poolManager->GetFromPool(*prefab).Get<ICarPresenter>();
    status.SetUpView(*context, body, *status.info->model);
    return body;
}

void TrafficManager::ConvertCarTo(TrafficCar& car, TrafficCar::State state)
{
    ICarPresenter& oldBody = car.Presenter();
    car.status->lastVelocity = oldBody.ForwardDir() * car.velocity;
    car.status->lastAngularVelocity = {};
    car.status->SaveData(oldBody);
    car.state = state;
    car.ChangePresenter(TakeBody(*car.status, state));
    car.crew.MoveTo(car.Presenter());

    if (car.damageEffect.Type() != TrafficNoEffect)
    {
        vfxManager->StopEffect(car.damageEffect);
        car.damageEffect.Set(TrafficNoEffect);
        ShowDamage(car);
    }
    soundManager->Stop(std::exchange(car.status->engineSoundID, -1));
    if (!car.parking)
        PlayEngineSound(car);
    poolManager->ReturnToPool(&oldBody.GetRootGameObject());
}

void TrafficManager::ShowDamage(TrafficCar& car)
{
    VehicleUtils::ProcessDamageEffect(*car.status, car.damageEffect, *vfxManager,
                                      car.Presenter().GetDamageParticlePoint());
}

void TrafficManager::PlayEngineSound(TrafficCar& car)
{
    car.status->engineSoundID =
        soundManager->Play(car.Info().trafficEngineSound, car.Presenter().GetRootGameObject(), 1.0f);
}

// Cars change hands

std::shared_ptr<VehicleStatus> TrafficManager::RemoveVehicleControl(int id)
{
    TrafficCar* found = Find(id);
    if (!found)
        return nullptr;
    carsById.Remove(id);
    const auto place = std::ranges::find(managedCars, found, &std::unique_ptr<TrafficCar>::get);
    const std::unique_ptr<TrafficCar> car = std::move(*place);
    managedCars.erase(place);

    ICarPresenter& body = car->Presenter();
    VehicleStatus& status = *car->status;
    status.lastVelocity = body.ForwardDir() * car->velocity * OnChangeVelocityModifier;
    status.lastAngularVelocity = {};
    if (auto* carStatus = dynamic_cast<CarStatus*>(&status); carStatus && car->nextNode)
        carStatus->lastTrafficNodePosition = car->nextNode->point;
    status.SaveData(body);
    car->crew.ReturnToPool(*poolManager);
    soundManager->Stop(std::exchange(status.engineSoundID, -1));
    if (car->damageEffect.Type() != TrafficNoEffect)
        vfxManager->StopEffect(car->damageEffect);
    poolManager->ReturnToPool(&body.GetRootGameObject());
    return car->status;
}

void TrafficManager::AddVehicleControl(std::shared_ptr<VehicleStatus> status)
{
    if (!sectorManager->IsInActiveSector(status->lastWorldPosition))
        return VehicleBalloon::Burst(*status, *aerostatManager);
    const bool isDriven = TrafficCar::IsDriverAlive(*status);
    TrafficCar& car = CreateCar(status, isDriven ? TrafficCar::State::Simple : TrafficCar::State::Physics);
    car.parking = !isDriven;
    if (isDriven)
    {
        car.nextNode = FindWayBack(car);
        car.velocity = std::min(car.status->lastVelocity.Length(), car.velocityMax);
        PlayEngineSound(car);
    }
    car.crew.Seat(*context, *settings.npcPresenterPrefab, *status, car.Presenter());
    ShowDamage(car);
    if (!status->aerostatController)
        return;
    if (isDriven)
        return VehicleBalloon::Burst(*status, *aerostatManager);
    VehicleBalloon::AttachAgain(*status, dynamic_cast<IPhysicsVehiclePresenter&>(car.Presenter()), *aerostatManager,
                                *this);
}

const RoadPoint* TrafficManager::FindWayBack(const TrafficCar& car) const
{
    if (const RoadPoint* start = std::exchange(car.status->roadPointForReturnToTraffic, nullptr))
        return roads.GetNextPoint(*start, Generator());
    const Vector3 position = car.Presenter().GetPosition();
    const RoadPoint* nearest = GetNearestRoadPoint(position);
    const bool isBehind = nearest && Dot(nearest->point - position, car.Presenter().ForwardDir()) < 0.0f;
    return isBehind ? roads.GetNextPoint(*nearest, Generator()) : nearest;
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

// Answers

TrafficCar* TrafficManager::Find(int id) const
{
    TrafficCar* const* found = carsById.Find(id);
    return found ? *found : nullptr;
}

TrafficCar* TrafficManager::FindByCrew(int npcId) const
{
    for (const auto& car : managedCars)
        if (car->crew.SeatOf(npcId) >= 0)
            return car.get();
    return nullptr;
}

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
    for (const auto& car : managedCars)
        for (int seat = 0; seat < car->crew.SeatCount(); ++seat)
            count += car->crew.At(seat) != nullptr;
    return count;
}

int TrafficManager::GetCountParkingCar() const
{
    return static_cast<int>(std::ranges::count_if(managedCars, [](const auto& car) { return car->parking; }));
}

int TrafficManager::GetCountMoveCar() const
{
    return static_cast<int>(managedCars.size()) - GetCountParkingCar();
}

bool TrafficManager::GetDistance(int id, const Vector3& position, float& distance) const
{
    const TrafficCar* car = Find(id);
    distance = car ? Distance(position, car->Presenter().GetPosition()) : std::numeric_limits<float>::max();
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
    return roads.GetRandomPointOutside(activeSectors, Generator());
}

const RoadPoint* TrafficManager::GetNearestRoadPoint(const Vector3& position) const
{
    return roads.GetNearest(activeSectors, position);
}

void TrafficManager::GetActiveParkingRoadPoints(std::vector<const RoadPoint*>& roadPoints) const
{
    for (int sector : activeSectors)
        roadPoints.insert(roadPoints.end(), roads.At(sector).parking.begin(), roads.At(sector).parking.end());
}
