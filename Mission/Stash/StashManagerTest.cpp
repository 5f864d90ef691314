#include "Engine/Objects/SceneObject.h"
#include "Global/Testing/ServicesTest.h"
#include "Mission/SpatialObjects/ISpatialObjectManager.h"
#include "Mission/Testing/CameraServices.h"
#include "Mission/Testing/StillCamera.h"

namespace
{
// A city of ten by ten sectors, 100 m each, around the origin. The camera stands in the one with the lamp.
class StashManagerTest : public ServicesTest
{
protected:
    void SetUp() override
    {
        StartServices(R"("QuietSceneLoading", "SectorManager", "StashManager", "SpatialObjectManager")");
        city = &LoadScene(R"({"objects": [
            {"name": "Scenery", "SemiStaticBatchingHelper": {"SectorStaticObjects": ["Lamp", "Bench", "Barrel"]}},
            {"name": "Props", "PDOHelper": {"PseudoDynObjects": ["Barrel"]}},
            {"name": "Quests", "SpatialObjectHelper": {"sectorContainers": [
                {"sector": 55, "elements": ["Lamp"]}, {"sector": 59, "elements": ["Gate"]}]}},
            {"name": "Lamp", "active": false, "position": [50, 0, 50], "SpatialObject": {"gameObjectId": 7}},
            {"name": "Bench", "position": [450, 0, 50]},
            {"name": "Barrel", "position": [450, 0, 50], "BoxCollider": {}, "PseudoDynamicObject": {}},
            {"name": "Gate", "position": [450, 0, 50], "SpatialObject": {"gameObjectId": -3}}]})",
                          "City");
        walker = &SceneObject::Create("Walker");
        Bean<ICameraManager>().SetFollowTarget(walker, false);
        GoTo({50, 0, 50});
        dynamic_cast<QuietSceneLoading&>(Bean<ILoadSceneManager>()).TellLocation(*city);
    }

    void GoTo(const Vector3& position)
    {
        walker->SetPosition(position);
        Bean<ISectorManager>().UpdateActiveSectorsNow();
    }

    bool IsThere(const char* name) { return city->Find(name)->IsActive(); }

    Scene* city = nullptr;
    SceneObject* walker = nullptr;
};
}

TEST_F(StashManagerTest, ShowsSceneryWhereSectorsAreActive)
{
    EXPECT_TRUE(IsThere("Lamp"));
    EXPECT_FALSE(IsThere("Bench"));
    GoTo({350, 0, 50});
    EXPECT_FALSE(IsThere("Lamp"));
    EXPECT_TRUE(IsThere("Bench"));
    GoTo({50, 0, 50});
    EXPECT_FALSE(IsThere("Bench"));
    EXPECT_TRUE(IsThere("Barrel")); // props have their own manager
}

TEST_F(StashManagerTest, QuestsFindObjectsByTheirNumbers)
{
    auto& objects = Bean<ISpatialObjectManager>();
    EXPECT_EQ(objects.GetSpatialObject(-3), city->Find("Gate"));
    EXPECT_EQ(objects.GetSpatialObject(8), nullptr);
    objects.EnableObjectById(8, false);
    objects.EnableObjectById(-3, false);
    EXPECT_FALSE(IsThere("Gate"));
    city->Find("Gate")->DestroyNow();
    EXPECT_EQ(objects.GetSpatialObject(-3), nullptr);
}
