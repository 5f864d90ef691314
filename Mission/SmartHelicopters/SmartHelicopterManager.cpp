#include "Mission/SmartHelicopters/SmartHelicopterManager.h"

#include "Bindero/Core/BinderoContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Map/IMapManager.h"
#include "Common/Pool/IPoolManager.h"
#include "Common/Weapon/WeaponInfo.h"
#include "Engine/Data/RequiredFields.h"
#include "Engine/Log/Log.h"
#include "Engine/Objects/ComponentClass.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Time/Time.h"
#include "Global/GameStatistics/IGameStatisticsManager.h"
#include "Global/Sound/ISoundManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCShoot/INPCShootManager.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/NPC/TransportNPCPresenter.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/PlayerShoot/ShootUtils.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/RoadMap/IRoadManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/SectorManager/ISectorManager.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/Vehicle/BeaconLights.h"
#include "Mission/Vehicle/EngineSounds.h"
#include "Mission/Vehicle/Helicopter/HelicopterInfo.h"
#include "Mission/Vehicle/Helicopter/HelicopterStatus.h"
#include "Mission/Vehicle/Helicopter/IHelicopterPresenter.h"
#include "Mission/Vehicle/Helicopter/SearchLight.h"
#include "Mission/Vehicle/NewVehicle.h"
#include "Mission/Vehicle/VehicleUtils.h"
#include "Mission/VehicleControl/Flight/HelicopterVehicleParent.h"

static const ComponentClass<SmartHelicopterManager> componentClass{"SmartHelicopterManager", Singleton};

static constexpr float HelicopterHeightAbovePlayer = 10.0f; // metres

void SmartHelicopterManager::Describe(Fields& fields)
{
    Required(fields)("complexHelicopterPresenterPrefab", complexHelicopterPresenterPrefab);
    Required(fields)("npcPresenterPrefab", npcPresenterPrefab);
    fields("houses", houses);
}

void SmartHelicopterManager::Frame()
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
        ReadSectors();
        state = State::SpawnHelicopter;
        break;
    case State::SpawnHelicopter:
        SpawnHelicopter();
        break;
    case State::RemoveOldHelicopters:
        RemoveOldHelicopters();
        state = State::ReadSectors;
        break;
    }

    if (policeManager->CurrentCriminalStars() > 0)
        for (const HeldVehicle& helicopter : vehicles)
            mapManager->SetMapIcon(helicopter.ID(), MapIconType::PoliceCar, helicopter.view->GetPosition(),
                                   Quaternion::Identity);
}

void SmartHelicopterManager::PhysicsStep()
{
    for (HelicopterContainer& helicopter : VehiclesAs<HelicopterContainer>())
    {
        helicopter.autopilot->FixedUpdateProcess();
        if (helicopter.isRemoved)
            continue; // its own shot has blown it up
        helicopter.vehicleParent->FixedUpdateProcess();
        HelicopterUtils::SoundProcess(*soundManager, helicopter.status->engineSoundID,
                                      helicopter.vehicleParent->engineForce);
        ShineOnPlayer(helicopter);
    }
}

void SmartHelicopterManager::ShineOnPlayer(HelicopterContainer& helicopter)
{
    const bool isChasing = helicopter.autopilot->IsChasing();
    if (BeaconLights* lights = helicopter.view->GetVehicleBeaconLights())
        lights->Object().SetActive(isChasing);
    if (!helicopter.searchLight)
        return;
    if (isChasing)
        helicopter.searchLight->Follow(playerManager->GetNPCTargetPosition(), Time::Step());
    else
        helicopter.searchLight->SwitchOff();
}

// Coming and going

void SmartHelicopterManager::Prepare()
{
    for (int i = 0; i < roadManager->GetCountRoadPoints(RoadMapType::CAR); ++i)
    {
        const RoadPoint& point = roadManager->GetRoadPoint(i, RoadMapType::CAR);
        if (point.spawner && !point.parking)
            spawnPoints.Add(&point, point.point, *sectorManager);
    }
}

