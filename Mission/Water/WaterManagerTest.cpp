/*
 * Tests the water manager among running services: the depth bands in a flat pool and on a slope,
 * the check of the offsets, and the overlay's fade. SetUp defines a location whose WaterHelper
 * names two bounds. Each test first calls Start with its own fields for the manager and then
 * reaches it through its interface.
 */
#include "Engine/Interface/SpriteImage.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Testing/ServicesTest.h"
#include "Mission/Water/IUnderwaterVisualEffect.h"
#include "Mission/Water/IWaterManager.h"

namespace
{
class WaterManagerTest : public ServicesTest
{
protected:
    // A pool whose surface is at 10, and a ramp that rises by a metre a metre towards z.
    void SetUp() override
    {
        // The pool's object stands at 99 while its water lies around the origin, from 0 to 10 in
        // height. The case at 99 therefore shows that these bounds do not follow their object.
        ContentFiles::Define("Scenes/LocationA", R"({"objects": [
            {"name": "Water", "WaterHelper": {"bounds": ["Pool", "Ramp"]}},
            {"name": "Pool", "position": [99, 99, 99], "SimpleWaterBounds": {"center": [0, 5, 0], "size": [10, 10, 10]}},
            {"name": "Ramp", "position": [50, 0, 0], "rotation": [-45, 0, 0], "scale": 2,
             "ComplexWaterBounds": {"size": [10, 2, 10]}}]})");
    }

    // The offsets are JSON fields without braces, spliced into the manager's entry.
    void Start(const std::string& offsets)
    {
        StartServices(
            LoadSceneManager + R"(, {"class": "WaterManager", )" + offsets + "}, \"Canvas\"",
            R"({"name": "Overlay", "active": false, "UnderwaterVisualEffect": {"underwaterSprite": "Services/Overlay/Blue"},
                          "children": [{"name": "Blue", "Image": {"colour": "#0000ff80"}}]})");
    }
};
}

TEST_F(WaterManagerTest, DepthDecides)
{
    Start(R"("walkOffset": 0.5, "swimOffset": 1.5, "underwaterOffset": 2.5)");
    Bean<ILoadSceneManager>().LoadScene("LocationA", SceneLoadMode::Additive, false);
    world.Run(2.0f); // behind the loading screen
    IWaterManager& water = Bean<IWaterManager>();

    using enum WaterInteractionType;
    // The ramp's box is 2 high and scaled by 2, so its top lies 2 from the centre, measured across
    // the slope. Straight up that is 2 / cos 45° = 2.8284 at z 0, and 3 more at z 3, which makes
    // 5.8284. Both points are 2.8284 deep, beyond the 2.5 of underwaterOffset.
    const struct
    {
        Vector3 position;
        WaterInteractionType type;
        float height;
    } cases[] = {{{0, 10.1f, 0}, None, 0},          {{0, 9.6f, 0}, None, 10},         {{0, 9.5f, 0}, Walking, 10},
                 {{0, 8.5f, 0}, Swiming, 10},       {{0, 7.5f, 0}, Underwater, 10},   {{99, 99, 99}, None, 0},
                 {{50, 0, 0}, Underwater, 2.8284f}, {{50, 3, 3}, Underwater, 5.8284f}};
    for (const auto& [position, type, height] : cases)
    {
        // No case expects -1, so a height that was left unset shows up, also where the type is
        // None.
        float found = -1.0f;
        EXPECT_EQ(water.GetWaterInteractionType(position, found), type) << position.y;
        EXPECT_NEAR(found, height, 0.001f) << position.y;
    }

    float level;
    EXPECT_TRUE(water.GetWaterLevelWithSwimOffset({0, 5, 0}, level));
    EXPECT_FLOAT_EQ(level, 8.5f);

    Bean<ILoadSceneManager>().UnloadScene("LocationA");
    world.Run(0.1f);
    // Nothing has called AddBounds since the unload, so FindBounds itself has to pass over the
    // areas that are gone.
    EXPECT_FALSE(water.IsInWater({0, 5, 0}));
}

TEST_F(WaterManagerTest, OffsetsMustBeInOrder)
{
    // 2 is deeper than the 1.5 at which swimming starts, so PostResolved throws.
    Start(R"("walkOffset": 2, "swimOffset": 1.5, "underwaterOffset": 2.5)");
    ExpectError("WaterManager: incorrect offset parameters");
}

TEST_F(WaterManagerTest, TheOverlayFades)
{
    // No offsets are given, as three zeros pass the check of their order.
    Start(R"("findWaterOnStart": false)");
    auto* blue = Scenes::FindObject("Services/Overlay/Blue");
    if (!blue)
        blue = Scenes::Kept().Find("Services/Overlay/Blue");
    ASSERT_TRUE(blue);
    const auto& image = *blue->Get<SpriteImage>();
    // The 80 at the end of the sprite's colour is hexadecimal for 128, the alpha at which the fade
    // has to end.
    const float full = 128.0f / 255.0f;
    EXPECT_FALSE(blue->IsActive());

    Bean<IWaterManager>().ToggleUnderwaterEffect(true);
    world.Run(1.1f);
    EXPECT_TRUE(blue->IsActive());
    EXPECT_FLOAT_EQ(image.GetColour().a, full);

    Bean<IWaterManager>().ToggleUnderwaterEffect(false);
    // A tenth of a second in, the fade must be between its ends; a second later it is over and the
    // object is off.
    world.Run(0.1f);
    EXPECT_GT(image.GetColour().a, 0.0f);
    EXPECT_LT(image.GetColour().a, full);
    world.Run(1.0f);
    EXPECT_FALSE(blue->IsActive());
}
