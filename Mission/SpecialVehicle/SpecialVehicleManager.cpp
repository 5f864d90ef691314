#include "Mission/SpecialVehicle/SpecialVehicleManager.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/StatusEffects/StatusEffectStuff.h"
#include "Common/WorldBottom.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Maths/RunGenerator.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Mission/FakeShadow/IFakeShadowManager.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/Vehicle/Aircraft/AircraftInfo.h"
#include "Mission/Vehicle/Aircraft/AircraftStatus.h"
#include "Mission/Vehicle/Aircraft/IAircraftPresenter.h"
#include "Mission/Vehicle/EngineSounds.h"
#include "Mission/Vehicle/Helicopter/HelicopterInfo.h"
#include "Mission/Vehicle/Helicopter/HelicopterStatus.h"
#include "Mission/Vehicle/Helicopter/IHelicopterPresenter.h"
#include "Mission/Vehicle/NewVehicle.h"
#include "Mission/Vehicle/StatusEffectHelpers/VehicleStatusEffects.h"
#include "Mission/Vehicle/Tank/ITankPresenter.h"
#include "Mission/Vehicle/Tank/TankInfo.h"
#include "Mission/Vehicle/Tank/TankStatus.h"
#include "Mission/Vehicle/VehicleUtils.h"
#include "Mission/VehicleControl/Flight/AircraftVehicleParent.h"
#include "Mission/VehicleControl/Flight/HelicopterVehicleParent.h"
#include "Mission/Water/IWaterManager.h"

static const ComponentClass<SpecialVehicleManager> componentClass{"SpecialVehicleManager", Singleton};

void SpecialVehicleManager::Describe(Fields& fields)
{
    fields("checkSpawnLayer", checkSpawnLayer)("checkSpawnCollisionRadius", checkSpawnCollisionRadius);
    Required(fields)("physicsTankPresenterPrefab", physicsTankPresenterPrefab);
    Required(fields)("physicsHelicopterPresenterPrefab", physicsHelicopterPresenterPrefab);
    Required(fields)("physicsAircraftPresenterPrefab", physicsAircraftPresenterPrefab);
    fields.Entries("spawnInfos", spawnInfos);
}

// Coming and going with their sectors

void SpecialVehicleManager::Frame()
{
    switch (state)
    {
    case State::Inactive:
        break;
    case State::Prepare:
        state = State::ReadSectors;
        Prepare();
        break;
    case State::ReadSectors:
        state = State::RemoveOldVehicle;
        break;
    case State::RemoveOldVehicle:
        state = State::ReadSectors;
        RemoveOldVehicle();
        break;
    }
}

void SpecialVehicleManager::Prepare()
{
    for (const SpawnInfo& info : spawnInfos)
    {
        if (const auto* vehicle = dataBase->FindInfo<VehicleInfo>(info.nameVehicle))
            poolManager->InitPoolingTemplate(*vehicle->model, 1);
        spawnsBySector.Add(&info, info.spawnPoint->Position(), *sectorManager);
    }
    std::vector<int> active;
    sectorManager->GetAllActiveSectors(active);
    SpawnVehicles(active);
    sectorManager->AddListener<SectorActivateEvent>(this, &SpecialVehicleManager::OnSectorsActivated);
}

// Nothing but the free place tells whether its vehicle is still there.
void SpecialVehicleManager::SpawnVehicles(std::span<const int> sectors)
{
    for (const SpawnInfo* info : spawnsBySector.In(sectors))
        if ((info->questId.empty() || questManager->IsQuestFinished(info->questId)) &&
            AvailableSpawn(info->spawnPoint->Position()))
            CreateNewVehicle(info->nameVehicle, *info->spawnPoint);
    state = State::ReadSectors;
}

void SpecialVehicleManager::SpawnSpecialVehicle(std::string_view vehicleName, SceneObject& spawnPoint)
{
    if (AvailableSpawn(spawnPoint.Position()))
        CreateNewVehicle(std::string(vehicleName), spawnPoint);
}

bool SpecialVehicleManager::AvailableSpawn(const Vector3& point) const
{
    return !Physics::IsTouching(QueryShape::Sphere(point, checkSpawnCollisionRadius), checkSpawnLayer,
                                Triggers::Ignored);
}

void SpecialVehicleManager::CreateNewVehicle(const std::string& name, const SceneObject& spawnPoint)
{
    static RunGenerator random{56};

    const auto* info = dataBase->FindInfo<VehicleInfo>(name);
    if (!info || !info->IsSpecial())
        return;
    auto status = NewVehicle::Make(*info);
    NewVehicle::Fill(*status, *info, spawnPoint.Position(), spawnPoint.Rotation(), *dataBase, *idGenerator, random);
    Hold(std::move(status));
}

