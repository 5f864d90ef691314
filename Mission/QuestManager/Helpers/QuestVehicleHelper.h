#pragma once

#include "Engine/Data/FieldTypes.h"
#include "Engine/Maths/Quaternion.h"
#include "Mission/QuestManager/Helpers/Helper.h"
#include "Mission/SmartCars/ISmartCarManager.h"

#include <string>

// Whom a quest's vehicle is meant for.
NAMED_ENUM(VehicleGroup, None = 0, Player = 1, Enemy = 2)

struct QuestVehicleStatus
{
    int id = -1;
    VehicleGroup group = VehicleGroup::None;
    bool failQuestIfDestroyed = false;
    std::vector<Vector3> questWayPoints; // where it is to drive

    // Kept up to date in each frame.
    Vector3 currentPosition;
    Quaternion currentRotation;
    bool isAttachToAerostat = false; // hangs from a balloon
    bool isBindOnAerostat = false;   // which the player holds by a rope
    float timeInWater = 0.0f;        // seconds, where no engine runs
};

// The vehicles of a quest, with their crews. They stay when their part of the city goes to sleep. The quest gives them
// back to the city.
class QuestVehicleHelper final : public Helper
{
public:
    // Returns the ID. A speed limit of -1 is none.
    int SpawnQuestCarAtPosition(std::string_view vehicleName, const std::vector<std::string>& npcNames,
                                CarBehaviourType behaviour, const Vector3& position, const Quaternion& rotation,
                                VehicleGroup group, std::vector<Vector3> wayPoints, float overrideSpeedLimit);

    bool IsIDQuestVehicle(int id) const;

    // None when the vehicle is not the quest's. Valid until the next one comes or goes.
    QuestVehicleStatus* GetQuestVehicleStatusById(int id);

    // None when there are none.
    const std::vector<Vector3>* GetQuestVehicleWayPoints(int id) const;

    // Adds to the list, in the order in which they came.
    void GetIdsByGroup(VehicleGroup group, std::vector<int>& ids) const;

    void SetVehicleRemovableInactiveSector(int id, bool removable);
    void SetBehaviorForSmartVehicle(int id, CarBehaviourType behaviour);
    bool IsSmartVehicle(int id) const;
    bool IsPlayerInCar(int id) const;

    // False when the vehicle is not the quest's.
    bool RemoveVehicleFromQuest(int id);
    void RemoveAllVehiclesFromQuest();

    void VehicleWasDestroy(int vehicleID) override;
    void VehicleWasAttachAerostat(int vehicleID) override { SetAttached(vehicleID, true); }
    void VehicleWasDetachAerostat(int vehicleID) override { SetAttached(vehicleID, false); }
    void AerostatBind(int objectId) override { SetBound(objectId, true); }
    void AerostatBrakeBind(int objectId) override { SetBound(objectId, false); }
    void UpdateProcess() override;
    void ResetHelper() override { RemoveAllVehiclesFromQuest(); }

private:
    void FindPose(QuestVehicleStatus& status) const;

    // Nobody drives it off the bottom of the sea, so that it is as good as destroyed.
    bool HasSunk(QuestVehicleStatus& status) const;

    void SetAttached(int id, bool attached);
    void SetBound(int id, bool bound);

    std::vector<QuestVehicleStatus> vehicles; // in the order in which they came
};
