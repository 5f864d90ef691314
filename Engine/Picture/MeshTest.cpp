/*
 * Checks meshes by what can be measured from outside: the volume that their triangles enclose, how
 * many triangles there are and where the bounds end. Shapes are written as JSON text, defined as
 * content and loaded through Assets, so that reading them is tested along with building them.
 * Solids come first, then coarser bodies and shadows, then two copies of a mesh with bones joined
 * into one.
 */
#include "Engine/Picture/Mesh.h"

#include "Engine/Testing/WorldTest.h"

class MeshTest : public WorldTest
{
protected:
    static Mesh& Make(const std::string& shapes)
    {
        // A fresh name for each call keeps one shape from being taken for another.
        static int count = 0;
        const std::string name = "Mesh" + std::to_string(++count);
        ContentFiles::Define(name, R"({"class": "Mesh", "shapes": [)" + shapes + "]}");
        return Assets::Get<Mesh>(name);
    }
};

// Of a closed body whose faces all look outwards; a face that is missing or turned makes it wrong.
static float VolumeOf(const Mesh& mesh)
{
    float volume = 0.0f;
    const std::span<const uint32_t> triangles = mesh.Triangles(0);
    for (size_t i = 0; i < triangles.size(); i += 3)
    {
        const auto corner = [&](size_t k) { return mesh.Vertices()[triangles[i + k]].position; };
        // The volume of the pyramid from the origin to this triangle, with a sign that follows the
        // turn of its corners: (1, 0, 0), (0, 1, 0), (0, 0, 1) give 1 / 6. The origin may lie
        // outside, since what is counted beyond a closed body cancels out.
        volume += Dot(corner(0), Cross(corner(1), corner(2))) / 6.0f;
    }
    return volume;
}

TEST_F(MeshTest, SolidsAreClosedAndSeenFromOutside)
{
    const struct
    {
        std::string shape;
        // One taper of 0 makes a wedge, 24 / 2 = 12; two make a pyramid, 24 / 3 = 8. The outline
        // is a 4 by 4 square less a notch of 4 * 3 / 2 = 6, times the height 2. It is given in
        // both directions, which must not matter.
        float volume;
    } cases[] = {
        {R"({"size": [2, 3, 4]})", 24.0f},
        {R"({"size": [2, 3, 4], "bevel": 0.01})", 24.0f},
        {R"({"size": [2, 3, 4], "at": [5, -2, 1], "turn": [30, 40, 50]})", 24.0f},
        {R"({"size": [2, 3, 4], "taper": [0, 1]})", 12.0f},
        {R"({"size": [2, 3, 4], "taper": [0, 0]})", 8.0f},
        {R"({"size": [1, 1, 1], "repeat": [2, 3, 1], "step": [2, 2, 0]})", 6.0f},
        {R"({"kind": "Cylinder", "size": [2, 3, 4], "sides": 64})", 6.0f * Pi},
        {R"({"kind": "Cylinder", "size": [2, 3, 2], "sides": 64, "bevel": 0.01})", 3.0f * Pi},
        {R"({"kind": "Cylinder", "size": [2, 3, 2], "sides": 64, "taper": [0, 0]})", Pi},
        {R"({"kind": "Ball", "size": [2, 3, 4], "sides": 64})", 4.0f * Pi},
        {R"({"kind": "Outline", "size": [1, 2, 1], "points": [[0, 0], [4, 0], [4, 4], [2, 1], [0, 4]]})", 20.0f},
        {R"({"kind": "Outline", "size": [1, 2, 1], "points": [[0, 4], [2, 1], [4, 4], [4, 0], [0, 0]]})", 20.0f},
    };
    // 2 percent leaves room for bevels and flat sides: 64 of them enclose about 0.16 percent less
    // than a circle.
    for (const auto& [shape, volume] : cases)
        EXPECT_NEAR(VolumeOf(Make(shape)), volume, volume * 0.02f) << shape;
}

