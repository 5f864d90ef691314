#include "Engine/Picture/Sky.h"
#include "Global/Lights/ILightManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Testing/ServicesTest.h"

#include <fmt/format.h>

using LightManagerTest = ServicesTest;

TEST_F(LightManagerTest, OnlyTheLightsOfOneTypeShine)
{
    ContentFiles::Define("Scenes/LocationA", R"({"objects": [
        {"name": "Sun", "Light": {}}, {"name": "Lights", "LocationLightsHelper": {"lights": ["Sun"]}}]})");
    StartServices(LoadSceneManager + R"(, "LightManager")",
                  R"({"name": "Lamp", "LightInstance": {"lightType": "Menu", "contextType": "Global"}})");
    const auto isLit = [](const char* name)
    {
        const SceneObject* light = Scenes::FindObject(name);
        return (light ? light : Scenes::Kept().Find(name))->IsActive();
    };
    EXPECT_TRUE(isLit("Services/Lamp"));
    Bean<ILoadSceneManager>().LoadScene("LocationA", SceneLoadMode::Additive, false);
    world.Run(2.0f); // behind the loading screen
    EXPECT_FALSE(isLit("Sun"));
    Bean<ILightManager>().SwitchLight(LightType::Location);
    EXPECT_TRUE(isLit("Sun"));
    EXPECT_FALSE(isLit("Services/Lamp"));
}

TEST_F(LightManagerTest, TheDayGoesOnElsewhere)
{
    const auto define = [](const char* name, int dayMinutes)
    {
        ContentFiles::Define(
            "Scenes/" + std::string(name),
            fmt::format(R"({{"objects": [{{"Light": {{}}, "Sky": {{"hour": 9, "dayMinutes": {}}}}}]}})", dayMinutes));
    };
    define("LocationA", 48);
    define("LocationB", 0); // always the same morning
    define("LocationC", 48);
    StartServices(LoadSceneManager + R"(, "LightManager")");
    const auto arrive = [this](const char* name)
    {
        Bean<ILoadSceneManager>().LoadScene(name, SceneLoadMode::Additive, true);
        world.Run(2.0f);
        return Scenes::Find(name)->FindComponent<Sky>();
    };
    arrive("LocationA")->SetHour(20.0f);
    EXPECT_EQ(arrive("LocationB")->Hour(), 9.0f);
    EXPECT_NEAR(arrive("LocationC")->Hour(), 20.0f, 0.1f);
}
