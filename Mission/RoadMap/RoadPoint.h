#pragma once

#include "Common/Database/ContentNames.h"
#include "Engine/Data/Fields.h"
#include "Mission/TrafficManager/CarForSpawn.h"

#include <string>
#include <vector>

// A place on a road, for cars or for pedestrians. Nobody changes one at run time, and they are compared by identity.
struct RoadPoint
{
    bool spawner = true; // things may appear here
    bool parking = true; // for cars
    Vector3 point;
    Quaternion rotation;                 // of a parked car
    float speedLimit = 10.0f;            // of cars on their way here, metres a second
    float reachRadius = 1.0f;            // so near a pedestrian has reached it, metres
    bool isGuard = false;                // a pedestrian stands here
    std::vector<std::string> npcTypes;   // who may appear here
    CarForSpawn* carForSpawn = nullptr;  // in place of what the district would choose
    std::vector<int> linkedPointIndexes; // where one can go from here

    void Describe(Fields& fields)
    {
        fields("spawner", spawner)("parking", parking)("point", point)("rotation", rotation)("speedLimit", speedLimit)(
            "reachRadius", reachRadius)("isGuard", isGuard)("npcTypes", npcTypes, ContentNames::Person)(
            "carForSpawn", carForSpawn)("linkedPointIndexes", linkedPointIndexes);
    }
};