TEST_F(MeshTest, CoarseOnesHaveTheSameBodyWithFewTriangles)
{
    const struct
    {
        std::string shape;
        // An upper limit. For the tetrahedron with two extra corners 0.05 from one of its own, 4
        // means that those are gone.
        int triangles;
    } cases[] = {
        {R"({"size": [2, 3, 4], "bevel": 0.1})", 12},
        {R"({"size": [2, 3, 4], "turn": [30, 40, 50]})", 12},
        {R"({"kind": "Cylinder", "size": [2, 3, 2], "sides": 64})", 40},
        {R"({"kind": "Ball", "size": [2, 2, 2], "sides": 32})", 60},
        {R"({"kind": "Tube", "sides": 32, "rings": [{"size": [1, 1]}, {"at": [0, 1, 0], "size": [1.1, 1.1]},
            {"at": [0, 2, 0], "size": [1.1, 1.1]}, {"at": [0, 3, 0], "size": [1, 1]}]})",
         30},
        {R"({"kind": "Faces", "corners": [[0, 0, 0], [2, 0, 0], [0, 2, 0], [0, 0, 2], [0.05, 0, 0], [0, 0.05, 0]],
            "faces": [[0, 5, 4], [5, 2, 4], [4, 2, 1], [0, 3, 5], [5, 3, 2], [0, 4, 3], [4, 1, 3], [1, 2, 3]]})",
         4},
        // A thin bar, such as wheels are made of.
        {R"({"kind": "Faces", "corners": [[0, 0, 0], [0.04, 0, 0], [0.04, 0.04, 0], [0, 0.04, 0], [0, 0, 1], [0.04, 0, 1],
            [0.04, 0.04, 1], [0, 0.04, 1]], "faces": [[0, 3, 2, 1], [4, 5, 6, 7], [0, 1, 5, 4], [3, 7, 6, 2], [0, 4, 7, 3],
            [1, 2, 6, 5]]})",
         12},
    };
    for (const auto& [shape, triangles] : cases)
    {
        Mesh& fine = Make(shape);
        const Mesh& coarse = fine.Coarse(0.2f);
        EXPECT_LE(coarse.TriangleCount(), triangles) << shape;
        // Loose, as few triangles cut deep into round bodies; yet a thin bar squashed flat would
        // have no volume and fail.
        EXPECT_NEAR(VolumeOf(coarse), VolumeOf(fine), VolumeOf(fine) * 0.45f) << shape;
        // So small a tolerance must give back the mesh itself, not a copy.
        EXPECT_EQ(&fine.Coarse(0.001f), &fine);
    }
}

TEST_F(MeshTest, FarShadowsLeaveOutWhatLiesOnAWall)
{
    const std::string wall = R"({"size": [2, 3, 4]})", window = R"({"kind": "Panel", "at": [0, 1, -2.1]})";
    // 12 is the box alone: the window's 2 triangles must be gone.
    EXPECT_EQ(Make(wall + ", " + window).CoarseShadow(0.4f).TriangleCount(), 12);
    EXPECT_EQ(Make(window).CoarseShadow(0.4f).TriangleCount(), 2) << "a screen that stands alone";
}

TEST_F(MeshTest, CombinedMeshesKeepTheirBonesAndMergeTheirParts)
{
    ContentFiles::Define("Sleeve", R"({"class": "Mesh", "bones": [{"name": "Chest"}, {"name": "Arm", "at": [1, 0, 0]}],
        "shapes": [{"size": [1, 1, 1], "at": [1, 0, 0], "bone": "Arm"}, {"size": [1, 1, 1], "part": 1, "bone": "Chest"}]})");
    const Mesh& sleeve = Assets::Get<Mesh>("Sleeve");
    Mesh both;
    const Mesh::Source sources[] = {{&sleeve, {}}, {&sleeve, Matrix4::FromPose({0, 10, 0}, {})}};
    both.Combine(sources);
    EXPECT_EQ(both.PartCount(), 1);
    EXPECT_EQ(both.TriangleCount(), 48);
    EXPECT_FLOAT_EQ(both.GetBounds().High().y, 11.0f);
    ASSERT_EQ(both.GetSkin().influences.size(), both.Vertices().size());
    // Both sources name the same bones, so these are shared: 2, not 4.
    EXPECT_EQ(both.GetSkin().bones.size(), 2u);
    EXPECT_EQ(both.GetSkin().influences[48].bones[0], 1);
}
