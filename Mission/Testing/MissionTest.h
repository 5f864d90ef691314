#pragma once

#include "Bindero/Core/GlobalContext.h"
#include "Bindero/Core/SceneContext.h"
#include "Common/Database/IDatabaseManager.h"
#include "Common/Input/IInputManager.h"
#include "Engine/Physics/Rigidbody.h"
#include "Engine/Testing/WorldTest.h"
#include "Engine/Time/Time.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/SlotsManager/ISlotsManager.h"
#include "Mission/Explosion/IExplodableManager.h"
#include "Mission/NPC/NPCInfo.h"
#include "Mission/NPC/NPCStatus.h"
#include "Mission/Player/IPlayerManager.h"
#include "Mission/Police/IPoliceManager.h"
#include "Mission/RuntimeID/IRuntimeGeneratorID.h"
#include "Mission/TrafficManager/ITrafficManager.h"
#include "Mission/UniversalDialing/IUniversalDialer.h"
#include "Mission/Vehicle/Car/CarInfo.h"
#include "Mission/Vehicle/Car/CarStatus.h"

// A test in a running mission, with all its services, on a wide level ground where nobody else lives or drives. The
// player stands at the origin and looks along z.
class MissionTest : public WorldTest
{
protected:
    // With more objects in the location, such as R"(, {"name": "Lamp"})".
    explicit MissionTest(const std::string& objects = "", bool hasTraffic = false)
    {
        ContentFiles::Define("Scenes/MainLocation", R"({"objects": [
            {"name": "Ground", "layer": "Terrain", "position": [0, -0.5, 0], "components": [{"class": "BoxCollider", "size": [900, 1, 900]}]},
            {"name": "Town", "components": [{"class": "StaticCollidersHelper", "colliders": ["."]}]},
            {"name": "Places", "components": [{"class": "MapPlacesHelper", "places": [
                {"placeType": "Home", "placePoint": "./Home"}, {"placeType": "Hospital", "placePoint": "./FarHospital"},
                {"placeType": "Hospital", "placePoint": "./Hospital"}, {"placeType": "Police", "placePoint": "./Police"},
                {"placeType": "Port", "placePoint": "./Port"}]}],
             "children": [
                {"name": "Home"}, {"name": "FarHospital", "position": [90, 0, 0]}, {"name": "Hospital", "position": [50, 0, 0]},
                {"name": "Police", "position": [5, 0, 0]}, {"name": "Port", "position": [0, 0, 70]}]})" +
                                                        objects + "]}");
        if (!hasTraffic)
        {
            ContentFiles::Define("Databases/Districts", R"({"class": "DistrictDatabase"})");
            ContentFiles::Define("Databases/CopSpawns", R"({"class": "CopSpawnDatabase", "entities": [
                {"class": "CopSpawnSetInfo", "id": "CopAlarmLevel/Default"},
                {"class": "CopSpawnSetInfo", "id": "CopAlarmLevel/Alarm3", "stars": 3, "helicoptersMaxCount": 1,
                 "helicopterSpawnDelay": 0, "spawnHelicopters": ["/Traffic/PoliceHelicopter"]}]})");
        }
        ContentFiles::Define("Config/AdService", R"({"form": "None"})"); // which would offer its help and wait
        world.LoadScene("Menu");
        GlobalContext::Instance().GetBean<IGameModeManager>().RunGameMode("GlobalGame");
        world.Run(2.0f);
        RunUntil([] { return Time::Scale() > 0.0f; }); // behind the loading screen
        world.Run(0.5f);
    }

    template <class T>
    T& Bean()
    {
        return SceneContext::Instance().GetBean<T>();
    }

    // Fails when it takes longer than ten seconds.
    template <class Condition>
    void RunUntil(Condition holds)
    {
        for (int i = 0; i < 600 && !holds(); ++i)
            world.RunFrame(1.0f / 60.0f);
        ASSERT_TRUE(holds());
    }

    IPlayerManager& Player() { return Bean<IPlayerManager>(); }

    // The player's controls. A value stays until the next one.
    void Hold(InputType type, float value) { Bean<IInputManager>().RaiseInputEvent(type, value); }
    void Press(InputType type)
    {
        Hold(type, 1.0f);
        Hold(type, 0.0f);
    }

    // The first active one gets the first button.
    void Equip(const char* ability)
    {
        Bean<ISlotsManager>().UnequipItem("Kick");
        Bean<ISlotsManager>().EquipItem(ability);
        world.Run(0.5f); // the player may dress anew
    }

    // A vehicle of the traffic that stands there, whoever sits in it. Returns its ID.
    int Park(const char* vehicle, const std::vector<std::string>& crew = {}, const Vector3& position = {1.6f, 0, 0})
    {
        static const RoadPoint deadEnd; // so that drivers wait
        const auto& info = Bean<IDatabaseManager>().GetInfo<CarInfo>(vehicle);
        const auto status = std::make_shared<CarStatus>();
        status->vehicleID = Bean<IRuntimeGeneratorID>().GetUniqueID();
        status->info = &info;
        status->currentHealth = static_cast<float>(info.defaultHealth);
        status->lastWorldPosition = position;
        status->roadPointForReturnToTraffic = &deadEnd;
        for (const std::string& name : crew)
        {
            const auto& person = Bean<IDatabaseManager>().GetInfo<NPCInfo>(name);
            status->npcStatus.push_back(
                std::make_shared<NPCStatus>(Bean<IRuntimeGeneratorID>().GetUniqueID(), person, person.maxHealth));
        }
        Bean<ITrafficManager>().AddVehicleControl(status);
        world.Run(0.5f);
        return status->vehicleID;
    }

    // For crimes that nobody saw.
    void MakeWanted(int stars)
    {
        auto& police = Bean<IPoliceManager>();
        while (police.CurrentCriminalStars() < stars)
            police.PlayerCreateCriminal(Criminal::KillCar, -1, Player().GetPlayerPosition());
    }

    // Without hurting him. He gets up after some seconds.
    void KnockPlayerDown()
    {
        const int id = Player().GetPlayerID();
        Bean<IUniversalDialer>().Dial<IExplodableManager>(id).Explode(id, -1, {}, Vector3::Forward, 0.0f,
                                                                      DamageType::Fire, 300.0f, ForceMode::Impulse);
    }
};
