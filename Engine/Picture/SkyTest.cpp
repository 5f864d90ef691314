#include "Engine/Picture/Sky.h"

#include "Engine/Data/Templates.h"
#include "Engine/Picture/ShaderValues.h"
#include "Engine/Testing/WorldTest.h"

class SkyTest : public WorldTest
{
protected:
    Sky& Load(const std::string& fields)
    {
        return *LoadScene(
                    R"({"objects": [{"name": "Sky", "template": "/Environment/Sky", "components": [{"class": "Sky", )" +
                    fields + "}]}]}")
                    .Find("Sky")
                    ->Get<Sky>();
    }
};

TEST_F(SkyTest, TheSunGoesFromEastToWestAndTheMoonFollows)
{
    Sky& sky = Load(R"("hour": 9)");
    const auto lightFrom = [&] { return -sky.CurrentLight().Object().Forward(); };
    EXPECT_TRUE(sky.IsDay());
    EXPECT_GT(lightFrom().x, 0.5f);
    const float morning = sky.CurrentLight().Intensity();

    sky.SetHour(12);
    EXPECT_NEAR(sky.SunZenith(), 35.0f, 0.01f);
    EXPECT_GT(sky.CurrentLight().Intensity(), morning);

    sky.SetHour(15);
    EXPECT_LT(lightFrom().x, -0.5f);

    sky.SetHour(24 + 1);
    EXPECT_FLOAT_EQ(sky.Hour(), 1.0f);
    EXPECT_FALSE(sky.IsDay());
    EXPECT_EQ(sky.SunVisibility(), 0.0f);
    EXPECT_GT(sky.MoonVisibility(), 0.5f);
    EXPECT_GT(lightFrom().y, 0.5f);
    EXPECT_LT(sky.CurrentLight().Intensity(), morning * 0.3f);
}

TEST_F(SkyTest, ADayTakesItsMinutesAndANightHurries)
{
    Sky& sky = Load(R"("hour": 17, "dayMinutes": 0.4, "nightPace": 2)");
    world.Run(4.5f);
    EXPECT_NEAR(sky.Hour(), 1.0f, 0.05f);
}

TEST_F(SkyTest, APlaceWithinTheSceneHasALightOfItsOwn)
{
    Load(R"("hour": 0, "cloudWetness": 1)");
    const auto seen = [](const char* name)
    {
        Sky::PublishLatest();
        return ShaderValues::Global().GetVector(ShaderValues::IdOf(name));
    };
    const float night = seen("_AmbientColour").x;
    SceneObject& metro = SceneObject::Copy(Templates::Get("Metro/Underground"));
    EXPECT_GT(seen("_AmbientColour").x, 5.0f * night);
    EXPECT_EQ(seen("_Air").z, 0.0f) << "Wet below ground";
    EXPECT_EQ(Sky::Instance()->Hour(), 0.0f);

    metro.Destroy();
    world.RunFrame(0.02f);
    EXPECT_EQ(seen("_AmbientColour").x, night);
}
