#include "Mission/NPC/NPCPathFollower.h"

#include "Engine/Testing/WorldTest.h"

namespace
{
class NPCPathFollowerTest : public WorldTest
{
protected:
    NPCPathFollower path;
    const Vector3 start{0, 0, 0};
    const Vector3 corner{10, 0, 0};
    const Vector3 end{10, 0, 10};
};
}

TEST_F(NPCPathFollowerTest, CutsTheLastCorner)
{
    EXPECT_EQ(path.NextPoint(start, end), end); // no path yet
    path.Follow({start, corner, end});
    EXPECT_EQ(path.NextPoint(start, end), corner);
    EXPECT_FALSE(path.LastWaypointReached());
    path.NextPoint({9.5f, 0, 0}, end);
    EXPECT_TRUE(path.LastWaypointReached());
    EXPECT_EQ(path.NextPoint({9.5f, 0, 0}, end), end);
}

TEST_F(NPCPathFollowerTest, StaysWhereAPathEndsThatDoesNotArrive)
{
    const Vector3 roof{10, 20, 40};
    path.Follow({start, corner, end});
    path.NextPoint(corner, roof);
    EXPECT_EQ(path.NextPoint(corner, roof), end);
    EXPECT_EQ(path.NextPoint(end, roof), end);
    path.Drop();
    EXPECT_EQ(path.NextPoint(corner, roof), roof);
}

TEST_F(NPCPathFollowerTest, AsksForANewPathOnceAfterAWhile)
{
    path.Follow({start, corner, end});
    world.Run(4.9f);
    EXPECT_FALSE(path.IsOutdated());
    world.Run(0.3f);
    EXPECT_TRUE(path.IsOutdated());
    EXPECT_FALSE(path.IsOutdated());
}
