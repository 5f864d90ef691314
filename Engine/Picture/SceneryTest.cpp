#include "Engine/Picture/Light.h"
#include "Engine/Picture/MeshRenderer.h"
#include "Engine/Picture/ParticleSystem.h"
#include "Engine/Picture/SkinnedMeshRenderer.h"
#include "Engine/Testing/PictureTest.h"

#include <fmt/format.h>

// What cameras see of the world. Colours are compared by which is stronger, since light changes them.
class SceneryTest : public PictureTest
{
protected:
    // A camera at the origin that looks along +z over 10 m to each side at the depth of 10 m.
    Scene& LoadView(const std::string& objects)
    {
        return LoadScene(R"({"objects": [{"name": "Eye", "tag": "MainCamera", "components": [{"class": "Camera",
            "fieldOfView": 90, "background": "Colour", "backgroundColour": "#000000"}]}, )" +
                         objects + "]}");
    }

    static std::string Box(const std::string& name, const std::string& position, const std::string& colour)
    {
        return R"({"name": ")" + name + R"(", "position": )" + position +
               R"(, "components": [{"class": "MeshRenderer", "mesh": {"class": "Mesh", "shapes": [{"at": [0, -1, 0],
               "size": [2, 2, 2], "colour": ")" +
               colour + R"("}]}}]})";
    }

    // '.' for nothing, else the strongest channel at a place of the picture: x and y -1..1.
    static char At(const Image& image, float x, float y)
    {
        const uint8_t* pixel =
            image.At(static_cast<int>((x * 0.5f + 0.5f) * 159), static_cast<int>((0.5f - y * 0.5f) * 119));
        const int strongest = static_cast<int>(std::max_element(pixel, pixel + 3) - pixel);
        return pixel[strongest] < 20 ? '.' : "rgb"[strongest];
    }
};

TEST_F(SceneryTest, TheWorldIsLeftHandedAndNearThingsHideFarOnes)
{
    LoadView(Box("Right", "[5, 0, 10]", "#ff0000") + "," + Box("Up", "[0, 5, 10]", "#00ff00") + "," +
             Box("Far", "[0, 0, 30]", "#ff0000") + "," + Box("Near", "[0, 0, 10]", "#0000ff") + "," +
             Box("Behind", "[-5, 0, -10]", "#ff0000"));
    const Image image = Draw();
    EXPECT_EQ(At(image, 0.4f, 0), 'r');
    EXPECT_EQ(At(image, 0, 0.5f), 'g');
    EXPECT_EQ(At(image, 0, 0), 'b');
    EXPECT_EQ(At(image, -0.4f, 0), '.');
}

TEST_F(SceneryTest, ValuesOfOneRendererChangeItAlone)
{
    Scene& scene = LoadView(Box("A", "[-5, 0, 10]", "#ffffff") + "," + Box("B", "[5, 0, 10]", "#ffffff"));
    scene.Find("B")->Get<MeshRenderer>()->Values().SetColour(ShaderValues::IdOf("_Color"), {1, 0, 0});
    scene.Find("A")->Get<MeshRenderer>()->Values().SetColour(ShaderValues::IdOf("_Color"), {0, 1, 0});
    const Image image = Draw();
    EXPECT_EQ(At(image, -0.4f, 0), 'g');
    EXPECT_EQ(At(image, 0.4f, 0), 'r');
}

