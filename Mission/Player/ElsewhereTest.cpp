#include "Global/LoadScene/ILoadSceneManager.h"
#include "Global/Storage/IStorageManager.h"
#include "Mission/CommonGameUI/ICommonGameUIController.h"
#include "Mission/QuestManager/IQuestManager.h"
#include "Mission/Testing/MissionTest.h"

#include <algorithm>
#include <chrono>
#include <fmt/format.h>
#include <thread>

namespace
{
// Defined before anything is loaded: a quay, which has no streets, no people, no sounds and no quests of its own.
struct Quay
{
    Quay()
    {
        ContentFiles::Define("Databases/Scenes", R"({"class": "ScenesDatabase",
            "scenes": [
                {"sceneName": "Menu", "sceneType": "Menu"},
                {"sceneName": "Mission0", "sceneType": "Mission"}, {"sceneName": "MainLocation", "sceneType": "Location"},
                {"sceneName": "QuayMission", "sceneType": "Mission"}, {"sceneName": "Quay", "sceneType": "Location"},
                {"sceneName": "FarMission", "sceneType": "Mission", "bundleName": "Far"}],
            "sceneLinks": [
                {"gameMode": "GlobalGame", "missionScene": "Mission0", "locationScene": "MainLocation"},
                {"gameMode": "Quay", "missionScene": "QuayMission", "locationScene": "Quay"},
                {"gameMode": "Far", "missionScene": "FarMission", "locationScene": "Quay"}]})");
        std::string menu = ContentFiles::Read("Scenes/Menu");
        const std::string_view downloads = "\"NetworkResourcesManager\"";
        menu.replace(
            menu.find(downloads), downloads.size(),
            R"({"class": "NetworkResourcesManager", "SceneBundles": [{"BundleName": "Far", "BundleURL": "http://127.0.0.1:1/"}]})");
        ContentFiles::Define("Scenes/Menu", std::move(menu));
        ContentFiles::Define("Scenes/QuayMission", R"({"objects": [
            {"name": "Context", "components": [{"class": "SceneContext", "globalContextSceneName": "Menu",
                "singletonBeanPresetObjects": ["Services", "Player", "Camera", "Hud"]}]},
            {"name": "Services", "template": "/Mission/Services"},
            {"name": "Surroundings", "template": "/Mission/Surroundings"},
            {"name": "Player", "template": "/Player/Player"},
            {"name": "Camera", "template": "/Camera/GameCamera"},
            {"name": "Hud", "template": "/Mission/Hud"}]})");
        ContentFiles::Define("Scenes/Quay", R"({"objects": [
            {"name": "Ground", "layer": "Terrain", "position": [0, -0.5, 0], "BoxCollider": {"size": [200, 1, 200]}},
            {"name": "Places", "MapPlacesHelper": {"places": [{"placeType": "Home", "placePoint": "./Home"}]},
             "children": [{"name": "Home", "position": [-30, 0, 0]}]}]})");
        const auto quest = [](const char* id, const char* mode, int x)
        {
            return fmt::format(
                R"({{"class": "Quest", "questId": "{0}", "needPreparation": false, "dontShowStartOffer": true,
                "tasksPrefab": {{"children": [{{"name": "Start", "position": [{2}, 0, 60], "QuestStartPointMark": {{}}}},
                    {{"name": "Sail", "position": [20, 0, 10], "RunGameModeTask": {{"modeType": "{1}", "arrivalPoint": "."}}}}]}}}})",
                id, mode, x);
        };
        ContentFiles::Define("Quests/QuestLines",
                             R"({"class": "QuestLinesList", "questLines": [{"class": "QuestLine", "questList": [)" +
                                 quest("Ferry", "Quay", 0) + R"(]}, {"class": "QuestLine", "questList": [)" +
                                 quest("Nowhere", "Far", 30) + "]}]}");
        ContentFiles::Define("Databases/Districts", R"({"class": "DistrictDatabase"})");
    }
};

class ElsewhereTest : public Quay, public MissionTest
{
protected:
    void GoToQuest(const Vector3& start)
    {
        Player().TeleportPlayer(start, {}, true);
        world.Run(0.2f);
    }

    void Arrive()
    {
        world.Run(2.0f);
        RunUntil([] { return SceneContext::Exists() && Time::Scale() > 0.0f; });
        world.Run(5.0f);
    }
};
}

TEST_F(ElsewhereTest, ThePlayerComesAndGoesWithWhatHeHasAndOwes)
{
    const auto money = [this] { return Bean<IStorageManager>().GetItemCount("Currency/Money"); };
    const int before = money();
    MakeWanted(2);

    GoToQuest({0, 0, 60});
    Arrive();
    EXPECT_EQ(Bean<ILoadSceneManager>().GetCurrentLocationName(), "Quay");
    EXPECT_LT(Distance(Player().GetPlayerPosition(), {20, 0, 10}), 0.3f);
    EXPECT_EQ(Bean<IPoliceManager>().CurrentCriminalStars(), 2);

    GlobalContext::Instance().GetBean<IGameModeManager>().RunGameMode("GlobalGame");
    Arrive();
    EXPECT_TRUE(Bean<IQuestManager>().IsQuestFinished("Ferry"));
    EXPECT_LT(Player().GetPlayerPosition().Length(), 0.3f);
    EXPECT_EQ(Bean<IPoliceManager>().CurrentCriminalStars(), 2);
    EXPECT_EQ(money(), before);
}

TEST_F(ElsewhereTest, AQuestWhoseWayIsClosedCanBeTriedAgain)
{
    const auto hasDownloadFailed = [this]
    {
        return std::ranges::any_of(lines, [](const auto& line)
                                   { return line.find("Scene 'FarMission'") != std::string::npos; });
    };
    GoToQuest({30, 0, 60});
    for (int i = 0; i < 200 && !hasDownloadFailed(); ++i)
    {
        ExpectError("the game mode 'Far' can't be played now");
        EXPECT_FALSE(Bean<IQuestManager>().HasQuest());
        EXPECT_FALSE(Bean<IQuestManager>().IsQuestFinished("Nowhere"));
        // Without going away first.
        RunUntil([] { return Scenes::FindObject("Hud/Game/Safe/Notices/Offer")->IsActive(); });
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        Bean<ICommonGameUIController>().AcceptOffer();
        world.Run(0.2f);
    }
    EXPECT_TRUE(hasDownloadFailed());
    ExpectError("the game mode 'Far' can't be played now");
    EXPECT_FALSE(Bean<IQuestManager>().HasQuest());
}