// One at a time
void SpecialVehicleManager::RemoveOldVehicle()
{
    for (const HeldVehicle& vehicle : vehicles)
        if (vehicle.status->isDead || !sectorManager->IsInActiveSector(vehicle.view->GetPosition()) ||
            vehicle.view->GetPosition().y < WorldBottom)
        {
            ForcedRemoveObjectByID(vehicle.ID());
            return;
        }
}

// Changing hands

SpecialVehicleManager::VehicleContainer& SpecialVehicleManager::Hold(std::shared_ptr<VehicleStatus> status)
{
    const SceneObject* presenter = dynamic_cast<TankStatus*>(status.get()) ? physicsTankPresenterPrefab.Get()
                                   : dynamic_cast<HelicopterStatus*>(status.get())
                                       ? physicsHelicopterPresenterPrefab.Get()
                                       : physicsAircraftPresenterPrefab.Get();
    auto vehicle = std::make_unique<VehicleContainer>();
    vehicle->view = &poolManager->GetFromPool<IPhysicsVehiclePresenter>(*presenter);
    status->SetUpView(*context, *vehicle->view, *status->info->model);
    if (const auto* tank = dynamic_cast<IDummyPhysicsTankPresenter*>(vehicle->view))
    {
        vehicle->onWheels = tank->GetCarVehicle();
        vehicle->compression = dynamic_cast<const CarInfo&>(*status->info).compression;
    }
    else if (const auto* helicopter = dynamic_cast<IDummyPhysicsHelicopterPresenter*>(vehicle->view))
        vehicle->helicopter = helicopter->GetHelicopterVehicle();
    else if (const auto* aircraft = dynamic_cast<IDummyPhysicsAircraftPresenter*>(vehicle->view))
        vehicle->onWheels = aircraft->GetAircraftVehicle();
    vehicle->status = std::move(status);
    return static_cast<VehicleContainer&>(vehicles.Add(std::move(vehicle)));
}

void SpecialVehicleManager::AddVehicleControl(std::shared_ptr<VehicleStatus> status)
{
    VehicleUtils::Silence(*status, *soundManager);
    VehicleContainer& vehicle = Hold(std::move(status));
    if (const auto* info = dynamic_cast<const HelicopterInfo*>(vehicle.status->info))
        vehicle.status->engineSoundID =
            HelicopterUtils::PlayBladeSound(*soundManager, info->bladeSound, vehicle.view->GetRootGameObject());
    ShowDamage(vehicle);
}

std::shared_ptr<VehicleStatus> SpecialVehicleManager::GetSpecialVehicleStatus(int id) const
{
    const HeldVehicle* vehicle = FindVehicle(id);
    return vehicle ? vehicle->status : nullptr;
}

// Standing about

void SpecialVehicleManager::PhysicsStep()
{
    for (VehicleContainer& vehicle : VehiclesAs<VehicleContainer>())
    {
        fakeShadowManager->DrawShadow(vehicle.status->vehicleID,
                                      FakeShadowRuntimeData(vehicle.view->GetRootGameObject()),
                                      vehicle.view->GetFakeShadowSettings());
        if (vehicle.helicopter)
            ProcessHelicopter(vehicle);
        else
            vehicle.onWheels->UpdateProcessFake(0.0f, 0.0f, vehicle.compression, Time::Step());
        if (vehicle.status->aerostatController)
            vehicle.status->aerostatController->ProceedFixedUpdate();
    }
}

// The rotors of one that was just left run down.
void SpecialVehicleManager::ProcessHelicopter(VehicleContainer& vehicle)
{
    const bool isInWater = waterManager->IsInWater(vehicle.view->GetPosition());
    vehicle.helicopter->FixedUpdateProcess();
    if (vehicle.helicopter->engineForce > 0.0f && !isInWater)
        return HelicopterUtils::SoundProcess(*soundManager, vehicle.status->engineSoundID,
                                             vehicle.helicopter->engineForce);
    vehicle.helicopter->engineForce = 0.0f;
    soundManager->Stop(std::exchange(vehicle.status->engineSoundID, -1));
}

void SpecialVehicleManager::Push(Rigidbody& body, float force, const Vector3& point, const Vector3& direction)
{
    VehicleUtils::KickVehicle(body, force, point, direction);
}

void SpecialVehicleManager::UpdateStatusEffect(const StatusEffectStuff& stuff)
{
    if (const HeldVehicle* vehicle = FindVehicle(stuff.targetID))
        VehicleStatusEffects::Update(stuff, *vehicle->view, *vehicle->status, *vfxManager);
}

void SpecialVehicleManager::RemoveStatusEffect(const StatusEffectStuff& stuff)
{
    if (const HeldVehicle* vehicle = FindVehicle(stuff.targetID))
        VehicleStatusEffects::Remove(stuff, *vehicle->view, *vehicle->status, *vfxManager);
}

bool SpecialVehicleManager::IsIgnoreStatusEffect(int id, std::string_view effectType) const
{
    const HeldVehicle* vehicle = FindVehicle(id);
    return vehicle && vehicle->status->info->IgnoreStatusEffect(effectType);
}
