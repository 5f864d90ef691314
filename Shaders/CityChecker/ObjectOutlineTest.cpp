/*
 * Draws a black box before a black background, so that any green in the picture must come from the
 * outline. The tests look at single pixels to the right of the middle while they switch the
 * outline by hand, change its mode or let ShowNow() run out. The last one checks the smoothed
 * normals without drawing.
 */
#include "Shaders/CityChecker/ObjectOutline.h"

#include "Engine/Picture/Material.h"
#include "Engine/Picture/MeshRenderer.h"
#include "Engine/Testing/PictureTest.h"

class ObjectOutlineTest : public PictureTest
{
protected:
    ObjectOutlineTest()
    {
        LoadScene(R"({"objects": [
            {"name": "Eye", "tag": "MainCamera", "components": [{"class": "Camera", "fieldOfView": 90,
                "background": "Colour", "backgroundColour": "#000000"}]},
            {"name": "Box", "position": [0, -2, 10], "components": [
                {"class": "MeshRenderer", "mesh": {"class": "Mesh", "shapes": [{"size": [4, 4, 4], "colour": "#000000"}]}},
                {"class": "ObjectOutline", "outlineColor": "#00ff00", "outlineWidth": 100,
                    "maskMaterial": "/Materials/OutlineMask", "fillMaterial": "/Materials/OutlineFill"}]}]})");
        box = Scenes::Active().Find("Box");
    }

    // Along the middle line, 0 to 1 from the box to the picture's edge.
    static bool IsGreen(const Image& image, float x)
    {
        // The front of the box is 8 away and reaches 2 to the side, which at this field of view is
        // 2 / 8 * 60 = 15 pixels. So 0.29, column 97, lies just outside the box, and 0.6, column
        // 116, beyond the line.
        const uint8_t* pixel = image.At(80 + static_cast<int>(x * 60.0f), 60);
        return pixel[1] > 200 && pixel[0] < 60;
    }

    SceneObject* box;
};

TEST_F(ObjectOutlineTest, SurroundsAThingWhileItIsOn)
{
    Image image = Draw();
    EXPECT_FALSE(IsGreen(image, 0.0f));
    EXPECT_TRUE(IsGreen(image, 0.29f));
    EXPECT_FALSE(IsGreen(image, 0.6f));

    auto* outline = box->Get<ObjectOutline>();
    for (int i = 0; i < 2; ++i)
    {
        outline->SetEnabled(false);
        EXPECT_FALSE(IsGreen(Draw(), 0.29f));
        outline->SetEnabled(true);
        EXPECT_TRUE(IsGreen(Draw(), 0.29f));
    }
    // One entry for the box itself, one mask and one fill: switching repeatedly must not pile up
    // copies.
    EXPECT_EQ(box->Get<MeshRenderer>()->SharedMaterials().size(), 3u);

    // Nothing stands before the box, so there is no hidden part to fill.
    outline->SetOutlineMode(ObjectOutline::OutlineModes::SilhouetteOnly);
    EXPECT_FALSE(IsGreen(Draw(), 0.29f));
}

TEST_F(ObjectOutlineTest, EndsWhenNobodyAsksForItAnyMore)
{
    auto* outline = box->Get<ObjectOutline>();
    outline->SetEnabled(false);
    for (int i = 0; i < 5; ++i)
    {
        outline->ShowNow();
        EXPECT_TRUE(IsGreen(Draw(), 0.29f));
        world.RunFrame(0.02f);
    }
    // The last ShowNow() still covers the frame run in the loop; by the second of these the limit
    // is passed and Frame() has switched the outline off.
    world.RunFrame(0.02f);
    world.RunFrame(0.02f);
    EXPECT_FALSE(IsGreen(Draw(), 0.29f));
}

TEST_F(ObjectOutlineTest, CornersOfACubeHaveOneDirection)
{
    const Mesh& cube = *box->Get<MeshRenderer>()->SharedMesh();
    const std::vector<Vector3> normals = ObjectOutline::SmoothNormals(cube);
    const Vector3 middle = cube.GetBounds().centre;
    // Holds because the shape is a cube: the sum of the three face normals at a corner points
    // along its diagonal. In a box with unequal sides it would not.
    for (size_t i = 0; i < normals.size(); ++i)
        EXPECT_EQ(normals[i], (cube.Vertices()[i].position - middle).Normalised());
}
