#pragma once

#include "Bindero/Core/GlobalContext.h"
#include "Engine/Data/ContentFiles.h"
#include "Engine/Storage/KeyValueStore.h"
#include "Engine/World.h"
#include "Global/LoadScene/GameModeType.h"
#include "Global/LoadScene/IGameModeManager.h"

// A running mission with the player on a wide level ground.
struct OpenMission
{
    OpenMission()
    {
        KeyValueStore::Main().Close(); // what the last one saved
        ContentFiles::Define("Scenes/MainLocation", R"({"objects": [
            {"name": "Ground", "layer": "Terrain", "position": [0, -0.5, 0], "components": [{"class": "BoxCollider", "size": [9999, 1, 9999]}]},
            {"name": "Town", "components": [{"class": "StaticCollidersHelper", "colliders": ["."]}]},
            {"name": "Places", "components": [{"class": "MapPlacesHelper", "places": [{"placeType": "Home", "placePoint": "."}]}]}]})");
        ContentFiles::Define("Databases/Districts", R"({"class": "DistrictDatabase"})"); // empty streets
        world.LoadScene("Menu");
        GlobalContext::Instance().GetBean<IGameModeManager>().RunGameMode(GameModeType::GlobalGame);
        world.Run(8.0f);
    }
    ~OpenMission() { ContentFiles::ForgetDefined(); }

    World world;
};
