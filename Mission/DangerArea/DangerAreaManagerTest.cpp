#include "Mission/DangerArea/DangerAreaHelper.h"
#include "Mission/DangerArea/IDangerAreaManager.h"
#include "Mission/Testing/MissionTest.h"

namespace
{
class DangerAreaManagerTest : public MissionTest
{
protected:
    DangerAreaManagerTest()
        : MissionTest(R"(, {"name": "Turf", "DangerAreaHelper": {"Areas": [
            {"Center": [100, 0, 0], "Size": [20, 20, 20], "FractionOwner": "Army"}, {"Center": [200, 0, 0], "Size": [20, 20, 20]},
            {"Center": [-50, 0, 0], "Size": [20, 20, 20], "FractionOwner": "Gangster"}, {"Center": [300, 0, 0], "Size": [20, 20, 20]},
            {"Center": [400, 0, 0], "Size": [20, 20, 20]}, {"Center": [0, 0, 300], "Size": [20, 20, 20]}]}, "children": [
            {"position": [-50.4, 0, 0], "BoxCollider": {"size": [2, 3, 4]}},
            {"position": [-50, 0, 0], "rotation": [0, 90, 0], "scale": [2, 2, 2], "active": false,
             "BoxCollider": {"centre": [0, 0, 0.6], "size": [5, 6, 7]}}]})")
    {
    }
    FractionType Owner() { return Bean<IDangerAreaManager>().GetActiveDangerAreaFraction(); }
};
}

TEST_F(DangerAreaManagerTest, NoticesThePlayerUntilHeLeaves)
{
    EXPECT_EQ(Owner(), FractionType::Player);
    Player().TeleportPlayer({-50, 0, 9}, {}, true);
    RunUntil([this] { return Owner() == FractionType::Gangster; });
    for (int i = 0; i < 30; ++i)
    {
        world.Run(0.1f);
        ASSERT_EQ(Owner(), FractionType::Gangster);
    }
    Player().TeleportPlayer({-50, 0, 12}, {}, true);
    world.Run(0.5f);
    EXPECT_EQ(Owner(), FractionType::Player);
}

TEST_F(DangerAreaManagerTest, CollidersResizeTheAreasAtTheirPlacesAndAddOthers)
{
    DangerAreaHelper& helper = *Scenes::FindComponent<DangerAreaHelper>();
    helper.ConvertCollidersToAreas();
    helper.ConvertCollidersToAreas();
    ASSERT_EQ(helper.Areas().size(), 7u);
    const DangerArea &resized = helper.Areas()[2], &added = helper.Areas()[6];
    EXPECT_EQ(resized.center, Vector3(-50, 0, 0));
    EXPECT_EQ(resized.size, Vector3(2, 3, 4));
    EXPECT_EQ(resized.fractionOwner, FractionType::Gangster);
    EXPECT_EQ(added.center, Vector3(-50, 0, 0.6f));
    EXPECT_EQ(added.size, Vector3(5, 6, 7));
    EXPECT_EQ(added.fractionOwner, FractionType::Army);
}
