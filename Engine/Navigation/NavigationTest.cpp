/*
 * Tests navigation from the mesh up to walking agents. The fixture loads a yard with one surface
 * for people and one for cars, and FindPath runs frames until a request is answered, as a game
 * would. Expected numbers follow from the boxes in the scenes and the radius of the body, with
 * some room for the size of cells. Two tests load a scene of their own instead of the yard, and
 * one builds a mesh from bare triangles.
 */
#include "Engine/Device/Application.h"
#include "Engine/Navigation/NavAgent.h"
#include "Engine/Navigation/NavGeometry.h"
#include "Engine/Navigation/NavTiles.h"
#include "Engine/Testing/WorldTest.h"

namespace
{
// A yard of 40 m with a wall across it that has a gap at its right end, a flat roof, a ramp onto a platform and a bin.
constexpr const char* yard = R"({"objects": [
    {"name": "Yard", "components": [
        {"class": "NavSurface"},
        {"class": "NavSurface", "area": "Drive", "radius": 1.5, "height": 2}], "children": [
        {"name": "Floor", "position": [0, -0.5, 0], "components": [{"class": "BoxCollider", "size": [40, 1, 40]}]},
        {"name": "Wall", "position": [-2, 1.5, 0], "components": [{"class": "BoxCollider", "size": [36, 3, 1]}]},
        {"name": "Hut", "position": [-15, 2, -15], "components": [{"class": "BoxCollider", "size": [4, 4, 4]}]},
        {"name": "Ramp", "position": [10, 0.9, -12.2], "rotation": [-20, 0, 0], "components": [
            {"class": "BoxCollider", "size": [3, 0.2, 6]}]},
        {"name": "Platform", "position": [10, 1, -7], "components": [{"class": "BoxCollider", "size": [3, 2, 5]}]},
        {"name": "Crate", "position": [0, 0, 10], "components": ["Rigidbody", "BoxCollider"]},
        {"name": "Bin", "position": [0, 0.5, -10], "components": ["BoxCollider", {"class": "NavObstacle", "radius": 0.9}]}]},
    {"name": "Walker", "position": [-10, 0, -5], "components": [{"class": "NavAgent", "speed": 4}]}]})";

class NavigationTest : public WorldTest
{
protected:
    NavigationTest()
    {
        // Without a folder nothing is read from or left on disk, so the mesh is built anew for
        // each test.
        Application::SetCacheFolder("");
        LoadScene(yard);
    }
    ~NavigationTest() override { Application::SetCacheFolder(".cache"); }

    // The result refers to the corners of the one request, and the next call overwrites them.
    // Whoever needs them longer has to copy them.
    const std::vector<Vector3>& FindPath(const Vector3& from, const Vector3& to,
                                         uint32_t areas = NavAreaBit(NavArea::Walk))
    {
        request.Start(from, to, areas);
        EXPECT_TRUE(request.IsPending());
        for (int frame = 0; frame < 20 && request.IsPending(); ++frame)
            world.RunFrame(0.02f);
        EXPECT_FALSE(request.IsPending());
        return request.Corners();
    }

    PathRequest request;
};
}

TEST_F(NavigationTest, PathsLeadThroughGaps)
{
    const std::vector<Vector3>& corners = FindPath({-10, 0, -5}, {-10, 0, 5});
    ASSERT_GE(corners.size(), 3u);
    EXPECT_NEAR(Distance(corners.front(), {-10, 0, -5}), 0.0f, 0.2f);
    EXPECT_NEAR(Distance(corners.back(), {-10, 0, 5}), 0.0f, 0.2f);
    // The wall ends at x = 16 and a walker keeps 0.35 m away, so the corners between start and end
    // lie at about 16.35.
    for (size_t i = 1; i + 1 < corners.size(); ++i)
        EXPECT_GT(corners[i].x, 16.2f);
    EXPECT_FALSE(request.IsPartial());

    // Too narrow for a car: as near as it gets.
    EXPECT_LT(FindPath({-10, 0, -5}, {-10, 0, 5}, NavAreaBit(NavArea::Drive)).back().z, 0.0f);
    // The gap is 4 m wide. A radius of 1.5 m takes 3 cells of 0.6 m on either side, which leaves
    // 0.4 m, less than a cell.
    EXPECT_TRUE(request.IsPartial());

    // To the foot of the hut
    EXPECT_NEAR(Distance(FindPath({-5, 0, -15}, {-14.5f, 0, -15}).back(), {-12.5f, 0, -15}), 0.0f, 0.5f);

    // The first start is 80 m away from the floor, the second is no place at all; neither finds a
    // surface.
    EXPECT_TRUE(FindPath({100, 0, 0}, {0, 0, 5}).empty());
    EXPECT_TRUE(FindPath({NAN, 0, 0}, {0, 0, 5}).empty());
}

