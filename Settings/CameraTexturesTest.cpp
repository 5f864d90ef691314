// The features that hand a camera's textures to shaders.

#include "Engine/Picture/Camera.h"
#include "Engine/Picture/GraphicsObjects.h"
#include "Engine/Picture/RenderFeature.h"
#include "Engine/Picture/RenderTexture.h"
#include "Engine/Testing/PictureTest.h"

#include <gmock/gmock.h>

// A red box, 4 m wide, whose front is 8 m before the camera. The picture is 16 m high there.
class CameraTexturesTest : public PictureTest
{
protected:
    CameraTexturesTest()
    {
        ContentFiles::Define("Shaders/Red.glsl", R"(uniform mat4 _ViewProjection;
#vertex
void main() { gl_Position = _ViewProjection * vec4(WorldPosition(), 1.0); }
#fragment
out vec4 colour;
void main() { colour = vec4(1.0, 0.0, 0.0, 1.0); }
)");
        LoadScene(R"({"objects": [
            {"name": "Eye", "tag": "MainCamera", "Camera": {"fieldOfView": 90, "nearDistance": 4, "farDistance": 100,
                "background": "Colour", "backgroundColour": "#0000ff"}},
            {"name": "Box", "position": [0, 0, 10], "MeshRenderer": {
                "mesh": {"class": "Mesh", "shapes": [{"at": [0, -2, 0], "size": [4, 4, 4]}]},
                "materials": [{"class": "Material", "shader": "/Shaders/Red.glsl"}]}}]})");
    }

    RenderFeature& AddFeature(const std::string& text)
    {
        // The running number gives each feature a content name of its own, so a later one does not
        // redefine an earlier one.
        const std::string name = "Feature" + std::to_string(++featureCount);
        ContentFiles::Define(name, text);
        RenderFeature& feature = Assets::Get<RenderFeature>(name);
        RenderFeature::Add(feature);
        return feature;
    }

    // Shows the numbers of a texture from -1 to 1 as 0 to 200.
    RenderFeature& AddOutput(const std::string& fields, const std::string& shownTexture = "_InputTexture")
    {
        // The texture's name is part of the path, as each name needs a shader with its own
        // sampler.
        ContentFiles::Define("Shaders/Show" + shownTexture + ".glsl", fmt::format(R"(#include "FullScreen.glsl"
uniform sampler2D {0};
#fragment
out vec4 colour;
void main() {{ colour = vec4((texture({0}, uv).rgb + 1.0) * 100.0 / 255.0, 1.0); }}
)",
                                                                                  shownTexture));
        return AddFeature(R"({"class": "OutputTextureRendererFeature", )" + fields +
                          R"(, "material": {"class": "Material", "shader": "/Shaders/Show)" + shownTexture +
                          ".glsl\"}}");
    }

    // Reverses the scale of the shader from AddOutput: a red of 0 is read as -1, 100 as 0 and 200
    // as 1. One step of a pixel is 0.01, hence the small tolerances in the tests.
    static Vector3 NumbersAt(const Image& image, int x = 80, int y = 60)
    {
        const uint8_t* pixel = image.At(x, y);
        return Vector3(pixel[0], pixel[1], pixel[2]) * 0.01f - Vector3::One;
    }

    static auto IsNear(const Vector3& expected)
    {
        return testing::Truly([expected](const Vector3& seen) { return Distance(seen, expected) < 0.02f; });
    }

    // The object must exist and be in the active scene, as the result is dereferenced unchecked.
    static SceneObject& Find(const char* name) { return *Scenes::Active().Find(name); }

    int featureCount = 0;
};

