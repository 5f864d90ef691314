/*
 * Checks that registered scenery shows beyond the camera's far distance yet stays behind nearer
 * things.
 */
#include "Engine/Testing/PictureTest.h"

// A wall far beyond what the camera reaches, and a small one before it that the camera just reaches.
TEST_F(PictureTest, FarSceneryStandsBehindEverything)
{
    const std::string wall =
        R"("components": [{"class": "MeshRenderer", "mesh": {"class": "Mesh", "shapes": [{"size": [1, 1, 0.1]}]},
        "materials": [{"class": "Material", "shader": "/Shaders/Outline.glsl", "values": {"_OutlineColor": )";
    // The hill's front is at 1500 - 90 = 1410 m, past the camera's 1000 but within the feature's
    // default 1500.
    LoadScene(R"({"objects": [
        {"name": "Eye", "tag": "MainCamera", "components": [{"class": "Camera", "fieldOfView": 90, "farDistance": 1000,
            "background": "Colour", "backgroundColour": "#000000"}]},
        {"name": "Hill", "position": [0, -900, 1500], "scale": 1800, )" +
              wall + R"("#00ff00"}}]}]},
        {"name": "House", "position": [0, -80, 800], "scale": 160, )" +
              wall + R"("#ff0000"}}]}]},
        {"name": "Far", "components": [{"class": "BackgroundObjectsRegistry", "renderers": ["Hill"]}]}]})");
    const Image image = Draw();
    // Half the picture's height is 60 pixels. The house reaches 80 / 792 * 60, about 6 pixels from
    // the centre, and the hill 900 / 1410 * 60, about 38. Pixel 100 is 20 off the centre, so only
    // the hill is there.
    EXPECT_GT(image.At(80, 60)[0], 200);
    EXPECT_GT(image.At(100, 60)[1], 200);
    Scenes::Active().Find("Hill")->SetActive(false);
    EXPECT_EQ(Draw().At(100, 60)[1], 0);
}