// A car takes the long way round a lawn, but gets off it when it stands there, and onto it when it must.
TEST_F(NavigationTest, PathsLeadRoundRoughGround)
{
    LoadScene(R"({"objects": [
        {"name": "Ground", "components": [{"class": "NavSurface", "area": "Drive", "radius": 1.5, "height": 2}, "NavSurface"], "children": [
            {"name": "Floor", "position": [0, -0.5, 0], "components": [{"class": "BoxCollider", "size": [60, 1, 60]}]},
            {"name": "Lawn", "position": [0, -0.4, 0], "components": [{"class": "BoxCollider", "size": [20, 1, 40]}, "NavRough"]}]}]})");
    const uint32_t drive = NavAreaBit(NavArea::Drive);
    const std::vector<Vector3> corners = FindPath({-15, 0, 0}, {15, 0, 0}, drive);
    ASSERT_GE(corners.size(), 4u);
    // Straight across, 23 m of widened lawn at six times the cost and 7 m of floor make 145. The
    // way round its corners is about 67 m long and wins.
    for (size_t i = 1; i + 1 < corners.size(); ++i)
        EXPECT_GT(std::abs(corners[i].z), 20.0f);
    // NavRough is for Drive unless told otherwise, so walkers go straight, with nothing but a
    // start and an end.
    EXPECT_EQ(FindPath({-15, 0, 0}, {15, 0, 0}).size(), 2u) << "on foot";
    EXPECT_LT(Distance(FindPath({0, 0.1f, 0}, {15, 0, 0}, drive).back(), {15, 0, 0}), 0.3f);
    EXPECT_LT(Distance(FindPath({15, 0, 0}, {0, 0.1f, 0}, drive).back(), {0, 0.1f, 0}), 0.3f);
}

TEST_F(NavigationTest, RampsAreGroundAndInsidesAreNot)
{
    // The platform is 2 m high, more than a step, so the way up is the ramp, whose 20 degrees are
    // within the slope of 45.
    const std::vector<Vector3>& corners = FindPath({0, 0, -15}, {10, 2, -7});
    ASSERT_FALSE(corners.empty());
    EXPECT_NEAR(corners.back().y, 2.0f, 0.2f);
    EXPECT_FALSE(request.IsPartial());

    // From the middle of the hut it is 2 m to its walls, so a radius of 1.5 m finds ground only if
    // the inside counts as such.
    const auto inside = NavMesh::NearestPoint({-15, 0, -15}, 1.5f, NavAreaBit(NavArea::Walk));
    EXPECT_FALSE(inside.has_value());
    const auto roof = NavMesh::NearestPoint({-15, 4.3f, -15}, 1.0f, NavAreaBit(NavArea::Walk));
    ASSERT_TRUE(roof.has_value());
    EXPECT_NEAR(roof->y, 4.0f, 0.2f);
    EXPECT_FALSE(NavMesh::NearestPoint({0, 9, 0}, 2.0f).has_value());
    // The crate here has a Rigidbody and is left out when the surface collects its colliders.
    EXPECT_TRUE(NavMesh::NearestPoint({0, 0, 10}, 0.2f).has_value()); // bodies leave no holes
}

