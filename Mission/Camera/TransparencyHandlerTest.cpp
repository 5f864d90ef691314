#include "Mission/Camera/TransparencyHandler.h"

#include "Engine/Picture/Material.h"

#include <gtest/gtest.h>

// Materials are shared: one that stays faded would be invisible for good.
TEST(TransparencyHandler, FadesNearThingsAndLeavesThemWhole)
{
    const int colour = ShaderValues::IdOf("_Color");
    Material coat;
    Material hat;
    Material glass;
    coat.Values().SetColour(colour, {0.5f, 0.25f, 1.0f, 1.0f});
    hat.Values().SetColour(colour, {1.0f, 1.0f, 1.0f, 1.0f});
    const auto alphaOf = [&](const Material& material) { return material.GetColour(colour).a; };
    {
        TransparencyHandler handler;
        handler.Init({.fadeDistance = 2.0f});
        handler.SetMaterials({&coat, nullptr, &glass});
        handler.Process(3.0f);
        EXPECT_FLOAT_EQ(alphaOf(coat), 1.0f);
        handler.Process(0.5f);
        EXPECT_FLOAT_EQ(alphaOf(coat), 0.25f);
        EXPECT_FLOAT_EQ(coat.GetColour(colour).g, 0.25f);
        EXPECT_FALSE(glass.Has(colour));

        handler.SetMaterials({&hat});
        EXPECT_FLOAT_EQ(alphaOf(coat), 1.0f);
        handler.Process(0.0f);
        EXPECT_FLOAT_EQ(alphaOf(hat), 0.0f);
    }
    EXPECT_FLOAT_EQ(alphaOf(hat), 1.0f);
}
