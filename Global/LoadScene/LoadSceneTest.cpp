#include "Engine/Time/Time.h"
#include "Global/LoadScene/IGameModeManager.h"
#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/LoadScene/ScenesDatabase.h"
#include "Global/Preference/IPreferenceManager.h"
#include "Global/Testing/ServicesTest.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
class LoadSceneTest : public ServicesTest, public Tracked
{
protected:
    void SetUp() override
    {
        for (const char* scene : {"MissionA", "MissionB", "MissionC", "LocationA", "LocationB", "LocationC"})
            ContentFiles::Define("Scenes/" + std::string(scene), R"({"objects": []})");
        StartGame();
    }

    void StartGame()
    {
        StartServices(LoadSceneManager + "," + Preferences + R"(, {"class": "GameModeManager", "scenesDatabase": )" +
                      std::string(ScenesDatabase) + "}");
        const auto global = EventContextType::Global;
        Loader().AddListener<BeforeLoadSceneEvent>(this, &LoadSceneTest::OnBeforeLoad, global);
        Loader().AddListener<LoadSceneEvent>(this, &LoadSceneTest::OnLoad, global);
        Loader().AddListener<UnloadSceneEvent>(this, &LoadSceneTest::OnUnload, global);
    }

    void OnBeforeLoad(const SceneEventParametrs& event) { Note("before ", event); }
    void OnLoad(const SceneEventParametrs& event) { Note("loaded ", event); }
    void OnUnload(const SceneEventParametrs& event) { Note("unloaded ", event); }
    void Note(const std::string& what, const SceneEventParametrs& event)
    {
        events.push_back(what + event.sceneContainer->sceneName);
        if (event.loadMode == SceneLoadMode::Additive)
            events.back() += " too";
    }

    std::vector<std::string> EventsOf(float seconds)
    {
        world.Run(seconds);
        return std::exchange(events, {});
    }

    ILoadSceneManager& Loader() { return Bean<ILoadSceneManager>(); }
    IGameModeManager& Modes() { return Bean<IGameModeManager>(); }

    std::vector<std::string> events;
};
}

TEST_F(LoadSceneTest, TheFirstPlayRunsTheTutorialTheNextTheCity)
{
    Time::SetScale(0.0f); // the loading screen takes its time all the same
    Modes().ContinueGame();
    EXPECT_TRUE(Bean<IPreferenceManager>().LoadValue("TutorialIsPassedKey", false));
    EXPECT_TRUE(Bean<ILoadingUIController>().HasLoading());
    EXPECT_THAT(EventsOf(1.4f), ElementsAre("before MissionA"));
    EXPECT_THAT(EventsOf(0.2f), ElementsAre("unloaded Menu", "before LocationA too", "loaded MissionA"));
    EXPECT_THAT(EventsOf(2.0f), ElementsAre("loaded LocationA too"));
    EXPECT_EQ(Scenes::Active().Name(), "LocationA");
    EXPECT_EQ(Modes().CurrentGameMode(), "Tutorial");

    Modes().ContinueGame();
    Modes().RunGameMode("Tutorial");
    EXPECT_THAT(EventsOf(2.0f), IsEmpty());

    EndProgram();
    StartGame();
    Modes().ContinueGame();
    EXPECT_EQ(Modes().CurrentGameMode(), "GlobalGame");
}

TEST_F(LoadSceneTest, WhoQuitsElsewhereGoesOnThereWhileThatCanBeLoaded)
{
    Bean<IPreferenceManager>().SaveValue(TutorialIsPassedKey, true);
    Modes().RunGameMode("Island");
    const auto continued = [this]
    {
        EndProgram();
        StartGame();
        Modes().ContinueGame();
        const std::string mode = Modes().CurrentGameMode();
        world.Run(4.0f);
        return mode;
    };
    EXPECT_EQ(continued(), "Island");
    EXPECT_EQ(Loader().GetCurrentLocationName(), "LocationC");

    ContentFiles::Define("Scenes/LocationC", "[");
    EXPECT_EQ(continued(), "Island");
    ExpectError("LocationC");
    EXPECT_EQ(continued(), "GlobalGame");
}

