#pragma once

#include "Engine/Data/NamedEnum.h"
#include "Mission/Vehicle/IVehicleManager.h"

#include <string>
#include <string_view>
#include <vector>

class DataReader;
class DataValue;

// What an AI driver is up to. Data files may also name the file of any other CarBehaviourGraph.
NAMED_ENUM(CarBehaviourType, None = -1, CowardCar = 0, PoliceCar = 1, QuestCar = 2, QuestChaseCar = 3,
           QuestWayPointsCar = 4, Aerostat = 5, PoliceTank = 6, TrafficVehicle = 7, ReturnToTraffic = 8)
bool ReadOwnValue(const DataValue& value, CarBehaviourType& type, DataReader& reader);

// Cars with AI drivers.
class ISmartCarManager : public virtual IVehicleManager
{
public:
    // Returns the car's ID, -1 without a name. A speed limit of -1 is none.
    virtual int SpawnSmartCar(std::string_view carName, const std::vector<std::string>& npcNames,
                              const Vector3& position, const Quaternion& rotation, float overrideSpeedLimit) = 0;
    virtual void SetCarBehaviour(int idCar, CarBehaviourType behaviourType) = 0;
    virtual void SetSpeedLimit(int idCar, float speedLimit) = 0; // in place of that with which it came
};