TEST_F(SceneryTest, SkinnedMeshesFollowTheirBones)
{
    Scene& scene = LoadView(R"({"name": "Figure", "position": [0, 0, 10], "children": [{"name": "Root", "children": [
            {"name": "Hand", "position": [0, 1, 0]}]}],
        "components": [{"class": "SkinnedMeshRenderer", "rootBone": "./Root", "mesh": {"class": "Mesh",
            "bones": [{"name": "Root"}, {"name": "Hand", "at": [0, 1, 0]}],
            "shapes": [{"size": [2, 2, 2], "colour": "#0000ff", "at": [0, -4, 0], "bone": "Root"},
                       {"size": [2, 2, 2], "colour": "#ff0000", "bone": "Hand"}]}}]})");
    Image image = Draw();
    EXPECT_EQ(At(image, 0, 0.1f), 'r');
    EXPECT_EQ(At(image, 0, -0.3f), 'b');

    scene.Find("Figure/Root/Hand")->SetPosition({-5, 0, 10});
    image = Draw();
    EXPECT_EQ(At(image, 0, 0.1f), '.');
    EXPECT_EQ(At(image, -0.4f, 0), 'r');
    EXPECT_EQ(At(image, 0, -0.3f), 'b');
}

TEST_F(SceneryTest, BatchedObjectsCanBeSwitchedOneByOne)
{
    Scene& scene = LoadView(R"({"name": "Street", "components": ["StaticBatch"], "children": [)" +
                            Box("A", "[-5, 0, 10]", "#ff0000") + "," + Box("B", "[5, 0, 10]", "#00ff00") + "]}");
    Image image = Draw();
    EXPECT_EQ(At(image, -0.4f, 0), 'r');
    EXPECT_EQ(At(image, 0.4f, 0), 'g');
    EXPECT_EQ(Picture::DrawingCalls(), 1);

    scene.Find("Street/A")->SetActive(false);
    image = Draw();
    EXPECT_EQ(At(image, -0.4f, 0), '.');
    EXPECT_EQ(At(image, 0.4f, 0), 'g');

    scene.Find("Street/A")->SetActive(true);
    scene.Find("Street/B")->DestroyNow();
    image = Draw();
    EXPECT_EQ(At(image, -0.4f, 0), 'r');
    EXPECT_EQ(At(image, 0.4f, 0), '.');
}

TEST_F(SceneryTest, CopiesInABatchCanBeSwitchedOneByOne)
{
    ContentFiles::Define("Brick", R"({"class": "Mesh", "shapes": [{"at": [0, -1, 0], "size": [2, 2, 2]}]})");
    std::string bricks;
    for (const char* place : {"-5, 0", "5, 0", "0, -5", "0, 5"})
        bricks +=
            fmt::format(R"({}{{"position": [{}, 10], "components": [{{"class": "MeshRenderer", "mesh": "/Brick"}}]}})",
                        bricks.empty() ? "" : ",", place);
    Scene& scene = LoadView(R"({"name": "Wall", "components": ["StaticBatch"], "children": [)" + bricks + "]}");
    EXPECT_NE(At(Draw(), -0.4f, 0), '.');
    EXPECT_EQ(Picture::DrawingCalls(), 1);
    scene.Find("Wall")->Children().front()->SetActive(false);
    const Image image = Draw();
    EXPECT_EQ(At(image, -0.4f, 0), '.');
    EXPECT_NE(At(image, 0.4f, 0), '.');
}

TEST_F(SceneryTest, WhatStandsBehindTheCameraThrowsItsShadowBeforeIt)
{
    Scene& scene = LoadView(R"({"rotation": [45, 0, 0], "components": ["Light"]},
        {"name": "Roof", "position": [0, 8, -6], "components": [{"class": "MeshRenderer", "mesh": {"class": "Mesh",
            "shapes": [{"size": [6, 1, 4]}]}}]},
        {"position": [0, -3, 0], "components": [{"class": "MeshRenderer", "mesh": {"class": "Mesh",
            "shapes": [{"size": [100, 1, 100]}]}}]})");
    const auto light = [&] { return Draw().At(80, 84)[1]; }; // of the ground 5 m before the camera
    const int inShadow = light();
    scene.Find("Roof")->SetActive(false);
    EXPECT_LT(inShadow, light() - 10);
}