TEST_F(NavigationTest, AgentsWalkToTheirDestination)
{
    SceneObject& walker = *Scenes::Active().Roots()[1];
    NavAgent& agent = *walker.Get<NavAgent>();
    ASSERT_TRUE(agent.SetDestination({10, 0, 5}));
    EXPECT_TRUE(agent.IsPathPending());
    float nearestToWall = 100.0f;
    // 15 seconds at 4 m/s are enough for 60 m; the way through the gap has about 36.
    for (int i = 0; i < 900; ++i)
    {
        world.RunFrame(1.0f / 60.0f);
        const Vector3 position = walker.Position();
        // Looks only at the stretch beside the wall, as the walker has to cross z = 0 in the gap.
        // Half the wall and the radius make 0.85 m, of which 0.75 must be kept.
        if (position.x < 16.0f)
            nearestToWall = std::min(nearestToWall, std::abs(position.z));
        EXPECT_LE(agent.Velocity().Length(), 4.01f);
    }
    EXPECT_NEAR(Distance(walker.Position(), {10, 0, 5}), 0.0f, 0.2f);
    EXPECT_LT(agent.RemainingDistance(), 0.2f);
    EXPECT_GT(nearestToWall, 0.75f);

    // A disabled agent takes no destination but can still be warped, provided there is ground near
    // the place. It is put onto that ground: from 0.5 m down to about 0.
    agent.SetEnabled(false);
    EXPECT_FALSE(agent.SetDestination({0, 0, 5}));
    EXPECT_FALSE(agent.Warp({500, 0, 0}));
    EXPECT_TRUE(agent.Warp({-5, 0.5f, -10}));
    EXPECT_NEAR(walker.Position().y, 0.0f, 0.2f);

    // Around the bin
    agent.SetEnabled(true);
    // The bin isn't part of the mesh, so the straight path leads right through it and the agent
    // itself has to keep clear.
    agent.SetDestination({5, 0, -10});
    float nearestToBin = 100.0f;
    for (int i = 0; i < 300; ++i)
    {
        world.RunFrame(1.0f / 60.0f);
        nearestToBin = std::min(nearestToBin, Distance(walker.Position(), {0, 0, -10}));
    }
    EXPECT_NEAR(walker.Position().x, 5.0f, 0.2f);
    EXPECT_GT(nearestToBin, 0.7f);
}

TEST(NavTilesTest, KeepsWhatWasWorkedOutAndKnowsDamage)
{
    NavGeometry geometry;
    geometry.points = {{0, 0, 0}, {0, 0, 50}, {50, 0, 0}, {50, 0, 50}};
    // The order of the corners makes both triangles face upwards; Recast takes others for too
    // steep to walk on.
    geometry.triangles = {0, 1, 2, 2, 1, 3};
    geometry.isGround = {true, true};
    const std::string text = NavTiles::Build(geometry, {})->Save();
    const auto tiles = NavTiles::Load(text);
    ASSERT_TRUE(tiles);
    EXPECT_TRUE(tiles->NearestPoint({25, 0, 25}, 0.5f).has_value());

    std::string damaged = text;
    // One bit changed in the middle no longer fits the digest. The shortened text below has other
    // bytes where the digest should be, and the empty one is too short to hold any.
    damaged[text.size() / 2] ^= 1;
    EXPECT_FALSE(NavTiles::Load(damaged));
    EXPECT_FALSE(NavTiles::Load(text.substr(0, text.size() - 100)));
    EXPECT_FALSE(NavTiles::Load(""));
}

// Behind a fence there is just enough room for a car that has strayed there.
TEST_F(NavigationTest, PathsBeginWhereOneGetsOn)
{
    LoadScene(R"({"objects": [
        {"name": "Ground", "components": [{"class": "NavSurface", "area": "Drive", "radius": 1.5, "height": 2}], "children": [
            {"name": "Floor", "position": [0, -0.5, 0], "components": [{"class": "BoxCollider", "size": [40, 1, 40]}]},
            {"name": "Fence", "position": [-14.5, 0.5, 0], "components": [{"class": "BoxCollider", "size": [0.2, 1, 40]}]}]}]})");
    // Between the floor's edge at -20 and the fence at -14.6, a car's middle has 2.4 m by 37 m,
    // about 89 square metres. That is less than the 112.5 an island needs, so the strip is closed
    // and the nearest point lies beyond the fence, at about -12.9.
    const Vector3 start = *NavMesh::NearestPoint({-17.2f, 0, 0}, 10.0f, NavAreaBit(NavArea::Drive));
    EXPECT_GT(start.x, -13.5f);
    EXPECT_LT(Distance(FindPath(start, {15, 0, 10}, NavAreaBit(NavArea::Drive)).back(), {15, 0, 10}), 0.3f);
}
