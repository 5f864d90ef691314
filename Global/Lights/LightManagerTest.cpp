/*
 * Puts a menu lamp and a location's sun under one manager and checks which of them shines before
 * and after the switch.
 */
#include "Global/Lights/ILightManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Testing/ServicesTest.h"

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
        // The lamp may be among the kept objects rather than in a scene, so both places are
        // searched.
        return (light ? light : Scenes::Kept().Find(name))->IsActive();
    };
    EXPECT_TRUE(isLit("Services/Lamp"));
    Bean<ILoadSceneManager>().LoadScene("LocationA", SceneLoadMode::Additive, false);
    world.Run(2.0f); // behind the loading screen
    // Loading the location alone doesn't change the type: it is still Menu, so the sun is dark.
    EXPECT_FALSE(isLit("Sun"));
    Bean<ILightManager>().SwitchLight(LightType::Location);
    EXPECT_TRUE(isLit("Sun"));
    EXPECT_FALSE(isLit("Services/Lamp"));
}
