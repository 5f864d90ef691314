#pragma once

#include "Bindero/Core/GlobalContext.h"
#include "Bindero/Core/Mocks.h"
#include "Engine/Testing/WorldTest.h"
#include "Global/Loading/ILoadingUIController.h"
#include "Global/NetworkResources/INetworkResourcesManager.h"

#include <new>

class NoLoadingScreen final : public ILoadingUIController
{
public:
    void OnOpen() override {}
    void OnClose() override {}
    void OnFocus() override {}
    void OnFocusLost() override {}
    void OpenLoading() override { isOpen = true; }
    void CloseLoading() override { isOpen = false; }
    bool HasLoading() const override { return isOpen; }

private:
    bool isOpen = false;
};
inline const MockClass<ILoadingUIController, NoLoadingScreen> noLoadingScreen;

class NoNetworkResources final : public INetworkResourcesManager
{
public:
    bool GetContentBundleDownloadedStatus(std::string_view, float&, bool) override { return false; }
    bool GetSceneBundleDownloadedStatus(std::string_view, float&, bool) override { return false; }
    Asset* GetObjectFromBundle(std::string_view, std::string_view) override { return nullptr; }
    std::string GetSceneFromBundle(std::string_view) override { return {}; }
};
inline const MockClass<INetworkResourcesManager, NoNetworkResources> noNetworkResources;

// A test with services in a global context. Substitutes answer for what they need besides.
class ServicesTest : public WorldTest
{
protected:
    ~ServicesTest() override { Mocks::ClearMocks(); }

    // A scene "Menu" with these components as beans, such as R"("PreferenceManager", {"class": ...})", on an object
    // with these children.
    void StartServices(const std::string& components, const std::string& children = "")
    {
        LoadScene(R"({"objects": [
            {"name": "Context", "components": [
                {"class": "GlobalContext", "isTestContext": true, "singletonBeanPresetObjects": ["Services"]}]},
            {"name": "Services", "components": [)" +
                      components + "], \"children\": [" + children + "]}]}",
                  "Menu");
    }

    // Ends the program as far as services can tell. What is saved stays.
    void EndProgram()
    {
        world.~World();
        new (&world) World;
    }

    template <class T>
    T& Bean()
    {
        return GlobalContext::Instance().GetBean<T>();
    }

    static constexpr const char* ScenesDatabase = R"({"class": "ScenesDatabase",
        "scenes": [
            {"sceneName": "Menu", "sceneType": "Menu"},
            {"sceneName": "MissionA", "sceneType": "Mission"}, {"sceneName": "MissionB", "sceneType": "Mission"},
            {"sceneName": "LocationA", "sceneType": "Location"}, {"sceneName": "LocationB", "sceneType": "Location"},
            {"sceneName": "MissionC", "sceneType": "Mission"}, {"sceneName": "LocationC", "sceneType": "Location"},
            {"sceneName": "LocationAfar", "sceneType": "Location", "bundleName": "Afar"}],
        "sceneLinks": [
            {"gameMode": "Tutorial", "missionScene": "MissionA", "locationScene": "LocationA", "isResumed": false},
            {"gameMode": "GlobalGame", "missionScene": "MissionB", "locationScene": "LocationB"},
            {"gameMode": "Island", "missionScene": "MissionC", "locationScene": "LocationC"},
            {"gameMode": "Afar", "missionScene": "MissionB", "locationScene": "LocationAfar"}]})";
    const std::string LoadSceneManager =
        R"({"class": "LoadSceneManager", "scenesDatabase": )" + std::string(ScenesDatabase) + "}";

    static constexpr const char* Preferences = R"("MainThreadExecutor", "JSONSerializer", "CryptographyManager",
        {"class": "SerializationKeyBuilder", "postfix": "Keys"}, "PreferenceVersionManager", "Encrypt",
        "PreferenceManager")";
};
