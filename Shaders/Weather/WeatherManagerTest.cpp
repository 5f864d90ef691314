#include "Shaders/Weather/WeatherManager.h"

#include "Engine/Picture/ParticleSystem.h"
#include "Engine/Picture/Sky.h"
#include "Engine/Testing/WorldTest.h"
#include "Shaders/ShaderVisualContext.h"

#include <algorithm>

// A camera looks along +z; the left half of what it sees lies under a roof.
class WeatherManagerTest : public WorldTest
{
protected:
    WeatherManagerTest() { SimulatedClock::Start(DateTime(2030, 6, 1)); }
    ~WeatherManagerTest() override { SimulatedClock::Stop(); }

    void Load(const std::string& fields)
    {
        Scene& scene = LoadScene(R"({"objects": [
            {"name": "Sky", "template": "/Environment/Sky"},
            {"name": "Look", "components": ["ShaderVisualContext"]},
            {"name": "Eye", "tag": "MainCamera", "position": [0, 2, 0], "components": ["Camera"]},
            {"name": "Ground", "position": [0, -0.5, 0], "components": [{"class": "BoxCollider", "size": [200, 1, 200]}]},
            {"name": "Roof", "position": [-50, 20, 0], "components": [{"class": "BoxCollider", "size": [100, 1, 200]}]},
            {"name": "Weather", "template": "/Environment/Weather", "components": [{"class": "WeatherManager", )" +
                                 fields + "}]}]}");
        weather = scene.Find("Weather")->Get<WeatherManager>();
        drops = scene.Find("Weather/Drops")->Get<ParticleSystem>();
    }

    WeatherManager* weather = nullptr;
    ParticleSystem* drops = nullptr;
};

TEST_F(WeatherManagerTest, RainFallsWhereNothingCoversTheSky)
{
    Load(R"("MainWeatherSettings": {"RainType": "Heavy"})");
    world.Run(1.0f);
    EXPECT_GT(drops->Count(), 60);
    EXPECT_LE(drops->Count(), RainModule::MaxHeavyRainCount + 10);
    EXPECT_EQ(WeatherManager::Rain(), RainType::Heavy);
    for (const Particle& drop : drops->Particles())
    {
        EXPECT_GT(drop.position.x, 0.0f);
        EXPECT_GT(drop.position.y, -0.5f);
    }
    weather->SetCameraInWater(true);
    world.Run(0.1f);
    EXPECT_EQ(drops->Count(), 0);
    weather->SetCameraInWater(false);
    world.Run(1.0f);
    EXPECT_GT(drops->Count(), 60);
    weather->SetEnabled(false);
    EXPECT_EQ(WeatherManager::Rain(), RainType::None);
}

TEST_F(WeatherManagerTest, InTheHolidaysSnowTakesThePlaceOfRain)
{
    SimulatedClock::Start(DateTime(2030, 12, 31));
    Load(R"("MainWeatherSettings": {"RainType": "Heavy"}, "FadeTime": 0)");
    world.Run(0.5f);
    EXPECT_TRUE(ShaderVisualContext::Instance()->IsXmasActive());
    EXPECT_EQ(WeatherManager::Rain(), RainType::Snow);
    EXPECT_EQ(drops->Count(), 0);
    EXPECT_GT(weather->Object().Find("Snow")->Get<ParticleSystem>()->Count(), 60);
    EXPECT_EQ(Sky::Instance()->CloudWetness(), 1.0f);
}

TEST_F(WeatherManagerTest, TheSkyTurnsToTheWeatherAndBack)
{
    Load(R"("WeatherChangeType": "None", "FadeTime": 0, "MainWeatherSettings": {"CloudType": "Few"})");
    world.RunFrame(0.02f);
    const Sky& sky = *Sky::Instance();
    const float bright = sky.AtmosphereBrightness(), light = sky.CurrentLight().Intensity();
    EXPECT_FLOAT_EQ(sky.CloudCoverage(), 0.1f);

    weather->target = {RainType::None, WeatherManager::CloudType::Overcast, WeatherManager::AtmosphereType::Storm};
    world.RunFrame(0.02f);
    EXPECT_FLOAT_EQ(sky.CloudCoverage(), 1.0f);
    EXPECT_FLOAT_EQ(sky.Fogginess(), 1.0f);
    EXPECT_FLOAT_EQ(sky.AtmosphereBrightness(), bright * 0.5f);
    EXPECT_FLOAT_EQ(sky.CurrentLight().Intensity(), light * 0.5f);

    weather->ApplyMainWeather();
    world.RunFrame(0.02f);
    EXPECT_FLOAT_EQ(sky.AtmosphereBrightness(), bright);
    EXPECT_FLOAT_EQ(sky.CloudCoverage(), 0.1f);
}

// The main weather lasts five minutes; another one of no length ends with the next frame.
TEST_F(WeatherManagerTest, MainWeatherComesBack)
{
    Load(R"("ChangeEverySeconds": 0, "FadeTime": 0, "MainWeatherSettings": {"CloudType": "Few"})");
    const uint32_t next = RandomGenerator(Random::Shared()).Next();
    for (int i = 0; i < 301; ++i)
        world.RunFrame(1.0f);
    world.RunFrame(1.0f);
    EXPECT_EQ(weather->target.cloudType, WeatherManager::CloudType::Few);
    EXPECT_EQ(Random::Shared().Next(), next) << "The weather takes numbers from the game";
}

TEST_F(WeatherManagerTest, GoesOnInTheNextScene)
{
    const char* fields = R"("ChangeEverySeconds": 200, "MainWeatherSettings": {"CloudType": "Few"})";
    Load(fields);
    world.Run(301.0f);
    weather->target = {RainType::Heavy, WeatherManager::CloudType::Overcast, WeatherManager::AtmosphereType::Storm};
    world.Run(60.0f);
    const float brightness = Sky::Instance()->AtmosphereBrightness();

    Load(fields);
    world.RunFrame(0.02f);
    EXPECT_EQ(WeatherManager::Rain(), RainType::Heavy);
    EXPECT_FLOAT_EQ(Sky::Instance()->CloudCoverage(), 1.0f);
    EXPECT_NEAR(Sky::Instance()->AtmosphereBrightness(), brightness, 0.01f);
    world.Run(145.0f);
    EXPECT_EQ(WeatherManager::Rain(), RainType::None);
}

TEST(RainModuleTest, PointsFillAnEllipseEvenly)
{
    RainModule rain;
    int inner = 0, farAhead = 0, left = 0;
    for (int i = 0; i < 4000; ++i)
    {
        const Vector3 point = rain.RandomPointInElipse(8.0f, 2.0f);
        const float toEdge = std::hypot(point.z / 8.0f, point.x / 2.0f);
        ASSERT_LE(toEdge, 1.001f);
        inner += toEdge < 0.5f;
        farAhead += point.z > 4.0f;
        left += point.x < 0.0f;
    }
    EXPECT_NEAR(inner, 1000, 90);
    EXPECT_NEAR(farAhead, 782, 90); // that part of the area
    EXPECT_NEAR(left, 2000, 110);
}
