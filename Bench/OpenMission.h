/*
 * Gives other benchmarks a mission on a bare plain. The constructor puts its own small scene and
 * an empty district database in place and only then starts the mission, which lasts as long as the
 * struct.
 */
#pragma once

#include "Bench/StartMission.h"
#include "Engine/Data/ContentFiles.h"

// A running mission with the player on a wide level ground.
struct OpenMission
{
    OpenMission()
    {
        ContentFiles::Define("Scenes/MainLocation", R"({"objects": [
            {"name": "Ground", "layer": "Terrain", "position": [0, -0.5, 0], "components": [{"class": "BoxCollider", "size": [9999, 1, 9999]}]},
            {"name": "Town", "components": [{"class": "StaticCollidersHelper", "colliders": ["."]}]},
            {"name": "Places", "components": [{"class": "MapPlacesHelper", "places": [{"placeType": "Home", "placePoint": "."}]}]}]})");
        ContentFiles::Define("Databases/Districts", R"({"class": "DistrictDatabase"})"); // empty streets
        StartMission(world);
    }

    World world;
};
