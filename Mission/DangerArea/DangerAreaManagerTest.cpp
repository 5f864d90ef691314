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
            {"Center": [400, 0, 0], "Size": [20, 20, 20]}, {"Center": [0, 0, 300], "Size": [20, 20, 20]}]}})")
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