TEST_F(SceneryTest, SpritesLinesAndParticlesShowWhereTheyAre)
{
    Image white(10, 10);
    std::fill(white.pixels.begin(), white.pixels.end(), uint8_t(255));
    ContentFiles::Define("Pictures/White.png", white.EncodePng());
    Scene& scene = LoadView(R"(
        {"name": "Sprite", "position": [-5, 0, 10], "scale": 20, "components": [{"class": "SpriteRenderer",
            "sprite": "/Pictures/White.png", "colour": "#ff0000"}]},
        {"name": "Line", "components": [{"class": "LineRenderer", "startWidth": 1, "endWidth": 1, "startColour": "#00ff00",
            "endColour": "#00ff00", "points": [[3, -5, 10], [5, 0, 10], [3, 5, 10]]}]},
        {"name": "Smoke", "position": [0, 0, 10], "components": [{"class": "ParticleSystem", "playsAtOnce": false,
            "startSpeed": 0, "startSize": 3, "startColour": "#0000ff", "startLifetime": 1}]})");
    auto* smoke = scene.Find("Smoke")->Get<ParticleSystem>();
    EXPECT_EQ(At(Draw(), 0, 0), '.');
    smoke->Emit(1);
    const Image image = Draw();
    EXPECT_EQ(At(image, -0.4f, 0), 'r');
    EXPECT_EQ(At(image, 0.36f, 0), 'g');
    EXPECT_EQ(At(image, 0, 0), 'b');
    EXPECT_FALSE(smoke->IsPlaying());
    world.Run(1.1f);
    EXPECT_EQ(smoke->Count(), 0);
}

TEST_F(SceneryTest, SmokeFadesInFogAndSignsDoNot)
{
    Image white(10, 10);
    std::fill(white.pixels.begin(), white.pixels.end(), uint8_t(255));
    ContentFiles::Define("Pictures/White.png", white.EncodePng());
    const std::string start = R"(, "scale": 800, "components": [{"class": "SpriteRenderer",
        "sprite": "/Pictures/White.png", "colour": "#ff0000")";
    LoadView(R"({"components": ["Light", {"class": "Sky", "fogginess": 1}]}, {"position": [-200, 0, 400])" + start +
             R"(}]}, {"position": [200, 0, 400])" + start + R"(, "materials": ["/Materials/Particle"]}]})");
    const Image image = Draw();
    const auto redAt = [&](float x) { return image.At(static_cast<int>((x * 0.5f + 0.5f) * 159), 60)[0]; };
    EXPECT_GT(redAt(-0.375f), 200);
    EXPECT_LT(redAt(0.375f), 100);
}

TEST_F(SceneryTest, MapsShowWhatLiesHigherOnTopAndLinesInFullWidth)
{
    Image white(10, 10);
    std::fill(white.pixels.begin(), white.pixels.end(), uint8_t(255));
    ContentFiles::Define("Pictures/White.png", white.EncodePng());
    const auto sprite = [](const char* place, const char* scale, const char* colour)
    {
        return fmt::format(R"(, {{"position": {}, "rotation": [90, 0, 0], "scale": {}, "components": [{{
            "class": "SpriteRenderer", "sprite": "/Pictures/White.png", "colour": "{}"}}]}})",
                           place, scale, colour);
    };
    LoadScene(R"({"objects": [{"position": [0, 10, 0], "rotation": [90, 0, 0], "components": [{"class": "Camera",
        "isOrthographic": true, "orthographicSize": 60, "background": "Colour"}]})" +
              sprite("[40, 1, 0]", "100", "#ff0000") + sprite("[0, 0.5, 0]", "1000", "#0000ff") +
              R"(, {"components": [{"class": "LineRenderer", "startWidth": 10, "endWidth": 10, "startColour": "#00ff00",
                  "endColour": "#00ff00", "points": [[-40, 1, -50], [-40, 1, 50]]}]}]})");
    const Image image = Draw();
    EXPECT_EQ(At(image, 0.5f, 0), 'r') << "a mark at the edge of a large circle";
    EXPECT_EQ(At(image, 0, 0), 'b');
    EXPECT_EQ(At(image, -0.55f, 0), 'g'); // 4 m beside the middle of the line
}
