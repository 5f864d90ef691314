#include "Mission/SmartCars/SmartCarManager.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/FactManager/IFactManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/IStatusEffectManager.h"
#include "Common/StatusEffects/StatusEffectType.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Log/Log.h"
#include "Engine/Time/Time.h"
#include "Global/Sound/ISoundManager.h"
#include "Global/TimeTracking/IGameplayTrackingManager.h"
#include "Global/VFX/IVFXManager.h"
#include "Mission/FakeShadow/IFakeShadowManager.h"
#include "Mission/NPC/INPCManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCShoot/INPCShootManager.h"
#include "Mission/NPC/NPCStatus.h"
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
#include "Mission/Vehicle/VehicleBalloon.h"
#include "Mission/Vehicle/VehicleUtils.h"
#include "Mission/VehicleControl/Control/CarVehicleParent.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>
#include <stdexcept>

static const ComponentClass<SmartCarManager> componentClass{"SmartCarManager", Singleton};

void SmartCarManager::Describe(Fields& fields)
{
    fields("complexCarPresenterPrefab", complexCarPresenterPrefab)("npcPresenterPrefab", npcPresenterPrefab);
    fields.Entries("carBehaviours", carBehaviours);
}

// Coming and going

int SmartCarManager::SpawnSmartCar(std::string_view carName, const std::vector<std::string>& npcNames,
                                   const Vector3& position, const Quaternion& rotation, float overrideSpeedLimit)
{
    if (carName.empty())
        return -1;
    const auto* info = databaseManager->FindInfo<CarInfo>(carName);
    const auto status = std::make_shared<CarStatus>();
    if (!info || !NewVehicle::AddCrew(*status, npcNames, *databaseManager, *runtimeGeneratorID))
    {
        Log::Warning("There is no car '{}' with such a crew.", carName);
        return -1;
    }
    NewVehicle::Fill(*status, *info, position, rotation, *databaseManager, *runtimeGeneratorID, random);
    status->overrideSpeedLimit = overrideSpeedLimit;
    const int id = status->vehicleID;
    AddVehicleControl(status);
    return id;
}

void SmartCarManager::AddVehicleControl(std::shared_ptr<VehicleStatus> status)
{
    if (!dynamic_cast<CarStatus*>(status.get()))
        throw std::invalid_argument("Only what drives on the ground can have an AI driver.");
    auto& car = static_cast<CarContainer&>(vehicles.Add(MakeCar(std::move(status))));
    car.crew.Seat(*context, *npcPresenterPrefab, *car.status, *car.presenter);
    if (car.status->aerostatController)
        VehicleBalloon::AttachAgain(*car.status, *car.presenter, *aerostatManager, *this);
    ShowDamage(car);
    ChooseBehaviour(car);
}

std::unique_ptr<CarContainer> SmartCarManager::MakeCar(std::shared_ptr<VehicleStatus> status)
{
    auto car = std::make_unique<CarContainer>();
    const auto& info = dynamic_cast<const CarInfo&>(*status->info);
    car->presenter = &poolManager->GetFromPool<IComplexCarPresenter>(*complexCarPresenterPrefab);
    car->view = car->presenter;
    status->SetUpView(*context, *car->presenter, *info.model);
    status->engineSoundID = soundManager->Play(info.trafficEngineSound, car->presenter->GetRootGameObject(), 1.0f);
    car->vehicleParent = car->presenter->GetCarVehicle();
    car->autopilot = std::make_unique<CarAutopilotController>(*car->presenter, info, status->overrideSpeedLimit);
    car->behaviourController = std::make_unique<CarBehaviourController>(*context, *car);
    car->status = std::move(status);
    ArmCar(*car);
    return car;
}

void SmartCarManager::ArmCar(CarContainer& car)
{
    const VehicleInfo& info = *car.status->info;
    const auto* weapon =
        info.mainGunAvailable ? databaseManager->FindInfo<WeaponInfo>(info.mainGunWeaponName) : nullptr;
    if (!weapon)
        return;
    NPCWeaponConfig config;
    config.weapon = weapon;
    car.weaponController.emplace(*car.presenter, *playerManager, *npcShootManager, car.status, config);
    car.weaponController->Init();
}

void SmartCarManager::ChooseBehaviour(CarContainer& car)
{
    const VehicleStatus& status = *car.status;
    if (status.aerostatController || (status.isTelekinesisActive && !status.info->invulnerableNPC))
        SetBehaviour(car, CarBehaviourType::Aerostat);
    else if (car.crew.At(0))
        SetBehaviour(car, dynamic_cast<const CarInfo&>(*status.info).preferedBehaviourType);
    else
        SetBehaviour(car, CarBehaviourType::None);
}

