/*
 * Loads three locations in turn, without surroundings, with its own and again without, and
 * compares the global reflection texture after each. The shared context must survive every change
 * of scene as the same single object.
 */
#include "Engine/Testing/WorldTest.h"
#include "Shaders/DravonShaderHelper.h"
#include "Shaders/ShaderVisualContext.h"

class LocationLookTest : public WorldTest
{
};

TEST_F(LocationLookTest, EachLocationHasItsOwnSurroundingsAndSharesTheRest)
{
    const auto load = [this](const std::string& fields)
    {
        LoadScene(R"({"objects": [{"components": [{"class": "LocationLook", "shared": "/Environment/Look")" + fields +
                  "}]}]}");
        world.Run(0.1f);
        return ShaderValues::Global().GetTexture(DravonShaderHelper::GlobalCubePropertyID);
    };
    const Texture* city = load("");
    const ShaderVisualContext* context = ShaderVisualContext::Instance();
    const Texture* canyon = load(R"(, "surroundings": "/Environment/Canyon")");
    EXPECT_TRUE(city && canyon);
    EXPECT_NE(canyon, city);
    // The canyon must not linger: without surroundings of its own, a location gets the default
    // again.
    EXPECT_EQ(load(""), city);
    EXPECT_EQ(ShaderVisualContext::Instance(), context);
    EXPECT_EQ(Scenes::FindComponents<ShaderVisualContext>(true).size(), 1u);
}
