#include "Mission/QuestManager/Helpers/QuestVehicleHelper.h"

#include "Engine/Physics/Physics.h"
#include "Engine/Time/Time.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/Water/IWaterManager.h"

#include <algorithm>

int QuestVehicleHelper::SpawnQuestCarAtPosition(std::string_view vehicleName, const std::vector<std::string>& npcNames,
                                                CarBehaviourType behaviour, const Vector3& position,
                                                const Quaternion& rotation, VehicleGroup group,
                                                std::vector<Vector3> wayPoints, float overrideSpeedLimit)
{
    ISmartCarManager& smartCarManager = questReferences->Get<ISmartCarManager>();
    const int id = smartCarManager.SpawnSmartCar(vehicleName, npcNames, position, rotation, overrideSpeedLimit);

    // Known before it drives: its driver asks for the way.
    QuestVehicleStatus& status = vehicles.emplace_back();
    status.id = id;
    status.group = group;
    status.questWayPoints = std::move(wayPoints);
    status.currentPosition = position;
    status.currentRotation = rotation;

    smartCarManager.SetCarRemovableInactiveSector(id, false);
    smartCarManager.SetCarBehaviour(id, behaviour);
    return id;
}

bool QuestVehicleHelper::IsIDQuestVehicle(int id) const
{
    return std::ranges::find(vehicles, id, &QuestVehicleStatus::id) != vehicles.end();
}

QuestVehicleStatus* QuestVehicleHelper::GetQuestVehicleStatusById(int id)
{
    const auto found = std::ranges::find(vehicles, id, &QuestVehicleStatus::id);
    return found == vehicles.end() ? nullptr : &*found;
}

const std::vector<Vector3>* QuestVehicleHelper::GetQuestVehicleWayPoints(int id) const
{
    const auto found = std::ranges::find(vehicles, id, &QuestVehicleStatus::id);
    return found == vehicles.end() || found->questWayPoints.empty() ? nullptr : &found->questWayPoints;
}

void QuestVehicleHelper::GetIdsByGroup(VehicleGroup group, std::vector<int>& ids) const
{
    for (const QuestVehicleStatus& status : vehicles)
        if (status.group == group)
            ids.push_back(status.id);
}

void QuestVehicleHelper::SetVehicleRemovableInactiveSector(int id, bool removable)
{
    if (IsPlayerInCar(id))
        return questReferences->Get<IPlayerManager>().SetCarRemovableInactiveSector(id, removable);
    for (IVehicleManager* manager : questReferences->vehicleManagerInstances)
        if (manager->IsContainsParentId(id))
            return manager->SetCarRemovableInactiveSector(id, removable);
}

void QuestVehicleHelper::SetBehaviorForSmartVehicle(int id, CarBehaviourType behaviour)
{
    questReferences->Get<ISmartCarManager>().SetCarBehaviour(id, behaviour);
}

bool QuestVehicleHelper::IsSmartVehicle(int id) const
{
    return questReferences->Get<ISmartCarManager>().IsContainsParentId(id);
}

bool QuestVehicleHelper::IsPlayerInCar(int id) const
{
    return questReferences->Get<IPlayerManager>().IsCarIDPlayer(id);
}

bool QuestVehicleHelper::RemoveVehicleFromQuest(int id)
{
    if (std::erase_if(vehicles, [id](const QuestVehicleStatus& status) { return status.id == id; }) == 0)
        return false;
    SetVehicleRemovableInactiveSector(id, true);
    if (IsSmartVehicle(id))
        SetBehaviorForSmartVehicle(id, CarBehaviourType::CowardCar);
    return true;
}

void QuestVehicleHelper::RemoveAllVehiclesFromQuest()
{
    while (!vehicles.empty())
        RemoveVehicleFromQuest(vehicles.back().id);
}

void QuestVehicleHelper::VehicleWasDestroy(int vehicleID)
{
    if (const QuestVehicleStatus* status = GetQuestVehicleStatusById(vehicleID); status && status->failQuestIfDestroyed)
        questReferences->Get<IQuestManager>().FailCurrentQuest();
}

void QuestVehicleHelper::SetAttached(int id, bool attached)
{
    if (QuestVehicleStatus* status = GetQuestVehicleStatusById(id))
        status->isAttachToAerostat = attached;
}

void QuestVehicleHelper::SetBound(int id, bool bound)
{
    if (QuestVehicleStatus* status = GetQuestVehicleStatusById(id))
        status->isBindOnAerostat = bound;
}

void QuestVehicleHelper::UpdateProcess()
{
    for (QuestVehicleStatus& status : vehicles)
    {
        FindPose(status);
        if (HasSunk(status) && status.failQuestIfDestroyed)
            return questReferences->Get<IQuestManager>().FailCurrentQuest();
    }
}

void QuestVehicleHelper::FindPose(QuestVehicleStatus& status) const
{
    if (IsPlayerInCar(status.id))
        status.currentPosition = questReferences->Get<IPlayerManager>().GetPlayerPosition();
    else
        for (const IVehicleManager* manager : questReferences->vehicleManagerInstances)
            if (manager->GetVehiclePositionAndRotation(status.id, status.currentPosition, status.currentRotation))
                return;
}

// On its roof or side it lies higher than whoever wants to get in.
static Vector3 GroundBelow(const Vector3& vehicle)
{
    constexpr float HeightOnRoof = 2.5f; // metres, of the tallest that quests use
    static const LayerMask solid = Layers::Mask({"Default", "Terrain"});
    RaycastHit ground;
    const bool isLying =
        Physics::Raycast(vehicle + Vector3::Up, -Vector3::Up, 1.0f + HeightOnRoof, ground, solid, Triggers::Ignored);
    return isLying ? ground.point : vehicle;
}

bool QuestVehicleHelper::HasSunk(QuestVehicleStatus& status) const
{
    constexpr float TimeToSink = 3.0f; // seconds, in which it may still roll out
    const bool isDeep = questReferences->Get<IWaterManager>().IsDeep(GroundBelow(status.currentPosition));
    status.timeInWater = isDeep ? status.timeInWater + Time::Delta() : 0.0f;
    return status.timeInWater > TimeToSink;
}