TEST_F(CameraTexturesTest, TheChosenTextureIsDrawnOverThePicture)
{
    const struct
    {
        const char* type;
        float box; // red of it
        // With clip distances of 4 and 100, a front at 8 m has a depth of 100 / 96 * (1 - 4 / 8) =
        // 0.52, and the empty background has 1. In the colour texture the box is all red and the
        // blue background has no red.
        float background;
    } cases[] = {{"OpaqueColor", 1.0f, 0.0f}, {"Depth", 0.52f, 1.0f}};
    for (const auto& test : cases)
    {
        // An empty name makes the feature fall back to _BlitTexture, which is what this shader
        // samples.
        RenderFeature& feature =
            AddOutput(fmt::format(R"("textureType": "{}", "textureName": "")", test.type), "_BlitTexture");
        const Image image = Draw();
        EXPECT_NEAR(NumbersAt(image).x, test.box, 0.015f) << test.type;
        EXPECT_NEAR(NumbersAt(image, 5, 5).x, test.background, 0.015f) << test.type;
        // Otherwise this feature would still draw over the picture in the next round.
        RenderFeature::Remove(feature);
    }
}

TEST_F(CameraTexturesTest, NormalsAreThoseOfTheNearestSideInTheWorld)
{
    AddOutput(R"("textureType": "Normal")");
    // Turned by 45 degrees, the box points an edge at the camera, so pixels 8 to the left and
    // right of the centre see two different sides. Each normal has 0.707 along x and z.
    Find("Box").SetPose({0, 0, 10}, Quaternion::Euler(0, 45, 0));
    const Image image = Draw();
    EXPECT_THAT(NumbersAt(image, 72), IsNear({-0.707f, 0, -0.707f}));
    EXPECT_THAT(NumbersAt(image, 88), IsNear({0.707f, 0, -0.707f}));
    // Where nothing was drawn the normal is zero.
    EXPECT_THAT(NumbersAt(image, 5, 5), IsNear({}));
}

TEST_F(CameraTexturesTest, MotionVectorsTellHowThingsAndTheCameraMove)
{
    AddOutput(R"("textureType": "MotionVector")");
    RenderTexture texture(32, 32); // another camera has a past of its own
    SceneObject::Create("Second").Add<Camera>().SetTarget(&texture);
    // The first picture has no earlier one to compare with, so nothing counts as moved.
    EXPECT_THAT(NumbersAt(Draw()), IsNear({}));
    const int made = GraphicsObjects::madeCount;

    // The picture is 16 m high at the box's front, so 1.6 m up is 0.1 of its height. The second
    // drawing finds the box where it was and gives zero.
    Find("Box").SetPosition({0, 1.6f, 10});
    EXPECT_THAT(NumbersAt(Draw()), IsNear({0, 0.1f, 0}));
    EXPECT_THAT(NumbersAt(Draw()), IsNear({}));
    // Raising the camera by 3.2 m moves the box down by 0.2 of the picture. The box now spans
    // heights from -0.4 to 3.6, so the centre still hits it.
    Find("Eye").SetPosition({0, 3.2f, 0});
    EXPECT_THAT(NumbersAt(Draw()), IsNear({0, -0.2f, 0}));
    Find("Eye").SetPosition({5, 3.2f, 0});
    Find("Box").SetPosition({5, 1.6f, 10});
    EXPECT_THAT(NumbersAt(Draw()), IsNear({})) << "They go side by side";
    // Later pictures have to reuse the graphics objects of the first and make none of their own.
    EXPECT_EQ(GraphicsObjects::madeCount, made);
}

TEST_F(CameraTexturesTest, ShadersGetACopyOfWhatTheMainCameraSaw)
{
    AddFeature(R"({"class": "PerCameraOpaqueTextureFeature", "globalTextureName": "_Behind"})");
    // This feature hands its depth over as _InputTexture, which the shader does not sample. What
    // shows is _Behind, set for all shaders by the feature above: red at the box and blue beside
    // it.
    AddOutput(R"("textureType": "Depth")", "_Behind");
    const Image image = Draw();
    EXPECT_THAT(NumbersAt(image), IsNear({1, 0, 0}));
    EXPECT_THAT(NumbersAt(image, 5, 5), IsNear({0, 0, 1}));

    // Without the tag no new copy is made. The box is hidden too, so a fresh copy would be blue at
    // the centre and could not pass for the old one.
    Find("Eye").SetTag("Untagged");
    Find("Box").SetActive(false);
    EXPECT_THAT(NumbersAt(Draw()), IsNear({1, 0, 0})) << "The last copy stays";
}
