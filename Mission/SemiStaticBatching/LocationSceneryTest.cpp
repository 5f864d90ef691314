// What makes a location's scenery cheap to draw and firm to climb.

#include "Engine/Picture/MeshRenderer.h"
#include "Engine/Picture/StaticBatch.h"
#include "Global/Testing/ServicesTest.h"
#include "Mission/StaticColliders/IStaticColliderManager.h"
#include "Mission/Testing/CameraServices.h"
#include "Mission/Testing/StillCamera.h"

#include <gmock/gmock.h>

class LocationSceneryTest : public ServicesTest
{
protected:
    // Loading a scene in these tests doesn't announce it as a location, so a test loads it first
    // and then hands it over here. The cast throws unless QuietSceneLoading is among the started
    // services.
    Scene& Tell(Scene& scene)
    {
        dynamic_cast<QuietSceneLoading&>(Bean<ILoadSceneManager>()).TellLocation(scene);
        return scene;
    }
};

TEST_F(LocationSceneryTest, IsJoinedBySectorAndForTheWholeCity)
{
    // The template is inactive, so the check of IsActive below passes only if the copies are
    // switched on.
    ContentFiles::Define("Volume", R"({"tag": "Volume", "active": false})");
    StartServices(R"("QuietSceneLoading", "SectorManager",
        {"class": "SemiStaticBatchingManager", "volumePrefab": "/Volume"})");
    SceneObject& walker = SceneObject::Create("Walker");
    Bean<ICameraManager>().SetFollowTarget(&walker, false);
    const std::string cube = R"("components": [{"class": "MeshRenderer", "mesh": {"class": "Mesh", "shapes": [{}]}}])";
    // Bench and Bin fall into sector 55, and Tree with x = 150 into 56. Lost is outside the city
    // and must yield no volume, while Street is found through its parent Streets.
    Tell(LoadScene(R"({"objects": [
        {"name": "Scenery", "SemiStaticBatchingHelper": {"SectorStaticObjects": ["Bench", "Bin", "Tree", "Lost"],
            "StaticGlobal": ["Streets"]}},
        {"name": "Bench", "position": [50, 0, 50], )" +
                       cube + R"(}, {"name": "Bin", "position": [60, 0, 50], )" + cube +
                       R"(}, {"name": "Tree", "position": [150, 0, 50], )" + cube +
                       R"(}, {"name": "Lost", "position": [99999, 0, 50], )" + cube +
                       R"(}, {"name": "Streets", "children": [{"name": "Street", )" + cube + "}]}]}",
                   "City"));
    std::vector<std::string> volumes;
    for (const auto& root : Scenes::Active().Roots())
        if (root->Get<StaticBatch>() && root->Tag() == "Volume" && root->IsActive())
            volumes.push_back(root->Name());
    // Bench and Bin share a volume. Those of sectors come before the one of the whole city, in the
    // order in which the helper lists their objects.
    EXPECT_EQ(volumes, (std::vector<std::string>{"Volume_55_Materials/World", "Volume_56_Materials/World",
                                                 "GlobalStaticVolume_Materials/World"}));
}

TEST_F(LocationSceneryTest, OnlyWhatTheLocationNamesIsStatic)
{
    // Started before the scene is loaded, so that the manager is there when Tell announces the
    // location.
    StartServices(R"("QuietSceneLoading", "StaticColliderManager")");
    const auto& colliders = Bean<IStaticColliderManager>();
    Scene& city = LoadScene(R"({"objects": [
        {"name": "Firm", "StaticCollidersHelper": {"colliders": ["House"]}},
        {"name": "House", "children": [{"name": "Wall", "BoxCollider": {}},
            {"name": "Gate", "BoxCollider": {}, "Rigidbody": {}}]},
        {"name": "Car", "BoxCollider": {}}]})",
                            "City");
    const auto isStatic = [&](const char* name)
    { return colliders.ColliderIsStatic(*city.Find(name)->Get<Collider>()); };
    EXPECT_FALSE(isStatic("House/Wall")) << "no location yet";
    Tell(city);
    EXPECT_TRUE(isStatic("House/Wall"));
    // A body that physics can move isn't static, even below an object that the helper names.
    EXPECT_FALSE(isStatic("House/Gate"));
    EXPECT_FALSE(isStatic("Car"));
}