void SmartHelicopterManager::ReadSectors()
{
    sectorManager->GetAllActiveSectors(currentActiveSectors);
    std::erase_if(currentActiveSectors, [this](int sector) { return spawnPoints.In(sector).empty(); });
    if (!currentActiveSectors.empty())
        return;
    for (int sector = 0; sector < sectorManager->GetSectorCount(); ++sector) // out to sea they come from anywhere
        if (!spawnPoints.In(sector).empty())
            currentActiveSectors.push_back(sector);
}

// As long as the police want one, it goes on with the sectors that it has read.
void SmartHelicopterManager::SpawnHelicopter()
{
    if (policeManager->CurrentCriminalStars() == 0)
        awaited = nullptr;
    else if (!awaited)
        awaited = policeManager->NeedSpawnPoliceHelicopter();
    const RoadPoint* point = awaited ? DrawHiddenPoint() : nullptr;
    if (!point)
    {
        state = State::RemoveOldHelicopters;
        return;
    }
    const CarForSpawn* wanted = std::exchange(awaited, nullptr);
    std::vector<std::string> names(random.Range(1, 3));
    for (std::string& name : names)
        if (!wanted->npcName.empty())
            name = wanted->npcName[random.Range(0, static_cast<int>(wanted->npcName.size()))];
    SpawnSmartHelicopter(wanted->vehicleName, names, point->point, Quaternion::Identity);
}

// None when the player sees, or would hear, all that were drawn.
const RoadPoint* SmartHelicopterManager::DrawHiddenPoint() const
{
    constexpr int tries = 10;
    constexpr float leastDistance = 60.0f; // metres from the player
    const Vector3 player = playerManager->GetPlayerPosition();
    for (int i = 0; i < tries && !currentActiveSectors.empty(); ++i)
    {
        const int sector = currentActiveSectors[random.Range(0, static_cast<int>(currentActiveSectors.size()))];
        const std::span<const RoadPoint* const> points = spawnPoints.In(sector);
        const RoadPoint* point = points[random.Range(0, static_cast<int>(points.size()))];
        const Vector3 place = point->point + Vector3::Up * (player.y + HelicopterHeightAbovePlayer);
        if (Distance(place, player) > leastDistance && !trafficManager->IsInSight(place, Vector3::Forward))
            return point;
    }
    return nullptr;
}

int SmartHelicopterManager::SpawnSmartHelicopter(const std::string& helicopterName,
                                                 const std::vector<std::string>& npcNames, const Vector3& position,
                                                 const Quaternion& rotation)
{
    const auto* info = dataBaseManager->FindInfo<HelicopterInfo>(helicopterName);
    const auto status = std::make_shared<HelicopterStatus>();
    const float height = playerManager->GetPlayerPosition().y + HelicopterHeightAbovePlayer;
    if (info)
        NewVehicle::Fill(*status, *info, position + Vector3::Up * height, rotation, *dataBaseManager, *idGenerator,
                         random);
    if (!info || !NewVehicle::AddCrew(*status, npcNames, *dataBaseManager, *idGenerator))
    {
        if (!std::exchange(hasReportedUnknown, true))
            Log::Error("There is no helicopter \"{}\" with that crew", helicopterName);
        return -1;
    }
    status->removableInactiveSector = false;
    AddVehicleControl(status);
    return status->vehicleID;
}

// One at a time
void SmartHelicopterManager::RemoveOldHelicopters()
{
    for (const HeldVehicle& helicopter : vehicles)
    {
        VehicleStatus& status = *helicopter.status;
        if (!status.removableInactiveSector && policeManager->CurrentCriminalStars() > 0)
            continue;
        status.removableInactiveSector = true;
        if (sectorManager->IsInActiveSector(helicopter.view->GetPosition()))
            continue;
        RemoveVehicleControl(status.vehicleID);
        return;
    }
}

