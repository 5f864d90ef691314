#pragma once

#include "Common/Database/ContentNames.h"
#include "Mission/SmartCars/ISmartCarManager.h"
#include "Mission/Vehicle/VehicleInfo.h"

// The sound of the engine in one gear.
struct GearEngineSoundSettings
{
    float pitchMin = 0.0f;
    float pitchMax = 0.0f;
    float pitchChangeSpeed = 0.0f; // a second
    Curve pitchCurve;
    std::string sound;

    void Describe(Fields& fields)
    {
        fields("pitchMin", pitchMin)("pitchMax", pitchMax)("pitchChangeSpeed", pitchChangeSpeed);
        fields("pitchCurve", pitchCurve)("sound", sound, ContentNames::Sound);
    }
};

// A box before a car in traffic, in the car's own space.
struct TrafficSensor
{
    Vector3 offset;
    Vector3 halfExtends;

    void Describe(Fields& fields) { fields("offset", offset)("halfExtends", halfExtends); }
};

// A vehicle on wheels or tracks.
class CarInfo : public VehicleInfo
{
public:
    void Describe(Fields& fields) override;

    // In traffic
    RangedFloat afterBumpWaitingTime{2.0f, 5.0f}; // seconds
    TrafficSensor fullStopForwardSensor;
    TrafficSensor fullStopLeftSensor;
    TrafficSensor fullStopRightSensor;
    TrafficSensor decelerationForwardSensor;
    float compression = 0.7f; // how the springs look, 0..1
    float rotationSpeed = 3.5f;
    float velocityTrafficMin = 1.5f; // metres a second
    float velocityTrafficMax = 10.0f;
    float accelerationRate = 5.0f; // metres a second squared
    float decelerationRate = 6.5f;
    float rearOffset = 2.5f;                // from the middle to the rear, metres
    float checkPointDetectionRadius = 2.5f; // so near a point of the road is reached, metres

    std::vector<GearEngineSoundSettings> gearSoundSettings; // by gear, the lowest first
    std::string brakeSound;
    std::string trafficEngineSound; // while others drive

    CarBehaviourType preferedBehaviourType = CarBehaviourType::CowardCar;
    bool allowedToEnterForPedestrians = true;
};