TEST_F(LoadSceneTest, AMissionOrLocationTakesThePlaceOfTheLast)
{
    Loader().LoadScene("LocationA", SceneLoadMode::Additive, true);
    EXPECT_THAT(EventsOf(2.0f), ElementsAre("before LocationA too", "loaded LocationA too"));
    Loader().LoadScene("LocationA", SceneLoadMode::Additive, true);
    EXPECT_THAT(EventsOf(2.0f), ElementsAre("before LocationA too"));
    Loader().LoadScene("LocationB", SceneLoadMode::Additive, true);
    EXPECT_THAT(EventsOf(2.0f), ElementsAre("before LocationB too", "unloaded LocationA", "loaded LocationB too"));
    EXPECT_EQ(Loader().GetCurrentLocationName(), "LocationB");

    Loader().LoadScene("MissionA", SceneLoadMode::Single, false);
    EXPECT_THAT(EventsOf(2.0f),
                ElementsAre("before MissionA", "unloaded Menu", "unloaded LocationB", "loaded MissionA"));
    EXPECT_FALSE(Loader().IsAnyLocationSceneLoaded());
}

TEST_F(LoadSceneTest, OnlyTheLastOfTwoModesGetsItsLocation)
{
    Modes().RunGameMode("Tutorial");
    world.Run(0.5f);
    Modes().RunGameMode("GlobalGame");
    world.Run(5.0f);
    EXPECT_EQ(Loader().GetCurrentLocationName(), "LocationB");
    EXPECT_FALSE(Scenes::Find("LocationA"));
}

TEST_F(LoadSceneTest, AMissionStartedOnItsOwnGetsItsLocation)
{
    EndProgram(); // the menu's scene is known by now
    LoadScene(R"({"objects": [{"name": "Context", "components": [
        {"class": "SceneContext", "globalContextSceneName": "Menu"}]}]})",
              "MissionB");
    world.Run(2.0f);
    EXPECT_TRUE(Loader().IsMissionSceneLoaded("MissionB"));
    EXPECT_EQ(Modes().CurrentGameMode(), "GlobalGame");
    EXPECT_EQ(Scenes::Active().Name(), "LocationB");
}

TEST_F(LoadSceneTest, AFailedLoadCanBeTriedAgain)
{
    ContentFiles::Define("Scenes/LocationA", "[");
    Loader().LoadScene("LocationA", SceneLoadMode::Additive, true);
    world.Run(2.0f);
    ExpectError("LocationA");
    EXPECT_FALSE(Loader().IsAnyLocationSceneLoaded());
    EXPECT_FALSE(Bean<ILoadingUIController>().HasLoading());

    ContentFiles::Define("Scenes/LocationA", R"({"objects": []})");
    Loader().LoadScene("LocationA", SceneLoadMode::Additive, true);
    world.Run(2.0f);
    EXPECT_TRUE(Scenes::Find("LocationA"));
}

TEST_F(LoadSceneTest, AModeWhoseScenesFailedCanBePlayedAgain)
{
    Time::SetScale(0.0f);
    for (const char* broken : {"MissionA", "LocationA"})
    {
        ContentFiles::Define("Scenes/" + std::string(broken), "[");
        Modes().RunGameMode("Tutorial");
        world.Run(4.0f);
        ExpectError(broken);
        EXPECT_EQ(Modes().CurrentGameMode(), "None");
        ContentFiles::Define("Scenes/" + std::string(broken), R"({"objects": []})");
    }
    Modes().RunGameMode("Tutorial");
    EXPECT_THAT(EventsOf(4.0f), testing::Contains("loaded LocationA too").Times(1));
    EXPECT_EQ(Modes().CurrentGameMode(), "Tutorial");
}

TEST_F(LoadSceneTest, WhatCannotBeLoadedFailsWithoutAnyEffect)
{
    const auto messageOf = [](auto call) -> std::string
    {
        try
        {
            call();
            return "";
        }
        catch (const std::exception& error)
        {
            return error.what();
        }
    };
    EXPECT_EQ(messageOf([&] { Loader().LoadScene("Moon", SceneLoadMode::Single, true); }),
              "Not found scene with name: 'Moon' in database!");
    EXPECT_EQ(messageOf([&] { Modes().RunGameMode("Moon"); }), "Not found scenes for game mode 'Moon'.");
    EXPECT_EQ(messageOf([&] { Modes().RunGameMode("Afar"); }), "Try load not downloaded scene");
    EXPECT_THAT(EventsOf(2.0f), IsEmpty());
    EXPECT_EQ(Modes().CurrentGameMode(), "None");
}