void SmartHelicopterManager::AddVehicleControl(std::shared_ptr<VehicleStatus> status)
{
    const auto& info = dynamic_cast<const HelicopterInfo&>(*status->info);
    auto helicopter = std::make_unique<HelicopterContainer>();
    auto& view = poolManager->GetFromPool<IHelicopterPresenter>(*complexHelicopterPresenterPrefab);
    helicopter->view = &view;
    status->SetUpView(*context, view, *info.model);
    status->engineSoundID = soundManager->Play(info.bladeSound, view.GetRootGameObject(), 1.0f);

    helicopter->vehicleParent = view.GetHelicopterVehicle();
    helicopter->autopilot.emplace(view, *policeManager, *playerManager, *npcShootManager,
                                  dataBaseManager->FindInfo<WeaponInfo>(info.mainGunWeaponName), status->vehicleID,
                                  HelicopterHeightAbovePlayer, houses);
    helicopter->autopilot->Init();
    helicopter->searchLight = view.GetRootGameObject().GetInChildren<SearchLight>();
    helicopter->crew.Seat(*context, *npcPresenterPrefab, *status, view);
    helicopter->status = std::move(status);
    ShowDamage(*helicopter);
    vehicles.Add(std::move(helicopter));
}

void SmartHelicopterManager::BeforeRemoval(HeldVehicle& vehicle)
{
    auto& helicopter = static_cast<HelicopterContainer&>(vehicle);
    if (helicopter.searchLight)
        helicopter.searchLight->SwitchOff();
    helicopter.crew.ReturnToPool(*poolManager);
}

void SmartHelicopterManager::SetCarRemovableInactiveSector(int id, bool removableInactiveSector)
{
    if (const HeldVehicle* helicopter = FindVehicle(id))
        helicopter->status->removableInactiveSector = removableInactiveSector;
}

// Damage

void SmartHelicopterManager::Push(Rigidbody& body, float force, const Vector3& point, const Vector3& direction)
{
    body.AddForceAt(direction * force, point, ForceMode::Impulse);
}

void SmartHelicopterManager::Reward()
{
    for (GameStatisticsType type : {GameStatisticsType::KillDriverOrPassenger, GameStatisticsType::KillPeople,
                                    GameStatisticsType::DestroyPoliceHelicopters})
        gameStatisticsManager->SendEvent(type, 1);
}

// The crew

bool SmartHelicopterManager::IsHitTargetLivelyAndNotDead(int targetID, const Vector3& hitPos,
                                                         const Vector3& hitDir) const
{
    const auto* helicopter = static_cast<const HelicopterContainer*>(FindVehicle(targetID));
    if (!helicopter)
        return false;
    const std::span<VehicleSit> seats = helicopter->view->GetSeats();
    int nearest = -1;
    float nearestDistance = INFINITY;
    for (int i = 0; i < helicopter->crew.SeatCount(); ++i)
    {
        if (!helicopter->crew.At(i) || helicopter->status->npcStatus[i]->isDead)
            continue;
        const float distance = Distance(seats[i].sitPosition->Position(), hitPos);
        if (distance < nearestDistance)
        {
            nearest = i;
            nearestDistance = distance;
        }
    }
    if (nearest < 0)
        return false;
    const VehicleSit& seat = seats[nearest];
    Vector3 entry;
    return ShootUtils::CheckBodyAtPositionHitted(hitPos, hitDir, *seat.damageCheckSitPosition,
                                                 seat.damageCheckCylinderRadius, seat.damageCheckCylinderHeight, entry);
}

void SmartHelicopterManager::GetAlivePolicemansPositions(std::vector<Policeman>& positions) const
{
    positions.clear();
    for (const HeldVehicle& helicopter : vehicles)
        VehicleUtils::FillPolicemansPositionsFromVehicle(positions, *helicopter.view, *helicopter.status);
}

bool SmartHelicopterManager::IsIDPoliceman(int id) const
{
    const HeldVehicle* helicopter = FindVehicle(id);
    return helicopter && std::ranges::any_of(helicopter->status->npcStatus, [](const auto& person)
                                             { return person && person->npcInfo->fraction == FractionType::Police; });
}