void SmartCarManager::BeforeRemoval(HeldVehicle& vehicle)
{
    vehicle.status->dragStopTime = 0.0;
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
        SetBehaviour(*car, behaviourType);
}

CarBehaviour SmartCarManager::FindBehaviour(CarBehaviourType type) const
{
    if (const CarBehaviourGraph* own = OwnCarBehaviours::Find(type))
        return {type, own};
    const auto behaviour = std::ranges::find(carBehaviours, type, &CarBehaviour::type);
    if (behaviour == carBehaviours.end())
        throw std::runtime_error(fmt::format("Not found behaviour graph with type '{}'", ::ToText(type)));
    return *behaviour;
}

void SmartCarManager::SetBehaviour(CarContainer& car, CarBehaviourType type)
{
    const CarBehaviour behaviour = FindBehaviour(type);
    car.behaviourController->SetBehaviourGraph(behaviour);
    const float ownLimit = car.status->overrideSpeedLimit;
    car.autopilot->SetSpeedLimit(ownLimit > -1.0f ? ownLimit : behaviour.speedLimit);
}

// Each physics step.
void SmartCarManager::PhysicsStep()
{
    for (CarContainer& car : Cars())
        DriveCar(car);
}

void SmartCarManager::DriveCar(CarContainer& car)
{
    const VehicleStatus& status = *car.status;
    const bool canDrive =
        car.vehicleParent->Motion().groundedWheels >= status.MinWheelsToDrive() && status.dragStopTime <= Time::Now();
    car.autopilot->FixedUpdateProcess(
        canDrive, statusEffectManager->IsThisStatusActive(status.vehicleID, StatusEffectType::Freeze));
    car.vehicleParent->FixedUpdateProcess();
    if (car.crew.At(0))
        TrafficUtils::SoundProcess(*soundManager, status.engineSoundID,
                                   car.presenter->GetRigidBody().Velocity().Length());
    else
        soundManager->Stop(std::exchange(car.status->engineSoundID, -1));
    if (status.aerostatController)
        status.aerostatController->ProceedFixedUpdate();
    if (car.weaponController)
        car.weaponController->FixedUpdateProcess();
}

// Each frame. Drivers may give their own car away.
void SmartCarManager::Frame()
{
    looksForUnneeded = !looksForUnneeded;
    if (!looksForUnneeded)
        GiveBackOneCar();
    for (CarContainer& car : Cars())
        UpdateCar(car);
}

void SmartCarManager::UpdateCar(CarContainer& car)
{
    fakeShadowManager->DrawShadow(car.status->vehicleID, FakeShadowRuntimeData(car.presenter->GetRootGameObject()),
                                  car.presenter->GetFakeShadowSettings());
    if (car.status->isDead)
        return;
    car.behaviourController->ProcessActions();
    if (!car.isRemoved)
        car.behaviourController->ProcessTransitions();
}

// The traffic parks those that nobody drives any more, and forgets those that are far away.
void SmartCarManager::GiveBackOneCar()
{
    for (const CarContainer& car : Cars())
        if (IsUnneeded(car))
        {
            const int id = car.ID();
            trafficManager->AddVehicleControl(RemoveVehicleControl(id));
            return questManager->GetActionReceiver().VehicleRemoveFromInactiveSector(id);
        }
}

bool SmartCarManager::IsUnneeded(const CarContainer& car) const
{
    const VehicleStatus& status = *car.status;
    if (!status.removableInactiveSector)
        return false;
    if (!sectorManager->IsInActiveSector(car.presenter->GetPosition()))
        return !trafficManager->IsInSight(car.presenter->GetPosition(), car.presenter->ForwardDir());
    const auto& people = status.npcStatus;
    bool hasCrew = !people.empty() && people.front() && !people.front()->isDead;
    for (int seat = 1; seat < car.crew.SeatCount(); ++seat)
        hasCrew |= car.crew.At(seat) != nullptr;
    return !hasCrew && !status.isDead;
}

// Questions

SmartCarManager::Passenger SmartCarManager::FindPassenger(int npcID) const
{
    for (CarContainer& car : Cars())
        for (size_t seat = 0; seat < car.status->npcStatus.size(); ++seat)
            if (const auto& person = car.status->npcStatus[seat]; person && person->npcID == npcID)
                return {&car, static_cast<int>(seat)};
    return {};
}

bool SmartCarManager::IsContainsChildId(int id) const
{
    return FindPassenger(id).car;
}

bool SmartCarManager::GetChildrensIds(int id, std::vector<int>& ids) const
{
    ids.clear();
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
    const CarContainer* car = Find(id);
    return car && std::ranges::any_of(car->status->npcStatus, [](const auto& person)
                                      { return person && person->npcInfo->fraction == FractionType::Police; });
}
