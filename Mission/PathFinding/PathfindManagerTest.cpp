#include "Engine/Device/Application.h"
#include "Global/Testing/ServicesTest.h"
#include "Mission/PathFinding/IPathfindManager.h"

namespace
{
using Points = std::vector<Vector3>;

// A yard of 80 m with a wall across it that one can drive round, and one agent who knows it.
class PathfindManagerTest : public ServicesTest
{
protected:
    PathfindManagerTest()
    {
        Application::SetCacheFolder("");
        StartServices(R"({"class": "PathfindManager", "navMeshAgentsCars": ["./Agent"]})", R"(
            {"name": "Agent", "components": [{"class": "NavAgent", "speed": 0, "areas": ["Drive"]}]},
            {"name": "Yard", "components": [{"class": "NavSurface", "area": "Drive", "radius": 1.5, "height": 2}]},
            {"name": "Floor", "position": [0, -0.5, 0], "components": [{"class": "BoxCollider", "size": [80, 1, 80]}]},
            {"name": "Wall", "position": [0, 1.5, 0], "components": [{"class": "BoxCollider", "size": [40, 3, 1]}]})");
        paths = &Bean<IPathfindManager>();
    }
    ~PathfindManagerTest() override { Application::SetCacheFolder(".cache"); }

    bool Ask(int id, const Vector3& from = Behind, const Vector3& to = Before)
    {
        return paths->CreatePathRequest(id, from, to, RequestAgent::Car);
    }

    // How many frames it takes until there are points; at most so many.
    int FramesUntilThere(int id, int most = 60)
    {
        int frames = 0;
        while (!paths->GetPointsFromPathRequest(id, points) && frames < most)
        {
            world.RunFrame(0.02f);
            ++frames;
        }
        return frames;
    }

    static constexpr Vector3 Behind{0, 0, -10};
    static constexpr Vector3 Before{0, 0, 10};
    IPathfindManager* paths = nullptr;
    Points points;
};
}

TEST_F(PathfindManagerTest, LeadsRoundAWallAgainAndAgain)
{
    ASSERT_TRUE(Ask(7));
    EXPECT_LT(FramesUntilThere(7), 12);
    ASSERT_GE(points.size(), 3u);
    EXPECT_LT(Distance(points.front(), Behind), 0.3f);
    EXPECT_LT(Distance(points.back(), Before), 0.3f);
    EXPECT_GT(std::abs(points[1].x), 20.0f);

    // The same again, for another owner, who wants to go elsewhere
    ASSERT_TRUE(Ask(8, Before, {30, 0, 30}));
    FramesUntilThere(8);
    EXPECT_EQ(points.size(), 2u);
    const Points old = points;
    EXPECT_TRUE(paths->GetPointsFromPathRequest(7, points));
    EXPECT_NE(points.size(), old.size());
}

TEST_F(PathfindManagerTest, HasOneRequestForEachOwner)
{
    EXPECT_TRUE(Ask(7));
    EXPECT_FALSE(Ask(7)) << "takes the first one back";
    EXPECT_FALSE(paths->RemovePathRequest(7));
    EXPECT_TRUE(Ask(7));
    world.Run(0.1f);
    EXPECT_TRUE(paths->RemovePathRequest(7)) << "while it is worked on";
    points = {Vector3::One};
    EXPECT_FALSE(paths->GetPointsFromPathRequest(7, points));
    EXPECT_EQ(points.size(), 1u);
}

TEST_F(PathfindManagerTest, WorksForOneAfterTheOther)
{
    for (int id = 1; id <= 4; ++id)
        Ask(id);
    paths->RemovePathRequest(2);
    const int first = FramesUntilThere(1);
    EXPECT_FALSE(paths->GetPointsFromPathRequest(3, points));
    EXPECT_GE(FramesUntilThere(3), 6);
    EXPECT_LT(first + FramesUntilThere(4), 60);
}

// Whoever asks now and then keeps his request, even one that can't be met.
TEST_F(PathfindManagerTest, ForgetsWhatNobodyAsksFor)
{
    const Vector3 nowhere{200, 0, 0};
    Ask(1);
    Ask(2, nowhere);
    Ask(3, nowhere);
    for (int second = 0; second < 7; ++second)
    {
        world.Run(1.0f);
        EXPECT_FALSE(paths->GetPointsFromPathRequest(3, points));
    }
    EXPECT_FALSE(paths->RemovePathRequest(1));
    EXPECT_FALSE(paths->RemovePathRequest(2));
    EXPECT_TRUE(paths->RemovePathRequest(3));
}
