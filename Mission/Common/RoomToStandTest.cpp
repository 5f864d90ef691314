#include "Mission/Common/RoomToStand.h"

#include "Engine/Testing/WorldTest.h"

namespace
{
class RoomToStandTest : public WorldTest
{
protected:
    // A street, and a house of 10 m with a wall of 2 m beside it.
    RoomToStandTest()
    {
        LoadScene(R"({"objects": [{"name": "Town", "components": [
            {"class": "BoxCollider", "centre": [0, -0.5, 0], "size": [90, 1, 90]},
            {"class": "BoxCollider", "centre": [0, 5, 0], "size": [8, 10, 8]},
            {"class": "BoxCollider", "centre": [5, 1, 0], "size": [0.2, 2, 40]}]}]})");
    }

    const LayerMask solid = Layers::Mask({"Default"});
};
}

TEST_F(RoomToStandTest, IsOnThisSideOfWallsAndNotFarBelow)
{
    EXPECT_FALSE(HasRoomToStand({4.1f, 0, 0}, solid));
    EXPECT_TRUE(HasRoomToStand({4.5f, 0, 0}, solid)) << "between house and wall";
    EXPECT_TRUE(HasRoomToStand({20, -0.3f, 0}, solid)) << "stands on the street";

    const std::optional<Vector3> beside = FindRoomToStand({5.2f, 1, 0}, solid);
    ASSERT_TRUE(beside);
    EXPECT_GT(beside->x, 5.4f);
    EXPECT_NEAR(beside->y, 0.0f, 0.01f);

    const Vector3 belowTheEaves{4.1f, 7, 0};
    EXPECT_FALSE(FindRoomToStand(belowTheEaves, solid));
    EXPECT_TRUE(FindRoomToStand(belowTheEaves, solid, 100.0f));
}
